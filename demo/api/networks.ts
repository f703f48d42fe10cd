import { createFamily } from '../family.ts';
import { requireFound } from '../refusals.ts';

export const networks = createFamily();

networks.get('/v1.0/:id', (c) => {
  const { network } = c.env.world;
  return c.json({
    network: requireFound(c.req.param('id') === network.id ? network : undefined, 'The network'),
  });
});
