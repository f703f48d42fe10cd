import type { MediaItem } from '../../src/rules/records/media.ts';
import type { Network } from '../../src/rules/records/networks.ts';
import type { TicketActivityAttachment } from '../../src/rules/records/support.ts';
import { createBadges } from './badges.ts';
import { createApplications, createBenefitCategories, createBenefits } from './benefits.ts';
import { createBookings } from './bookings.ts';
import { createChats } from './chats.ts';
import { createCompanies } from './companies.ts';
import { createPromocodes } from './coupons.ts';
import { type AccountPurchase, createCreditOptions } from './credit-options.ts';
import { createDays } from './days.ts';
import { createEvents, createTickets } from './events.ts';
import { createComments, createPosts } from './feed.ts';
import { createFloors } from './floors.ts';
import { createGuides } from './guides.ts';
import { createInvoices, createPendingItems } from './invoices.ts';
import { createLocations } from './locations.ts';
import { createLocks } from './locks.ts';
import { createMembershipRequests, createMemberships } from './memberships.ts';
import { createPayments } from './payments.ts';
import { createPeople } from './people.ts';
import { createPlans } from './plans.ts';
import { listResources } from './resource-drafts.ts';
import { createResources } from './resources.ts';
import { createCardSetups, createSavedCards } from './saved-cards.ts';
import { createOrders, createProductCategories, createProducts } from './shop.ts';
import { addSubscriptions } from './subscriptions.ts';
import { createSupport } from './support.ts';
import { createTransactions } from './transactions.ts';
import { createVisitRequests, createVisits } from './visitors.ts';

export function createWorld({ url, now }: { url: string; now: Date }) {
  const days = createDays(now);
  const organizations = createLocations(url, days);
  const { people, places } = createPeople(url, days);
  const companies = createCompanies(organizations, days);
  const memberships = createMemberships(places, days);
  const plans = createPlans(organizations, days);
  const resources = createResources({ url, drafts: listResources(), locations: organizations, plans, days });
  addSubscriptions({ companies, memberships, locations: organizations, plans, resources, days });
  const bookings = createBookings({ organizations, companies, memberships, resources, days });
  const events = createEvents(url, organizations, days);
  const tickets = createTickets(organizations, events);
  const posts = createPosts(url, days);
  const productCategories = createProductCategories();
  const products = createProducts(url, organizations, productCategories, days);
  const orders = createOrders(organizations, products, days);
  const benefitCategories = createBenefitCategories();
  const invoices = createInvoices({ companies, days, locations: organizations });
  const support = createSupport(url, days);
  return {
    network: createNetwork(url),
    organizations,
    people,
    companies,
    memberships,
    membershipRequests: createMembershipRequests(),
    plans,
    resources,
    floors: createFloors(resources),
    bookings,
    events,
    tickets,
    posts,
    comments: createComments(posts, days),
    postMedia: [] as MediaItem[],
    productCategories,
    products,
    orders,
    creditOptions: createCreditOptions(),
    accountPurchases: [] as AccountPurchase[],
    benefitCategories,
    benefits: createBenefits(url, organizations, benefitCategories, days),
    applications: createApplications(days),
    savedCards: createSavedCards(),
    cardSetups: createCardSetups(),
    promocodes: createPromocodes(),
    invoices,
    pendingItems: createPendingItems(days),
    transactions: createTransactions(days),
    payments: createPayments([...bookings, ...tickets, ...orders, ...invoices]),
    supportTickets: support.tickets,
    ticketActivities: support.activities,
    ticketFiles: [] as TicketActivityAttachment[],
    visits: createVisits(organizations, days),
    visitRequests: createVisitRequests(days),
    chats: createChats(url, days),
    badges: createBadges(),
    guides: createGuides(url),
    locks: createLocks(),
    /** Ids of users with a Brivo Mobile Pass in another app. */
    brivoPassesElsewhere: [] as string[],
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
    // Dark enough for the app's white titles.
    themeBackgroundColorTop: '#8c4a1f',
    themeBackgroundColorBottom: '#3d2440',
    logoUrl: `${url}/pictures/logo.png`,
  };
}
