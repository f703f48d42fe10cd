import type { PaymentGateway } from '../../src/rules/records/payment-methods.ts';
import { findAccount, listPayers } from '../checkout/payers.ts';
import { type Call, createFamily, fieldsOf, readBody, textOf } from '../family.ts';
import { requestPayment } from '../payments.ts';
import { permissionError, requireCaller } from '../permissions.ts';
import { requireFound, Refusal } from '../refusals.ts';
import { type CardSetup, makeSavedCard, type SavedCard } from '../world/saved-cards.ts';
import { findCompany, manages } from './companies.ts';
import { findLocation } from './organizations.ts';

export const paymentMethods = createFamily();

type Owner = Pick<SavedCard, 'ownerRef' | 'organizationRef'>;

paymentMethods.get('/companies/v1.1/:id/payment_methods', (c) =>
  c.json(showMethods(c, ofCompany(c, c.req.param('id')))),
);

paymentMethods.get('/users/v1.1/:id/payment_methods', (c) => {
  const { user } = requireCaller(c);
  if (user.id !== c.req.param('id')) throw permissionError();
  return c.json(showMethods(c, { ownerRef: user.id, organizationRef: c.req.query('organizationRef') ?? '' }));
});

paymentMethods.put('/companies/v1.1/:id/payment_methods/default', (c) =>
  setDefault(c, ofCompany(c, c.req.param('id'))),
);

paymentMethods.put('/memberships/v1.4/:id/payment_methods/default', (c) => {
  const { user } = requireCaller(c);
  const payer = listPayers(c.env.world, user.id).find(({ account }) => account.id === c.req.param('id'));
  if (payer === undefined) throw permissionError();
  return setDefault(c, { ownerRef: user.id, organizationRef: payer.seat.organizationRef });
});

paymentMethods.put('/integrations/:gateway/v1.0/payment_methods/:id', async (c) => {
  const card = findCard(c);
  const sent = await readBody(c, 'paymentMethod');
  card.permissions = { ...card.permissions, ...fieldsOf(sent.permissions, 'permissions') };
  return c.json({ paymentMethod: card });
});

paymentMethods.delete('/integrations/:gateway/v1.0/payment_methods/:id', (c) => {
  const { world } = c.env;
  const card = findCard(c);
  const seat = world.memberships.find(
    ({ organizationRef, userRef }) => userRef === card.ownerRef && organizationRef === card.organizationRef,
  );
  const account = findAccount(world, card.ownerRef) ?? seat;
  if (card.isDefault && account?.subscription !== undefined) {
    throw new Refusal(409, 'EXCEPTION_PAYMENT_METHOD_IS_IN_USE');
  }
  world.savedCards = world.savedCards.filter((other) => other !== card);
  return c.body(null, 204);
});

paymentMethods.post('/integrations/:gateway/v1.0/setups', async (c) => {
  const body = await readBody(c);
  const pgType = c.req.param('gateway') as PaymentGateway;
  const { id: organizationRef, ...location } = findLocation(c, textOf(body, 'organizationRef'));
  if (location[`${pgType}ConnectionStatus`] !== 'INTEGRATION_CONNECTION_STATUS_CONNECTED')
    throw permissionError();
  const owner =
    body.companyRef === undefined
      ? { ownerRef: requireCaller(c).user.id, organizationRef }
      : ofCompany(c, textOf(body, 'companyRef'));
  const card = makeSavedCard({
    ...owner,
    id: c.env.network.createId('card'),
    label: 'Visa ending in 1881',
    pgType,
  });
  return c.json({ paymentSetupUrl: askForCard(c, card) });
});

paymentMethods.delete('/integrations/stripe/v1.0/setups/:id', (c) => {
  const { world } = c.env;
  const setup = requireFound(
    world.cardSetups.find(({ id }) => id === c.req.param('id')),
    'The setup',
  );
  requireOwner(c, setup);
  world.cardSetups = world.cardSetups.filter((other) => other !== setup);
  return c.body(null, 204);
});

function askForCard(c: Call, card: SavedCard, setup?: CardSetup): string {
  const { network, world } = c.env;
  return requestPayment(network, {
    title: card.label,
    settle(status) {
      if (status === 'failure') return;
      world.cardSetups = world.cardSetups.filter((other) => other !== setup);
      if (status === 'success') world.savedCards.push(card);
      else world.cardSetups.push({ ...card, isActionRequired: false });
    },
  }).url;
}

function showMethods(c: Call, owner: Owner) {
  const { cardSetups, savedCards } = c.env.world;
  const isOwn = (method: Owner) =>
    method.ownerRef === owner.ownerRef && method.organizationRef === owner.organizationRef;
  for (const setup of cardSetups.filter(isOwn)) {
    const { isActionRequired, url: _, ...method } = setup;
    if (isActionRequired) setup.url ??= askForCard(c, makeSavedCard({ card: null, ...method }), setup);
  }
  return { paymentMethods: savedCards.filter(isOwn), paymentMethodSetups: cardSetups.filter(isOwn) };
}

async function setDefault(c: Call, { organizationRef, ownerRef }: Owner) {
  const { id } = await readBody(c, 'paymentMethod');
  const own = c.env.world.savedCards.filter(
    (card) => card.ownerRef === ownerRef && card.organizationRef === organizationRef,
  );
  const chosen = requireFound(
    own.find((card) => card.id === id),
    'The payment method',
  );
  for (const card of own) card.isDefault = card === chosen;
  return c.json({ paymentMethod: chosen });
}

function findCard(c: Call): SavedCard {
  const card = requireFound(
    c.env.world.savedCards.find(
      ({ id, pgType }) => id === c.req.param('id') && pgType === c.req.param('gateway'),
    ),
    'The payment method',
  );
  requireOwner(c, card);
  return card;
}

/** Refuses everybody but the owner: a member, or the managers of a company. */
function requireOwner(c: Call, { ownerRef }: Owner): void {
  if (requireCaller(c).user.id !== ownerRef) ofCompany(c, ownerRef);
}

function ofCompany(c: Call, id: string): Owner {
  const company = findCompany(c, id);
  if (!manages(c, requireCaller(c), company)) throw permissionError();
  return { ownerRef: company.id, organizationRef: company.organizationRef };
}
