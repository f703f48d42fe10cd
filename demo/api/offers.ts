import type { Hono } from 'hono';

import type { Env } from '../family.ts';
import { type Call, queryOf } from '../family.ts';
import { page } from '../paging.ts';
import { requireFeature } from '../permissions.ts';
import { requireFound } from '../refusals.ts';
import type { World } from '../world/world.ts';
import { translate } from './translations.ts';

type Category = { id: string; title: string; locationRef: string };
type Offer = {
  id: string;
  title: string;
  description?: string | null;
  categoryRef?: string | null;
  locationRef: string;
};

/** Shop and benefits have the same requests under different names. */
export function addOffers<Item extends Offer>(
  family: Hono<Env>,
  {
    feature,
    names: [one, many],
    paths,
    getCategories,
    getOffers,
  }: {
    feature: 'services' | 'benefits';
    names: [one: string, many: string];
    paths: { offers: string; translation: string };
    getCategories: (world: World) => Category[];
    getOffers: (world: World) => Item[];
  },
): void {
  const findOffer = (c: Call): Item => {
    const offer = requireFound(
      getOffers(c.env.world).find(({ id }) => id === c.req.param('id')),
      'The offer',
    );
    requireFeature(c, offer.locationRef, feature);
    return offer;
  };

  family.get('/categories/v1', (c) => {
    const { id } = requireFeature(c, queryOf(c, 'locationRef'), feature);
    return c.json({ categories: getCategories(c.env.world).filter(({ locationRef }) => locationRef === id) });
  });

  family.get('/categories/v1/:id', (c) => {
    const category = requireFound(
      getCategories(c.env.world).find(({ id }) => id === c.req.param('id')),
      'The category',
    );
    requireFeature(c, category.locationRef, feature);
    return c.json({ category });
  });

  family.get(paths.offers, (c) => {
    const { categoryRef, limit = '20', locationRef } = c.req.query();
    const category = getCategories(c.env.world).find(({ id }) => id === categoryRef);
    const { id } = requireFeature(c, category?.locationRef ?? locationRef ?? '', feature);
    const here = getOffers(c.env.world).filter(
      (offer) => offer.locationRef === id && (!categoryRef || offer.categoryRef === categoryRef),
    );
    return c.json(page(c, many, here, { by: (offer) => offer.id, size: Number(limit) }));
  });

  family.get(`${paths.offers}/:id`, (c) => c.json({ [one]: findOffer(c) }));

  family.get(paths.translation, (c) =>
    c.json({ text: translate(findOffer(c).description ?? '', queryOf(c, 'locale')) }),
  );
}
