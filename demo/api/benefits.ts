import type { BenefitApplication } from '../../src/rules/records/benefits.ts';
import { createFamily, readBody, textOf } from '../family.ts';
import { page } from '../paging.ts';
import { requireFeature, permissionError, requireCaller } from '../permissions.ts';
import { requireFound, Refusal } from '../refusals.ts';
import { addOffers } from './offers.ts';
import { showUser } from './users.ts';

export const benefits = createFamily();

addOffers(benefits, {
  feature: 'benefits',
  names: ['benefit', 'benefits'],
  paths: { offers: '/v1', translation: '/v1.0/:id/translation' },
  getCategories: ({ benefitCategories }) => benefitCategories,
  getOffers: (world) => world.benefits,
});

benefits.get('/applications/v1', (c) => {
  const { user } = requireCaller(c);
  const { benefitRef, userRef } = c.req.query();
  if (userRef !== user.id) throw permissionError();
  return c.json({
    applications: c.env.world.applications.filter(
      (application) => application.userRef === user.id && application.benefitRef === benefitRef,
    ),
  });
});

benefits.post('/applications/v1', async (c) => {
  const { user } = requireCaller(c);
  const fields = await readBody(c, 'application');
  const { applications, benefits: all } = c.env.world;
  const benefit = requireFound(
    all.find(({ id }) => id === textOf(fields, 'benefitId')),
    'The benefit',
  );
  requireFeature(c, benefit.locationRef, 'benefits');
  const isKnown = applications.some(
    ({ benefitRef, userRef }) => benefitRef === benefit.id && userRef === user.id,
  );
  if (benefit.application.allowance === 'once' && isKnown) {
    throw new Refusal(409, 'EXCEPTION_BENEFIT_ALREADY_APPLIED');
  }
  const application = {
    number: Math.max(0, ...applications.map(({ number }) => Number(number))) + 1,
    benefitRef: benefit.id,
    userRef: user.id,
    comment: textOf(fields, 'comment'),
    createDate: new Date().toISOString(),
  };
  applications.push(application);
  return c.json({ application });
});

/** The final slash matters: without it, the path lists the applications for one benefit. */
benefits.get('/applications/v1/', (c) => {
  const person = requireCaller(c);
  const { world } = c.env;
  if (c.req.query('userRef') !== person.user.id) throw permissionError();
  const own = world.applications.filter(({ userRef }) => userRef === person.user.id);
  return c.json(
    page(c, 'applications', own, {
      by: ({ createDate, number }) => `${createDate} ${number}`,
      newestFirst: true,
      show: (application): BenefitApplication => ({
        ...application,
        benefit: world.benefits.find(({ id }) => id === application.benefitRef),
        user: showUser(world, person, application.userRef),
      }),
    }),
  );
});
