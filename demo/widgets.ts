import { createFamily } from './family.ts';
import { signedIn } from './permissions.ts';

export const widgets = createFamily();

widgets.get('/v1.0', (c) => {
  const { user } = signedIn(c);
  const own = c.env.world.widgets.filter(({ userRef }) => userRef === user.id);
  return c.json({ items: own.map(({ item }) => item) });
});
