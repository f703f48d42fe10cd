/** A page of the gateway, and how the payment stands. */
export { usePayment } from './payment';
/** A payment that was left there: its page opens again. */
export { ButtonsLeftPayment, PaymentProcessing, useLeftPayment, type LeftPayment } from './left-payment';
/** What a purchase costs, the ways to pay for it, and its promo code. */
export { useQuote, type Quote } from './quote';
/** From the press on "Buy" to the result, for every purchase. */
export { useCheckout } from './checkout';
/** The form of a purchase or, in its place, the result; with the end of one that went well. */
export { CheckoutPages, PageBodyPaymentFailed, PageBodyPurchased } from './pages';
export { SectionGroupPromoCode } from './promo-code';
/** The ways to pay, with notes on the price. */
export { SectionCheckoutPayment } from './payment-section';
/** Asks the staff, by a support ticket, for what the member can't buy. */
export { useApplication } from './application';
/** Whom an invoice names: the fields, and their values before anything is typed. */
export { BillingIdentity, fillBillingIdentity } from './billing-identity';
/** "Rooms 10% off" */
export { getCouponDiscount, getCouponLabel } from './coupons';
/** Event tickets and shop orders: their checkout, and what the chosen way to pay takes. */
export { getItemAmountDue, useItemPurchase } from './item-purchase';
export { ItemPurchaseForm } from './item-form';
export {
  /** "€12.00", "3☆": what the chosen way to pay takes. */
  getAmountDue,
  getSubscriptionDiscountDescription,
  isPaymentGatewayAvailable,
} from './payment-methods';
/** How something was paid; bookings and invoices still have the older records. */
export { SectionPaid, SectionPaymentDetails, SectionPaymentDetailsDeprecated } from './payment-details';
export { getPaymentMethodDeprecated } from './payment-labels';
export { ButtonPDF } from './receipt-button';
/** The plans that a location offers in the app, and the rows to choose one by. */
export { getPlansPath, usePlans } from './queries';
export { PageBodyPlans, PlanOptions } from './plan-options';
/** Buying a plan: the form's values and price, its sections, and its pages. */
export { usePlanPurchase, type PlanPurchase } from './plan-purchase';
export { PlanPurchasePages, SectionPlanPayment, SectionPlanTerms, SectionsPlanBuyer } from './plan-sections';
