import type { Network } from '../../src/rules/records.ts';
import { createBadges } from './badges.ts';
import { createChats } from './chats.ts';
import { createCompanies } from './companies.ts';
import { createDays } from './days.ts';
import { createGuides } from './guides.ts';
import { createLocations } from './locations.ts';
import { createLocks } from './locks.ts';
import { createMembershipRequests, createMemberships } from './memberships.ts';
import { createPeople } from './people.ts';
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
    themeBackgroundColorTop: '#f6d9b8',
    themeBackgroundColorBottom: '#fbf6ee',
    logoUrl: `${url}/pictures/logo.png`,
  };
}
