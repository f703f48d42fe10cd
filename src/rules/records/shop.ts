import type { MediaItem } from './media.ts';
import type { Offer } from './offers.ts';
import type { Payment } from './payments.ts';
import type { User } from './users.ts';

export type Product = Offer & {
  order?: { enabled?: boolean; confirmationEmail?: { enabled?: boolean } | null } | null;
  options?: ProductOption[] | null;
};

export type ProductOption = {
  id: string;
  title?: string | null;
  description?: string | null;
  available?: boolean;
  stock?: { enabled?: boolean; quantity?: number | null } | null;
  price?: {
    money?: { enabled?: boolean; amountDiscounted?: number | null } | null;
    credits?: { enabled?: boolean; amount?: number | null; amountDiscounted?: number | null } | null;
  } | null;
  createDate?: string;
};

export type ShopOrderStatus = 'new' | 'inProgress' | 'completed' | 'canceled';

export type ShopOrder = {
  id: string;
  number: number | string;
  status?: ShopOrderStatus;
  quantity: number;
  comment?: string | null;
  createDate: string;
  deleteDate?: string | null;
  product?: { title: string; media?: MediaItem[] | null } | null;
  option?: { title?: string | null } | null;
  /** What payments and invoices call `option`. */
  productOption?: { title?: string | null } | null;
  user?: User | null;
  payment?: Payment | null;
};
