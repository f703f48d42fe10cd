import type { BenefitApplication } from '../../src/rules/records/benefits.ts';
import { createFamily } from '../family.ts';
import { page } from '../paging.ts';
import { noPermission, signedIn } from '../permissions.ts';
import { showUser } from './users.ts';

export const benefits = createFamily();

/** A member's own applications, the newest first. Without the last slash it is the list of one benefit. */
benefits.get('/applications/v1/', (c) => {
  const person = signedIn(c);
  const { world } = c.env;
  if (c.req.query('userRef') !== person.user.id) throw noPermission();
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
