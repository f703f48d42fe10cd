import type { Network } from '../../src/rules/records/networks.ts';
import { createBadges } from './badges.ts';
import { createApplications, createBenefitCategories, createBenefits } from './benefits.ts';
import { createBookings } from './bookings.ts';
import { createChats } from './chats.ts';
import { createCompanies } from './companies.ts';
import { createDays } from './days.ts';
import { createEvents, createTickets } from './events.ts';
import { createGuides } from './guides.ts';
import { createLocations } from './locations.ts';
import { createLocks } from './locks.ts';
import { createMembershipRequests, createMemberships } from './memberships.ts';
import { createPeople } from './people.ts';
import { createResources } from './resources.ts';
import { createOrders, createProductCategories, createProducts } from './shop.ts';
import { addSubscriptions } from './subscriptions.ts';
import { createWidgets } from './widgets.ts';

/**
 * Everything that one demo network has stored. Each table is made by a file of its own from the seed; a new
 * family of requests adds its table here.
 */
export function createWorld({ seed, url, now }: { seed: string; url: string; now: Date }) {
  const days = createDays(now);
  const organizations = createLocations(url, days);
  const { people, places } = createPeople(seed, url, days);
  const companies = createCompanies(organizations, days);
  const memberships = createMemberships(seed, places, companies, days);
  const resources = createResources(url, organizations, days);
  addSubscriptions({ companies, memberships, locations: organizations, resources, days });
  const events = createEvents(url, organizations, days);
  const productCategories = createProductCategories();
  const products = createProducts(url, organizations, productCategories, days);
  const benefitCategories = createBenefitCategories();
  const benefits = createBenefits(url, organizations, benefitCategories, days);
  return {
    network: createNetwork(url),
    organizations,
    people,
    companies,
    memberships,
    membershipRequests: createMembershipRequests(people, memberships),
    chats: createChats(seed, url, people, days),
    badges: createBadges(people),
    guides: createGuides(url),
    locks: createLocks(),
    /** Ids of the users whose Brivo Mobile Pass is in another application. */
    brivoPassesElsewhere: [] as string[],
    widgets: createWidgets(people, organizations, days),
    resources,
    bookings: createBookings({ seed, people, locations: organizations, resources, days }),
    events,
    tickets: createTickets({ seed, people, locations: organizations, events }),
    productCategories,
    products,
    orders: createOrders({ seed, people, locations: organizations, products, days }),
    benefitCategories,
    benefits,
    applications: createApplications(people, benefits, days),
  };
}

export type World = ReturnType<typeof createWorld>;

function createNetwork(url: string): Network {
  return {
    id: 'demo',
    title: 'Lantern Yard',
    domain: url,
    subdomain: 'demo',
    chatsEnabled: true,
    twilioConnectionStatus: 'INTEGRATION_CONNECTION_STATUS_CONNECTED',
    // Dark enough for the white titles that the app puts on them.
    themeBackgroundColorTop: '#8c4a1f',
    themeBackgroundColorBottom: '#3d2440',
    logoUrl: `${url}/pictures/logo.png`,
  };
}
