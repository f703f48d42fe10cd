import { getDebt } from '../checkout/debts.ts';
import { type Call, createFamily, fieldsOf, pick, queryOf, readBody } from '../family.ts';
import { requireFeature, permissionError, roleAt, requireCaller, getCaller } from '../permissions.ts';
import { requireFound } from '../refusals.ts';
import type { StoredCompany } from '../world/companies.ts';
import type { Person } from '../world/people.ts';

const BILLING = ['legalName', 'taxId', 'billingAddress', 'email'] as const;
const PERMISSIONS = ['invoicePermissions', 'creditsPermissions', 'dayPassesPermissions'] as const;

export const companies = createFamily();

companies.get('/v1.0/my', (c) => {
  const person = requireCaller(c);
  const own = c.env.world.companies.filter((company) => worksFor(c, person, company));
  return c.json({ companies: own.map((company) => showOwn(c, company)) });
});

companies.get('/v1.0', (c) => {
  const { id } = requireFeature(c, queryOf(c, 'organizationRef'), 'community');
  const here = c.env.world.companies.filter(({ organizationRef }) => organizationRef === id);
  return c.json({ companies: here.map(showCompany) });
});

companies.get('/v1.1/:id', (c) => {
  const company = findCompany(c, c.req.param('id'));
  const person = getCaller(c);
  if (person !== undefined && (worksFor(c, person, company) || manages(c, person, company)))
    return c.json({ company: showOwn(c, company) });
  requireFeature(c, company.organizationRef, 'community');
  return c.json({ company: showCompany(company) });
});

companies.patch('/v1.0/:id', async (c) => {
  const company = findCompany(c, c.req.param('id'));
  if (!manages(c, requireCaller(c), company)) throw permissionError();
  const sent = await readBody(c, 'company');
  Object.assign(company, pick(sent, BILLING));
  for (const name of ['businessAddress', ...PERMISSIONS] as const) {
    if (sent[name] !== undefined)
      company[name] = Object.assign({}, company[name], fieldsOf(sent[name], name));
  }
  return c.json({ company: showOwn(c, company) });
});

export function findCompany(c: Call, id: string): StoredCompany {
  return requireFound(
    c.env.world.companies.find((company) => company.id === id),
    'The company',
  );
}

export function worksFor(c: Call, person: Person, company: StoredCompany): boolean {
  return c.env.world.memberships.some(
    ({ userRef, companyRef }) => userRef === person.user.id && companyRef === company.id,
  );
}

export function manages(c: Call, person: Person, company: StoredCompany): boolean {
  const isManager = c.env.world.memberships.some(
    ({ userRef, companyRef, companyPermission }) =>
      userRef === person.user.id && companyRef === company.id && companyPermission === 'USER_TEAM_ADMIN',
  );
  return isManager || roleAt(c.env.world, person, company.organizationRef) === 'ADMIN_ROLE_TYPE';
}

function showOwn(c: Call, company: StoredCompany): StoredCompany {
  return { ...getDebt(c.env.world, company.id), ...company };
}

function showCompany({
  id,
  title,
  type,
  organizationRef,
  organization,
  createDate,
}: StoredCompany): Partial<StoredCompany> {
  return { id, title, type, organizationRef, organization, createDate };
}
