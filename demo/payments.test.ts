import { afterAll, beforeAll, expect, test } from 'vitest';

import { type Demo, startDemo } from './server.ts';

let demo: Demo;
beforeAll(async () => {
  demo = await startDemo();
});
afterAll(() => demo.close());

const dayPass = { title: 'Day pass', amount: 18.5, currencyCode: 'GBP' };

function open(redirectUrl: string, { id, url } = demo.requestPayment(dayPass)) {
  const page = `${demo.url}/pay${url}&locale=de&platform=android&redirectUrl=${encodeURIComponent(redirectUrl)}`;
  const press = (status: string, more = '') =>
    fetch(page + more, { method: 'POST', body: new URLSearchParams({ status }), redirect: 'manual' });
  return { id, page, press };
}

test('the payment page charges once and leads back to the app with the result', async () => {
  const { id, page, press } = open('lantern://');
  expect(await (await fetch(page)).text()).toMatch(/Pay 18,50\s£/);
  const follow = async (status: string) => (await press(status)).headers.get('Location');
  expect(await follow('failure')).toBe('lantern://?status=failure&errorMessage=Your+bank+declined+the+card.');
  expect(await follow('success')).toBe('lantern://?status=success');
  expect(await follow('failure')).toBe('lantern://?status=success');
  expect(demo.payments().at(-1)).toMatchObject({ id, status: 'success' });
});

test('a browser window passes the result to the app and closes itself', async () => {
  const window = await (await open('lantern://').press('pending', '&isWindow=true')).text();
  expect(window).toContain('const link = "lantern://?status=pending";');
  const hostile = await (await open('</script><b>').press('success', '&isWindow=true')).text();
  expect(hostile).not.toContain('</script><b>');
});
