export type PaymentGateway = 'fondy' | 'plata' | 'stripe' | 'wayforpay';

export type CardBrand =
  | 'americanExpress'
  | 'diners'
  | 'discover'
  | 'jcb'
  | 'mastercard'
  | 'unionPay'
  | 'visa';

export type BankAccountScheme = 'ach' | 'bacs' | 'sepa';

type GatewayMethod = {
  id: string;
  label: string;
  /** Names the field below that is set. */
  type?: 'card' | 'bankAccount' | 'klarna' | null;
  card?: { type?: CardBrand | null } | null;
  bankAccount?: { type?: BankAccountScheme | null } | null;
  /** The gateway that holds it. */
  pgType: PaymentGateway;
};

/** A card or account that a gateway stores for a member or company. */
export type SavedPaymentMethod = GatewayMethod & {
  /** Charged for the invoices of a subscription. */
  isDefault?: boolean;
  permissions?: SavedPaymentMethodPermissions | null;
};

/** A method not usable yet. */
export type PaymentMethodSetup = GatewayMethod & {
  /** The member has to confirm it on the gateway's page. */
  isActionRequired?: boolean;
  url?: string | null;
};

/** The members of a company who may use a payment method. For saved cards, "everyone" means all members. */
export type PaymentPermissionType = 'companyManagers' | 'companyMembers' | 'everyone';

type Permissions<Purpose extends string> = Partial<Record<Purpose, PaymentPermissionType | null>>;

export type SavedPaymentMethodPermissions = Permissions<'booking' | 'event' | 'service' | 'credits'>;

/** Permissions to pay with a company's credits, day passes or invoice. */
export type CompanyPaymentPermissions = {
  creditsPermissions?: Permissions<BookingPurpose | 'eventTickets' | 'shopOrders'> | null;
  dayPassesPermissions?: Permissions<'deskBookings'> | null;
  invoicePermissions?: Permissions<BookingPurpose | 'eventTickets' | 'shopOrders' | 'creditPackages'> | null;
};

type BookingPurpose = 'roomBookings' | 'deskBookings' | 'equipmentBookings' | 'parkingBookings';
