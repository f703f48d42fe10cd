import { useIntl } from '#/components/intl';
import { openBrowserWindow } from '#/device/browser-window';
import { build } from '#/device/build';
import { followLinks } from '#/device/links';
import { fillPath } from '#/rules/paths';
import { useNetworkPaymentUrl } from '#/shell/queries';

const resultStatuses = ['success', 'failure', 'pending', 'processing'] as const;

export type PaymentResult = {
  status: (typeof resultStatuses)[number];
  /** With "failure": the gateway's words for the member. */
  errorMessage?: string;
};

/**
 * Gives `openPaymentWindow`, which shows a page of the payment gateway by the path that the platform gave. It answers
 * nothing for every other ending: closed, refused, not opened, or a way back that tells nothing.
 */
export function usePaymentWindow() {
  const { locale } = useIntl();
  const baseUrl = useNetworkPaymentUrl();
  return (path: string): Promise<PaymentResult | undefined> => {
    const query = { locale, platform: 'android', redirectUrl: RETURN_LINK };
    return waitForResult(fillPath(`${baseUrl}${path}`, {}, query));
  };
}

/** By which the page leads back to the app. */
const RETURN_LINK = `${build.linkScheme}://`;

// A result that comes back would not say which window it is for.
let isOpen = false;

async function waitForResult(url: string): Promise<PaymentResult | undefined> {
  if (isOpen) {
    console.warn('A payment page is open already.');
    return undefined;
  }
  isOpen = true;
  let stopLinks = () => {};
  const returned = new Promise<PaymentResult>((resolve) => {
    stopLinks = followLinks((link) => {
      const result = getPaymentResult(link);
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

/** The page's link arrives together with the member, sometimes a moment later. */
function waitForLink(): Promise<undefined> {
  return new Promise((resolve) => setTimeout(resolve, 100));
}

/** Only the bare link with one of the four results counts: any other one leads to a screen of the app. */
function getPaymentResult(link: string): PaymentResult | undefined {
  if (!link.startsWith(`${RETURN_LINK}?`)) return undefined;
  const query = Object.fromEntries(new URLSearchParams(link.slice(link.lastIndexOf('?'))));
  const status = resultStatuses.find((known) => known === query.status);
  return status && { status, errorMessage: query.errorMessage };
}
