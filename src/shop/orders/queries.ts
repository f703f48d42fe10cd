import { removePurchaseMark } from '#/checkout/public';
import { fillPath } from '#/rules/paths';
import type { BillingIdentity } from '#/rules/records/memberships';
import type { Product, ShopOrder } from '#/rules/records/shop';
import { useEditRecords } from '#/shell/cached-records';
import { useRefetchMoved } from '#/shell/families';
import { PAYMENT_TIMEOUT, useNetworkFetchers } from '#/shell/fetchers';

type NewOrder = {
  comment: string;
  product: { id: string };
  option: { id: string };
  quantity: number;
  payment: object | undefined;
};

type OrderAnswer = { order: ShopOrder };

export function useOrderPurchase({
  product,
  productOptionId,
}: {
  product: Product;
  productOptionId: string;
}) {
  const { fetchNetworkPost } = useNetworkFetchers();
  const { changeInOwnAnswer } = useEditRecords();

  return {
    async order(body: { membership?: BillingIdentity; order: NewOrder }) {
      return (await fetchNetworkPost<OrderAnswer>('/shop/orders/v1', body, PAYMENT_TIMEOUT)).order;
    },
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

export function useOrderChanges(order: ShopOrder) {
  const { fetchNetworkPost } = useNetworkFetchers();
  const { replaceRecord } = useEditRecords();
  const refetchMoved = useRefetchMoved();
  const replace = (changes: Partial<ShopOrder>) =>
    replaceRecord('/shop/orders/v1?', 'orders', { ...order, ...changes });
  return {
    async cancel(): Promise<ShopOrder> {
      const path = fillPath('/shop/orders/v1/:id/cancel', { id: order.id });
      const { order: canceled } = await fetchNetworkPost<OrderAnswer>(path);
      replace({
        deleteDate: new Date().toISOString(),
        payment: canceled.payment ?? order.payment,
        status: 'canceled',
      });
      removePurchaseMark(order.payment?.request?.url);
      refetchMoved(['money']);
      return canceled;
    },
    markPaid: () => replace({ payment: { ...order.payment, status: 'succeeded' } }),
  };
}
