import { useRefetchFamilies } from './cache-resets';

/** Path prefixes of the requests that each kind of change makes stale. */
const families = {
  account: ['/auth/'],
  applications: ['/benefits/applications/'],
  blocks: ['/chats/', '/memberships/', '/users/'],
  bookings: ['/resources/', '/room_bookings/'],
  chats: ['/chats/'],
  events: ['/events/'],
  feed: ['/feed/posts/', '/feed/v1.0/hashtags'],
  // Without '/memberships/v1.5': a long list whose balances no screen reads.
  money: [
    '/billing/',
    '/companies/',
    '/credit_options/',
    '/memberships/v1.4',
    '/transactions/',
    '/users/',
    // For the home's cards: on the return there, a late one would push the locations down.
    '/widgets/',
  ],
  news: ['/notifications/badges/', '/widgets/'],
  people: ['/companies/', '/membership_requests/', '/memberships/'],
  shop: ['/shop/'],
  subscriptions: ['/companies/', '/memberships/', '/resources/', '/subscriptions/'],
  support: ['/support/'],
  visits: ['/visitors/'],
};

export type Moved = keyof typeof families;

/**
 * Edit the cache after the refetch has begun, not before: the cache drops a response that was requested before
 * an edit. The platform may still send the old record, which would undo the change on screen.
 */
export function useRefetchMoved() {
  const refetchFamilies = useRefetchFamilies();
  return (moves: Moved[]) => refetchFamilies(moves.flatMap((moved) => families[moved]));
}
