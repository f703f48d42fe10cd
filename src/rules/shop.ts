import type { AppIntl } from './intl.ts';
import { ORDER_STATUS_CANCELED } from './orders.ts';
import { formatCredits, formatMoney } from './prices.ts';
import type { Product, ProductOption, ShopOrder } from './records/shop.ts';
import { compareByName, compareTexts, compareTitles } from './text-order.ts';
import { transactionMoneyStatusIsPendingNew } from './transactions.ts';

export function compareByUpdate(
  a: Pick<Product, 'title' | 'updateDate'>,
  b: Pick<Product, 'title' | 'updateDate'>,
): number {
  return compareTexts(b.updateDate ?? '', a.updateDate ?? '') || compareTitles(a, b);
}

export function isSoldOut({ stock }: Pick<ProductOption, 'stock'>): boolean {
  return Boolean(stock?.enabled) && (stock?.quantity ?? 0) <= 0;
}

export function isOrderable(option: Pick<ProductOption, 'available' | 'stock'>): boolean {
  return Boolean(option.available) && !isSoldOut(option);
}

export function getDefaultOption(options: ProductOption[] | null | undefined): ProductOption | undefined {
  return [...(options ?? [])].sort(compareByName).find(isOrderable);
}

type Shop = {
  creditsEnabled?: boolean;
  currencyCode?: string;
  intl: AppIntl;
  userHasMembershipInNetwork: boolean;
};

/** Undefined if there are no options, or if the price is in credits that only members can spend. */
export function getProductPricesValue({
  productOptions,
  ...shop
}: Shop & { productOptions: ProductOption[] | null | undefined }): string | undefined {
  if (!productOptions?.length) return undefined;
  const isFree = productOptions.some(
    (option) =>
      isPriceZero(option, shop) || (!option.price?.money?.enabled && !option.price?.credits?.enabled),
  );
  return isFree ? formatFree(shop.intl) : formatLowestPrices(productOptions, shop);
}

/** Undefined if the price is 0, or in credits that only members can spend. */
export function displayProductOptionPriceLabel({
  option,
  ...shop
}: Shop & { option: ProductOption }): string | undefined {
  return isPriceZero(option, shop) ? undefined : formatLowestPrices([option], shop);
}

/** Canceled orders may have only the date, or only the status. */
export function getOrderFlags({
  deleteDate,
  payment,
  status,
}: Pick<ShopOrder, 'deleteDate' | 'payment' | 'status'>) {
  const isCanceled = Boolean(deleteDate) || status === ORDER_STATUS_CANCELED;
  const isPayable =
    !isCanceled && transactionMoneyStatusIsPendingNew(payment) && Boolean(payment?.request?.url);
  return { isCanceled, isPayable };
}

type ItemPrice = { enabled?: boolean; amountDiscounted?: number | null } | null | undefined;

function isPriceZero(
  { price }: ProductOption,
  { creditsEnabled, userHasMembershipInNetwork }: Shop,
): boolean {
  const isZero = (part: ItemPrice) => part?.enabled && part.amountDiscounted === 0;
  const doCreditsCount = creditsEnabled && (userHasMembershipInNetwork || !price?.money?.enabled);
  return Boolean(isZero(price?.money) || (doCreditsCount && isZero(price?.credits)));
}

function formatLowestPrices(
  options: ProductOption[],
  { creditsEnabled, currencyCode, intl, userHasMembershipInNetwork }: Shop,
): string | undefined {
  const credits = findLowest(options.map(({ price }) => price?.credits));
  const money = findLowest(options.map(({ price }) => price?.money));
  const texts = [
    creditsEnabled && userHasMembershipInNetwork && credits && formatCredits(credits),
    money && formatMoney(intl, money, currencyCode),
  ].filter(Boolean);
  if (texts.length > 0) return texts.join(' • ');
  return creditsEnabled && credits ? undefined : formatFree(intl);
}

function findLowest(prices: ItemPrice[]): number | undefined {
  const amounts = prices.flatMap((price) => (price?.enabled ? (price.amountDiscounted ?? []) : []));
  return amounts.length > 0 ? Math.min(...amounts) : undefined;
}

function formatFree(intl: AppIntl): string {
  return intl.formatMessage({ id: 'tf1lIh', defaultMessage: 'Free' });
}
