import { enumText } from './enum-text.ts';
import type { Message } from './intl.ts';
import type { ShopOrderStatus } from './records/shop.ts';

export const ORDER_STATUS_NEW = 'new';
export const ORDER_STATUS_IN_PROGRESS = 'inProgress';
export const ORDER_STATUS_COMPLETED = 'completed';
export const ORDER_STATUS_CANCELED = 'canceled';

const statusMessages: Record<ShopOrderStatus, Message> = {
  [ORDER_STATUS_NEW]: { id: 'order-status-new', defaultMessage: 'New' },
  [ORDER_STATUS_IN_PROGRESS]: { id: 'q1WWIr', defaultMessage: 'In progress' },
  [ORDER_STATUS_COMPLETED]: { id: '95stPq', defaultMessage: 'Completed' },
  [ORDER_STATUS_CANCELED]: { id: 'PFtMy9', defaultMessage: 'Canceled' },
};

export const orderStatuses = Object.keys(statusMessages) as ShopOrderStatus[];

export const getOrderStatusTranslated = enumText('getOrderStatusTranslated', statusMessages);
