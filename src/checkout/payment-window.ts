import { useIntl } from '#/components/intl';
import { openBrowserWindow } from '#/device/browser-window';
import { build } from '#/device/build';
import { followLinks } from '#/device/links';
import { randomUUID } from '#/device/random-uuid';
import { fillPath } from '#/rules/paths';
import { useNetworkPaymentUrl } from '#/shell/queries';

const resultStatuses = ['success', 'failure', 'pending', 'processing'] as const;

export type PaymentResult = {
  status: (typeof resultStatuses)[number];
  errorMessage?: string;
};

/** The result is undefined if the gateway's page was closed, could not open, or returned no valid status. */
export function usePaymentWindow() {
  const { locale } = useIntl();
  const baseUrl = useNetworkPaymentUrl();
  return (path: string): Promise<PaymentResult | undefined> => {
    // Only this page knows the link, so that no other app can claim a payment.
    const returnLink = `${build.linkScheme}://?${randomUUID()}`;
    const query = { locale, platform: 'android', redirectUrl: returnLink };
    return waitForResult(fillPath(`${baseUrl}${path}`, {}, query), returnLink);
  };
}

let isOpen = false;

async function waitForResult(url: string, returnLink: string): Promise<PaymentResult | undefined> {
  if (isOpen) {
    console.warn('A payment page is open already.');
    // After a double tap, only the call that opened the page may tell how it ends.
    return new Promise(() => {});
  }
  isOpen = true;
  let stopLinks = () => {};
  const returned = new Promise<PaymentResult>((resolve) => {
    stopLinks = followLinks((link) => {
      const result = getPaymentResult(link, returnLink);
      if (result) resolve(result);
    });
  });
  const page = openBrowserWindow(url);
  try {
    return await Promise.race([returned, page.closed.then(waitForLink)]);
  } catch (error) {
    console.error('The payment page did not open:', error);
    return undefined;
  } finally {
    stopLinks();
    page.close();
    isOpen = false;
  }
}

/** The return link may arrive a moment after `closed`. */
function waitForLink(): Promise<undefined> {
  return new Promise((resolve) => setTimeout(resolve, 100));
}

function getPaymentResult(link: string, returnLink: string): PaymentResult | undefined {
  if (!link.startsWith(returnLink)) return undefined;
  // The page may add its query with a second "?", although the return link has one.
  const query = Object.fromEntries(new URLSearchParams(link.slice(link.lastIndexOf('?'))));
  const status = resultStatuses.find((known) => known === query.status);
  return status && { status, errorMessage: query.errorMessage };
}
