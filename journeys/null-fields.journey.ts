import { createCaller } from '../demo/caller.ts';
import { expect, nora, tab, test } from './app.ts';

type Fields = Record<string, unknown>;

/** Requests of the start and the home, with the names of their records. */
const answers: Record<string, string[]> = {
  '/networks/v1.0/demo': ['network'],
  '/auth/v1.0/account': ['user'],
  '/organizations/v1.0': ['organizations'],
  '/memberships/v1.4/my': ['memberships', 'membershipRequests'],
  '/companies/v1.0/my': ['companies'],
  '/widgets/v1.0': ['items'],
  '/notifications/badges/v1.0': ['badges'],
  '/chats/v1.0': ['chats'],
};

/** Copies of a record, each with another field null, two levels deep. */
function withoutEachField(record: Fields): Fields[] {
  return Object.entries(record)
    .filter(([name]) => name !== 'id')
    .flatMap(([name, value]) => {
      const isNested = typeof value === 'object' && value !== null && !Array.isArray(value);
      const inner = isNested ? withoutEachField(value as Fields) : [];
      return [null, ...inner].map((other) => ({ ...record, [name]: other }));
    });
}

for (const [path, names] of Object.entries(answers)) {
  test(`${path} with any one field null leaves an app that can be used, now and at the next start`, async ({
    page,
    demo,
    log,
    signIn,
  }) => {
    test.slow();
    await signIn();
    const call = createCaller(demo, nora);
    const answer = (await call('GET', path)).body as Record<string, Fields | Fields[]>;
    const bodies = names.flatMap((name): Fields[] => {
      const records = answer[name];
      if (!Array.isArray(records))
        return withoutEachField(records ?? {}).map((record) => ({ [name]: record }));
      // One list can hold all the broken records.
      const broken = records.slice(0, 3).flatMap(withoutEachField);
      return [{ [name]: broken.map((record, index) => ({ ...record, id: record.id && `${index}` })) }];
    });
    for (const body of bodies) {
      demo.reset();
      await signIn();
      demo.fail({ path, exact: true, body: { ...answer, ...body }, times: 'always' });
      for (const start of ['now', 'next']) {
        await page.goto('/');
        await expect(tab(page, 'Account'), `${start}: ${JSON.stringify(body).slice(0, 300)}`).toBeVisible();
        await page.waitForTimeout(300);
        expect(log.filter((line) => line.startsWith('[crash]'))).toEqual([]);
      }
    }
  });
}
