import { View } from 'react-native';

import { MaterialIconOnSurfaceVariant } from '#/components/icons';
import { Drawing, Shape, type ShapeProps } from '#/device/drawing';
import type { BankAccountScheme, CardBrand, PaymentMethodSetup } from '#/rules/records/payment-methods';

export function PaymentMethodSvg({
  method: { bankAccount, card, type },
  size,
}: {
  method: Pick<PaymentMethodSetup, 'bankAccount' | 'card' | 'type'>;
  size: number;
}) {
  switch (type) {
    case 'card':
      return <CardSvg size={size} type={card?.type} />;
    case 'bankAccount':
      return <BankAccountSvg size={size} type={bankAccount?.type} />;
    case 'klarna':
      return <KlarnaSvg size={size} />;
    default:
      return null;
  }
}

function CardSvg({ size, type }: { size: number; type: CardBrand | null | undefined }) {
  return <Picture size={size} shapes={find(cards, type)} icon="credit-card" />;
}

function BankAccountSvg({ size, type }: { size: number; type: BankAccountScheme | null | undefined }) {
  return <Picture size={size} shapes={find(bankAccounts, type)} icon="account-balance" />;
}

function KlarnaSvg({ size }: { size: number }) {
  return <Picture size={size} shapes={[card('#ffa8cd'), letters('K.', '#0b051d', 10)]} />;
}

type ShapeOfPicture = Pick<ShapeProps, 'tagName' | 'attributes' | 'children'>;

function Picture({ icon = '', shapes, size }: { icon?: string; shapes?: ShapeOfPicture[]; size: number }) {
  if (!shapes) return <MaterialIconOnSurfaceVariant name={icon} size={size} />;
  return (
    <View aria-hidden>
      <Drawing width={size} height={size} viewBox="0 0 24 24">
        {shapes.map((shape, index) => (
          <Shape key={index} {...shape} />
        ))}
      </Drawing>
    </View>
  );
}

/** The platform may know newer brands. */
function find<Name extends string>(table: Record<Name, ShapeOfPicture[]>, name: Name | null | undefined) {
  return name && Object.hasOwn(table, name) ? table[name] : undefined;
}

function card(fill: string): ShapeOfPicture {
  const frame = { x: 0.5, y: 4, width: 23, height: 16, rx: 2.5 };
  return { tagName: 'rect', attributes: { ...frame, fill, stroke: '#8888', strokeWidth: 0.5 } };
}

function letters(text: string, fill: string, fontSize = 7): ShapeOfPicture {
  return {
    tagName: 'text',
    attributes: { x: 12, y: 12 + fontSize * 0.36, fill, fontSize, fontWeight: '700', textAnchor: 'middle' },
    children: text,
  };
}

function circle(cx: number, r: number, fill: string, cy = 12): ShapeOfPicture {
  return { tagName: 'circle', attributes: { cx, cy, r, fill } };
}

function bar(x: number, fill: string): ShapeOfPicture {
  return { tagName: 'rect', attributes: { x, y: 7, width: 5.5, height: 10, rx: 1, fill } };
}

const cards: Record<CardBrand, ShapeOfPicture[]> = {
  americanExpress: [card('#1f72cd'), letters('AMEX', '#ffffff')],
  diners: [card('#ffffff'), circle(12, 6, '#0079be'), circle(12, 3.5, '#ffffff')],
  discover: [card('#ffffff'), circle(16, 4.5, '#f27712')],
  jcb: [card('#ffffff'), bar(3.25, '#0f549d'), bar(9.25, '#b8193b'), bar(15.25, '#008a3c')],
  mastercard: [card('#ffffff'), circle(9, 5, '#eb001b'), circle(15, 5, '#f79e1be0')],
  unionPay: [card('#ffffff'), bar(4.75, '#e21836'), bar(9.25, '#00447c'), bar(13.75, '#007b84')],
  visa: [card('#1a1f71'), letters('VISA', '#ffffff')],
};

const bankAccounts: Record<BankAccountScheme, ShapeOfPicture[]> = {
  ach: [card('#2f6f4f'), letters('ACH', '#ffffff')],
  bacs: [card('#4a3f8f'), letters('BACS', '#ffffff')],
  sepa: [card('#10298e'), letters('SEPA', '#ffffff')],
};
