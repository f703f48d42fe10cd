import { test } from 'vitest';
import { startDemo } from '../../demo/server.ts';
import { createCaller } from '../../demo/caller.ts';
import { getItemsCompanies, getItemsMemberships } from './directory-lists';
test('time', async () => {
  const demo = await startDemo();
  demo.fillLocation({ id: 'london' });
  const call = createCaller(demo, 'nora@lantern.example');
  const { memberships } = (await call('GET', '/memberships/v1.5?organizationRef=london')).body;
  const { companies } = (await call('GET', '/companies/v1.0?organizationRef=london')).body;
  const time = (name: string, run: () => unknown) => { const t = process.threadCpuUsage().user; run(); console.log(name, ((process.threadCpuUsage().user - t)/1000).toFixed(1)); };
  time('sort members', () => getItemsMemberships({ memberships, searchValue: '' }));
  time('sort companies', () => getItemsCompanies({ memberships, companies, searchValue: '' }));
  for (const searchValue of ['n', 'no', 'nor', 'nora', 'nora ', 'nora w', 'nora wh']) {
    time(`m ${searchValue}`, () => getItemsMemberships({ memberships, searchValue }));
    time(`c ${searchValue}`, () => getItemsCompanies({ memberships, companies, searchValue }));
  }
  await demo.close();
}, 60000);
