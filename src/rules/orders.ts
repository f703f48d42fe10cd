import { enumText } from './enum-text.ts';

export const ORDER_STATUS_NEW = 'new';
export const ORDER_STATUS_IN_PROGRESS = 'inProgress';
export const ORDER_STATUS_COMPLETED = 'completed';
export const ORDER_STATUS_CANCELED = 'canceled';

/** How far a shop order is. */
export type ShopOrderStatus = keyof typeof statusMessages;

const statusMessages = {
  [ORDER_STATUS_NEW]: { id: 'order-status-new', defaultMessage: 'New' },
  [ORDER_STATUS_IN_PROGRESS]: { id: 'q1WWIr', defaultMessage: 'In progress' },
  [ORDER_STATUS_COMPLETED]: { id: '95stPq', defaultMessage: 'Completed' },
  [ORDER_STATUS_CANCELED]: { id: 'PFtMy9', defaultMessage: 'Canceled' },
};

export const getOrderStatusTranslated = enumText('getOrderStatusTranslated', statusMessages);
