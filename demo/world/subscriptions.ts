import type { Firm } from './companies.ts';
import type { Days } from './days.ts';
import type { Location } from './locations.ts';
import type { Seat } from './memberships.ts';
import type { Resource } from './resources.ts';

/** What a member or a company holds by a plan; it stands in their membership or company. */
export type Subscription = {
  id: string;
  startDate: string;
  endDate?: string;
  timezoneId: string;
  period: string;
  currentInterval: { startDate: string; endDate: string };
  nextInterval?: { startDate: string; endDate: string };
  price: number;
  credits: number;
  dayPasses: number;
  items: { id: string; plan: { title: string }; quantity: number; price: number; createDate: string }[];
  discounts: Record<string, unknown>;
  assignments: Assignment[];
  payWithInvoice: Record<string, boolean>;
};

export type Assignment = {
  id: string;
  entire: boolean;
  quantity: number;
  resource: Pick<Resource, 'id' | 'type' | 'title' | 'coverUrl'>;
};

type Held = [resource: string, quantity: number | 'entire'];

/** The main member's company has an office in London; she has a desk there, and a smaller plan in Berlin. */
export function addSubscriptions({
  companies,
  memberships,
  locations,
  resources,
  days,
}: {
  companies: Firm[];
  memberships: Seat[];
  locations: Location[];
  resources: Resource[];
  days: Days;
}): void {
  const create = (
    id: string,
    organizationId: string,
    { plan, price, endsInDays }: { plan: string; price: number; endsInDays?: number },
    held: Held[],
  ): Subscription => {
    const { timezoneId } = locations.find((location) => location.id === organizationId)!;
    const startDate = days.at(-400, '00:00', timezoneId);
    const interval = (from: number) => ({
      startDate: days.at(from, '00:00', timezoneId),
      endDate: days.at(from + 30, '00:00', timezoneId),
    });
    return {
      id,
      startDate,
      ...(endsInDays === undefined ? {} : { endDate: days.at(endsInDays, '00:00', timezoneId) }),
      timezoneId,
      period: 'MONTH',
      currentInterval: interval(-12),
      nextInterval: interval(18),
      price,
      credits: 10,
      dayPasses: 4,
      items: [{ id: `${id}-item-1`, plan: { title: plan }, quantity: 1, price, createDate: startDate }],
      discounts: {},
      assignments: held.map(([title, quantity], index) => {
        const resource = resources.find((other) => other.title === title)!;
        return {
          id: `${id}-assignment-${index + 1}`,
          entire: quantity === 'entire',
          quantity: quantity === 'entire' ? resource.capacity : quantity,
          resource: { id: resource.id, type: resource.type, title, coverUrl: resource.coverUrl },
        };
      }),
      payWithInvoice: { rooms: true, desks: true, equipment: true, parking: true, events: true, shop: true },
    };
  };

  const [inLondon, inBerlin] = memberships;
  const company = companies.find(({ id }) => id === inLondon!.companyRef)!;
  company.subscription = create('subscription-1', 'london', { plan: 'Small office', price: 890 }, [
    ["Tuner's Office", 'entire'],
    ['Towpath yard', 2],
    ['Projector on wheels', 1],
  ]);
  inLondon!.subscription = create(
    'subscription-2',
    'london',
    { plan: 'Own desk', price: 240, endsInDays: 210 },
    [['Desk 27', 'entire']],
  );
  inBerlin!.subscription = create(
    'subscription-3',
    'berlin',
    { plan: 'Zehn Tage', price: 95, endsInDays: 60 },
    [
      ['Hinterhaus', 1],
      ['Kittkammer', 'entire'],
    ],
  );
}
