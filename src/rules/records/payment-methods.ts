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
  /** Says which of the next two is there. */
  type?: 'card' | 'bankAccount' | 'klarna' | null;
  card?: { type?: CardBrand | null } | null;
  bankAccount?: { type?: BankAccountScheme | null } | null;
  /** The gateway that holds it. */
  pgType: PaymentGateway;
};

/** A card or account of a member or a company that a gateway keeps. */
export type SavedPaymentMethod = GatewayMethod & {
  /** Charged for the invoices of a subscription. */
  isDefault?: boolean;
  permissions?: SavedPaymentMethodPermissions | null;
};

/** One that can't be used yet. */
export type PaymentMethodSetup = GatewayMethod & {
  /** The member has to confirm it on the gateway's page. */
  isActionRequired?: boolean;
  url?: string | null;
};

/** Who of a company may use one of its means of payment. Saved cards say "everyone" for all its members. */
export type PaymentPermissionType = 'companyManagers' | 'companyMembers' | 'everyone';

type Permissions<Purpose extends string> = Partial<Record<Purpose, PaymentPermissionType | null>>;

export type SavedPaymentMethodPermissions = Permissions<'booking' | 'event' | 'service' | 'credits'>;

/** Who of a company may pay with its credits, its day passes and its invoice. */
export type CompanyPaymentPermissions = {
  creditsPermissions?: Permissions<BookingPurpose | 'eventTickets' | 'shopOrders'> | null;
  dayPassesPermissions?: Permissions<'deskBookings'> | null;
  invoicePermissions?: Permissions<BookingPurpose | 'eventTickets' | 'shopOrders' | 'creditPackages'> | null;
};

type BookingPurpose = 'roomBookings' | 'deskBookings' | 'equipmentBookings' | 'parkingBookings';
