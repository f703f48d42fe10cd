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
  type?: 'card' | 'bankAccount' | 'klarna' | null;
  card?: { type?: CardBrand | null } | null;
  bankAccount?: { type?: BankAccountScheme | null } | null;
  pgType: PaymentGateway;
};

export type SavedPaymentMethod = GatewayMethod & {
  /** Charged for the invoices of a subscription. */
  isDefault?: boolean;
  permissions?: SavedPaymentMethodPermissions | null;
};

export type PaymentMethodSetup = GatewayMethod & {
  isActionRequired?: boolean;
  url?: string | null;
};

/** For saved cards, "everyone" stands for the members of the company. */
export type PaymentPermissionType = 'companyManagers' | 'companyMembers' | 'everyone';

type Permissions<Purpose extends string> = Partial<Record<Purpose, PaymentPermissionType | null>>;

export type SavedPaymentMethodPermissions = Permissions<'booking' | 'event' | 'service' | 'credits'>;

export type CompanyPaymentPermissions = {
  creditsPermissions?: Permissions<BookingPurpose | 'eventTickets' | 'shopOrders'> | null;
  dayPassesPermissions?: Permissions<'deskBookings'> | null;
  invoicePermissions?: Permissions<BookingPurpose | 'eventTickets' | 'shopOrders' | 'creditPackages'> | null;
};

type BookingPurpose = 'roomBookings' | 'deskBookings' | 'equipmentBookings' | 'parkingBookings';
