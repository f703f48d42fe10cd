import { expect, test } from 'vitest';

import type { Membership } from '#/rules/records/memberships';

import { getItemsCompanies, getItemsMemberships } from './directory-lists';

const member = (id: string, fields: Partial<Membership> & { name?: string }): Membership => ({
  id,
  organizationRef: 'london',
  user:
    fields.name === undefined
      ? null
      : { id, name: fields.name, about: `About ${id}`, email: `${id}@x.example` },
  ...fields,
});

const memberships = [
  member('zoe', { name: 'Zoë', createDate: '2024-01-01' }),
  member('emile', { name: 'émile', companyRef: 'beta', company: { id: 'beta', title: 'beta' } }),
  member('eve-first', { name: 'Eve', createDate: '2024-03-01T00:00:00+01:00' }),
  member('eve-second', { name: 'Eve', createDate: '2024-02-29T23:30:00Z' }),
  member('nobody', {}),
];
const companies = [
  { id: 'beta', title: 'beta' },
  { id: 'twin-new', title: 'Twin', createDate: '2024-02-01' },
  { id: 'twin-old', title: 'twin', createDate: '2024-01-01' },
  { id: 'alpha', title: 'Alpha' },
];

test.each([
  ['', ['nobody', 'emile', 'eve-first', 'eve-second', 'zoe']],
  ['  ', ['nobody', 'emile', 'eve-first', 'eve-second', 'zoe']],
  ['EVE', ['eve-first', 'eve-second']],
  ['zoe@x', ['zoe']],
  ['Émile', ['emile']],
  ['beta', ['emile']],
  ['nothing', []],
])('members found by "%s", as the language sorts', (searchValue, ids) => {
  expect(getItemsMemberships({ memberships, searchValue }).map(({ id }) => id)).toEqual(ids);
});

test.each([
  ['', ['alpha', 'beta', 'twin-old', 'twin-new']],
  ['emile@x', ['beta']],
  ['twin', ['twin-old', 'twin-new']],
])('companies found by "%s", also by who works there', (searchValue, ids) => {
  expect(getItemsCompanies({ companies, memberships, searchValue }).map(({ id }) => id)).toEqual(ids);
});
