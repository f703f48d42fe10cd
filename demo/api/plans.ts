import type { Plan } from '../../src/rules/records/plans.ts';
import { type Call, createFamily, queryOf } from '../family.ts';
import { page } from '../paging.ts';
import { requireFound } from '../refusals.ts';
import type { StoredPlan } from '../world/plans.ts';
import { findLocation } from './organizations.ts';
import { findResource } from './resources.ts';
import { translate } from './translations.ts';

export const plans = createFamily();

plans.get('/v1', (c) => {
  const { entire, resourceRef } = c.req.query();
  const here =
    resourceRef === undefined ? listOfLocation(c) : listOfResource(c, resourceRef, entire === 'true');
  return c.json(page(c, 'plans', here, { by: ({ createDate, id }) => `${createDate} ${id}`, size: 10 }));
});

plans.get('/v1/:id', (c) => c.json({ plan: findPlan(c, c.req.param('id')) }));

plans.get('/v1.0/:id/translation', (c) =>
  c.json({ text: translate(findPlan(c, c.req.param('id')).description, queryOf(c, 'locale')) }),
);

export function findPlan(c: Call, id: string): StoredPlan {
  return requireFound(
    c.env.world.plans.find((plan) => plan.id === id),
    'The plan',
  );
}

function listOfLocation(c: Call): Plan[] {
  const { id } = findLocation(c, queryOf(c, 'locationRef'));
  return c.env.world.plans.filter(({ locationRef }) => locationRef === id);
}

function listOfResource(c: Call, resourceRef: string, isEntire: boolean): Plan[] {
  const { tiers } = findResource(c, resourceRef).plans;
  return tiers.filter(({ entire }) => entire === isEntire).map(({ plan }) => findPlan(c, plan.id));
}
