export { usePayment } from './payment';
export {
  ButtonsUnfinishedPayment,
  PaymentProcessing,
  useUnfinishedPayment,
  type UnfinishedPayment,
} from './unfinished-payment';
export { useQuote, type Quote } from './quote';
export { useCheckout } from './checkout';
export { removePurchaseMark, usePurchaseMark } from './purchase-mark';
export { CheckoutPages, PageBodyPaymentFailed, PageBodyPurchased } from './pages';
export { SectionGroupPromoCode } from './promo-code';
export { SectionCheckoutPayment } from './payment-section';
export { useApplication } from './application';
export { BillingIdentity, fillBillingIdentity } from './billing-identity';
export { getCouponDiscount, getCouponLabel } from './coupons';
export { useItemPurchase, type ItemQuote } from './item-purchase';
export { ItemPurchaseForm } from './item-form';
export {
  getAmountDue,
  getSubscriptionDiscountDescription,
  isPaymentGatewayAvailable,
} from './payment-methods';
export { SectionPaid, SectionPaymentDetails, SectionPaymentDetailsDeprecated } from './payment-details';
export { getBookingPaymentMethod } from './payment-labels';
export { ButtonPDF } from './receipt-button';
export { getPlansPath, usePlans } from './queries';
export { PageBodyPlans, PlanOptions } from './plan-options';
export { usePlanPurchase, type PlanPurchase } from './plan-purchase';
export { PlanPurchasePages, SectionPlanPayment, SectionPlanTerms, SectionsPlanBuyer } from './plan-sections';
