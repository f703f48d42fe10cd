import { ORDER_STATUS_CANCELED, orderStatuses } from '#/rules/orders';
import { fillPath } from '#/rules/paths';
import type { BillingIdentity } from '#/rules/records/memberships';
import type { Product, ShopOrder } from '#/rules/records/shop';
import { useEditRecords } from '#/shell/cached-records';
import { PAYMENT_TIMEOUT, useNetworkFetchers } from '#/shell/fetchers';
import { useFindOnPages } from '#/shell/find-on-pages';
import type { ListAnswer } from '#/shell/pages';
import { useAccountUserId } from '#/shell/queries';
import { useSendOnce, type IsNew } from '#/shell/sending';

/** The request's body for a new order. */
type NewOrder = {
  comment: string;
  product: { id: string };
  option: { id: string };
  quantity: number;
  payment: object | undefined;
};

type OrderAnswer = { order?: ShopOrder } | undefined;

/** Fetches the member's orders without canceled ones, the newest first. */
function useFetchOrders() {
  const userRef = useAccountUserId();
  const { fetchNetworkGet } = useNetworkFetchers();
  return async () => {
    const status = orderStatuses.filter((other) => other !== ORDER_STATUS_CANCELED).join();
    const path = fillPath('/shop/orders/v1', {}, { userRef, status });
    return (await fetchNetworkGet<ListAnswer<'orders', ShopOrder>>(path)).orders ?? [];
  };
}

/** Makes an order, and looks up the outcome. */
export function useOrderPurchase({
  product,
  productOptionId,
}: {
  product: Product;
  productOptionId: string;
}) {
  const fetchOrders = useFetchOrders();
  const { fetchNetworkPost } = useNetworkFetchers();
  const { changeInOwnAnswer } = useEditRecords();
  const option = product.options?.find(({ id }) => id === productOptionId);

  return {
    async order(body: { membership?: BillingIdentity; order: NewOrder }) {
      return (await fetchNetworkPost<OrderAnswer>('/shop/orders/v1', body, PAYMENT_TIMEOUT))?.order;
    },
    findOrdered: async (isNew: IsNew) =>
      (await fetchOrders()).find(
        (order) =>
          !order.deleteDate &&
          order.product?.title === product.title &&
          order.option?.title === option?.title &&
          isNew(order.createDate),
      ),
    refresh: async ({ id }: ShopOrder) => (await fetchOrders()).find((order) => order.id === id),
    /** Updates the stock on the product's page. */
    lowerStock(quantity: number) {
      const path = fillPath('/shop/products/v1/:id', { id: product.id });
      changeInOwnAnswer<Product>(path, 'product', (known) =>
        takeFromStock(known, { productOptionId, quantity }),
      );
    },
  };
}

function takeFromStock(
  product: Product,
  { productOptionId, quantity }: { productOptionId: string; quantity: number },
): Product {
  return {
    ...product,
    options: product.options?.map((option) =>
      option.id === productOptionId && option.stock?.enabled
        ? { ...option, stock: { ...option.stock, quantity: (option.stock.quantity ?? 0) - quantity } }
        : option,
    ),
  };
}

/** Cancels an order or marks it as paid, also in the member's lists. */
export function useOrderChanges(order: ShopOrder) {
  const userRef = useAccountUserId();
  const fetchOrders = useFetchOrders();
  const findOnPages = useFindOnPages();
  const { fetchNetworkPost } = useNetworkFetchers();
  const { replaceRecord } = useEditRecords();
  const { sendOnce } = useSendOnce();
  const replace = (changes: Partial<ShopOrder>) =>
    replaceRecord('/shop/orders/v1?', 'orders', { ...order, ...changes });
  return {
    async cancel(): Promise<ShopOrder> {
      const path = fillPath('/shop/orders/v1/:id/cancel', { id: order.id });
      const canceled = await sendOnce({
        what: path,
        send: async () => (await fetchNetworkPost<OrderAnswer>(path))?.order,
        find: () =>
          findOnPages<ShopOrder>(
            fillPath('/shop/orders/v1', {}, { userRef, status: ORDER_STATUS_CANCELED }),
            'orders',
            ({ id }) => id === order.id,
          ),
        moves: ['money'],
      });
      replace({
        deleteDate: new Date().toISOString(),
        // Includes the refund.
        payment: canceled.payment ?? order.payment,
        status: 'canceled',
      });
      return canceled;
    },
    isPaid: async () =>
      (await fetchOrders()).some(({ id, payment }) => id === order.id && payment?.status === 'succeeded'),
    markPaid: () => replace({ payment: { ...order.payment, status: 'succeeded' } }),
  };
}
