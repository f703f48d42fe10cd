/** Opens the gateway's page and follows the payment. */
export { usePayment } from './payment';
/** Reopens the gateway's page of an unfinished payment. */
export {
  ButtonsUnfinishedPayment,
  PaymentProcessing,
  useUnfinishedPayment,
  type UnfinishedPayment,
} from './unfinished-payment';
/** The price of a purchase, its payment methods and promo code. */
export { useQuote, type Quote } from './quote';
/** Every purchase, from the press on "Buy" to its result. */
export { useCheckout } from './checkout';
/** Asks before something is bought whose earlier purchase may have gone through. */
export { settlePayment, usePurchaseMark } from './purchase-mark';
/** The form of a purchase, replaced by its result. */
export { CheckoutPages, PageBodyPaymentFailed, PageBodyPurchased } from './pages';
export { SectionGroupPromoCode } from './promo-code';
/** The payment methods, with notes on the price. */
export { SectionCheckoutPayment } from './payment-section';
/** Applies by support ticket for what can't be bought. */
export { useApplication } from './application';
/** The fields for an invoice's recipient, and their initial values. */
export { BillingIdentity, fillBillingIdentity } from './billing-identity';
/** "Rooms 10% off" */
export { getCouponDiscount, getCouponLabel } from './coupons';
/** Checkout of tickets, orders and credits. */
export { getItemAmountDue, useItemPurchase } from './item-purchase';
export { ItemPurchaseForm } from './item-form';
export {
  /** "€12.00", "3☆" */
  getAmountDue,
  getSubscriptionDiscountDescription,
  isPaymentGatewayAvailable,
} from './payment-methods';
/** How something was paid. Bookings and invoices have the deprecated fields. */
export { SectionPaid, SectionPaymentDetails, SectionPaymentDetailsDeprecated } from './payment-details';
export { getBookingPaymentMethod } from './payment-labels';
export { ButtonPDF } from './receipt-button';
/** The plans of a location, and a list to choose from. */
export { getPlansPath, usePlans } from './queries';
export { PageBodyPlans, PlanOptions } from './plan-options';
/** The purchase of a plan, its form and its pages. */
export { usePlanPurchase, type PlanPurchase } from './plan-purchase';
export { PlanPurchasePages, SectionPlanPayment, SectionPlanTerms, SectionsPlanBuyer } from './plan-sections';
