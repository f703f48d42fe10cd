import { afterAll, beforeAll, expect, test } from 'vitest';

import { type Demo, startDemo } from './server.ts';
import { getPaymentUrl } from './world/payments.ts';

let demo: Demo;
beforeAll(async () => {
  demo = await startDemo();
});
afterAll(() => demo.close());

function open(redirectUrl: string, id: string) {
  const page = `${demo.url}/pay${getPaymentUrl(id)}&locale=de&platform=android&redirectUrl=${encodeURIComponent(redirectUrl)}`;
  const press = (status: string, more = '') =>
    fetch(page + more, { method: 'POST', body: new URLSearchParams({ status }), redirect: 'manual' });
  return { page, press };
}

test('the payment page charges once and leads back to the app with the result', async () => {
  const id = 'payment-invoice-wr-0304';
  const { page, press } = open('lantern://', id);
  expect(await (await fetch(page)).text()).toMatch(/Pay 64,50\s£/);
  const follow = async (status: string) => (await press(status)).headers.get('Location');
  expect(await follow('failure')).toBe('lantern://?status=failure&errorMessage=Your+bank+declined+the+card.');
  expect(await follow('success')).toBe('lantern://?status=success');
  expect(await follow('failure')).toBe('lantern://?status=success');
  expect(demo.payments().find((payment) => payment.id === id)?.status).toBe('success');
});

test('a browser window passes the result to the app and closes itself', async () => {
  const window = await (
    await open('lantern://', 'payment-order-1047').press('pending', '&isWindow=true')
  ).text();
  expect(window).toContain('const link = "lantern://?status=pending";');
  const hostile = await (
    await open('</script><b>', 'payment-order-1044').press('success', '&isWindow=true')
  ).text();
  expect(hostile).not.toContain('</script><b>');
});
