import type { CheckoutQuote, ItemPrice } from '../../src/rules/records/checkout.ts';
import { charge, grant } from '../checkout/charges.ts';
import { matchesMethod } from '../checkout/methods.ts';
import { listPayers } from '../checkout/payers.ts';
import { getQuote, showItemPrice } from '../checkout/quote.ts';
import { getRequest, showTransaction } from '../checkout/records.ts';
import { type Call, createFamily, fieldsOf, queryOf, readBody } from '../family.ts';
import { requireCaller } from '../permissions.ts';
import { requireFound } from '../refusals.ts';
import type { StoredCreditOption } from '../world/credit-options.ts';
import { findLocation } from './organizations.ts';

export const creditOptions = createFamily();

creditOptions.get('/v1.0', (c) => {
  const organizationRef = queryOf(c, 'organizationRef');
  return c.json({
    creditOptions: c.env.world.creditOptions.filter((option) => option.organizationRef === organizationRef),
  });
});

creditOptions.get('/v1.2/:id/payment_methods', (c) => {
  const option = findOption(c);
  const quote = quoteOption(c, option, c.req.query('promocode'));
  return c.json({
    ...quote.answer,
    price: showItemPrice(quote, { money: option.priceDiscounted }),
  } satisfies CheckoutQuote<ItemPrice>);
});

creditOptions.post('/v1.2/:id/purchase', async (c) => {
  const { network, world } = c.env;
  const { user } = requireCaller(c);
  const option = findOption(c);
  const body = await readBody(c);
  const { companyRef, membershipRefOwner } = fieldsOf(body.transactionCredits, 'transactionCredits');
  const ownerRef = String(companyRef ?? membershipRefOwner);
  const account = requireFound(
    listPayers(world, user.id).find((payer) => payer.account.id === ownerRef)?.account,
    'The balance',
  );
  const id = network.createId('credits');
  const { amount, organizationRef } = option;
  const begin = () =>
    grant(world, account, {
      id: `transaction-${id}`,
      type: 'TRANSACTION_CREDITS_TYPE_PURCHASE_ALLOCATION',
      amount,
      userCreatedBy: { id: user.id, name: user.name, surname: user.surname },
    });
  const made = charge(world, quoteOption(c, option, body.promocodeRef), {
    id: `charge-${id}`,
    payerRef: ownerRef,
    userRef: user.id,
    title: `${amount} credits`,
    isChosen: matchesMethod(body),
    settle: (status) => status === 'success' && begin(),
  });
  world.accountPurchases.push({ id, ownerRef, organizationRef, creditOption: { amount }, charge: made });
  const request = getRequest(made);
  if (request === undefined) begin();
  return c.json({ credits: showTransaction(world, made, false), paymentUrl: request?.url });
});

function quoteOption(c: Call, { organizationRef, priceDiscounted }: StoredCreditOption, promocode: unknown) {
  return getQuote(
    c.env.world,
    {
      purpose: 'creditPackages',
      location: findLocation(c, organizationRef),
      price: { money: priceDiscounted },
      buyerId: requireCaller(c).user.id,
    },
    { promocode },
  );
}

function findOption(c: Call): StoredCreditOption {
  return requireFound(
    c.env.world.creditOptions.find(({ id }) => id === c.req.param('id')),
    'The credits',
  );
}
