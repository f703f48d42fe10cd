import { expect, test } from 'vitest';

import { startDemo } from './server.ts';

test('the payment page charges once and leads back to the app with the result', async () => {
  const demo = await startDemo();
  try {
    const { id, url } = demo.requestPayment({ title: 'Day pass', amount: 18.5, currencyCode: 'GBP' });
    const redirectUrl = encodeURIComponent('lantern://');
    const page = `${demo.url}/pay${url}&locale=de&platform=android&redirectUrl=${redirectUrl}`;
    expect(await (await fetch(page)).text()).toMatch(/Pay 18,50\s£/);
    const press = async (status: string) => {
      const answer = await fetch(page, {
        method: 'POST',
        body: new URLSearchParams({ status }),
        redirect: 'manual',
      });
      return answer.headers.get('Location');
    };
    expect(await press('failure')).toBe(
      'lantern://?status=failure&errorMessage=Your+bank+declined+the+card.',
    );
    expect(await press('success')).toBe('lantern://?status=success');
    expect(await press('failure')).toBe('lantern://?status=success');
    expect(demo.payments().at(-1)).toMatchObject({ id, status: 'success' });
  } finally {
    await demo.close();
  }
});
