/*
 * Plays the door systems brivo and kisi and the network list of ironwifi. Both door systems share
 * world.locks and differ by each lock's system field: listLocks and findLock select by it and
 * check the matching feature. An unlock request goes through findLock, then any checks of its own
 * system, and ends in unlock, which stores when the door closes again.
 */
import type { DoorSystem } from '../../src/rules/records/locks.ts';
import { type Call, createFamily, queryOf, readBody, textOf } from '../family.ts';
import type { DemoNetwork } from '../network.ts';
import { requireFeature, permissionError, roleAt, requireCaller } from '../permissions.ts';
import { Refusal, requireFound } from '../refusals.ts';
import type { Location } from '../world/locations.ts';
import type { StoredLock } from '../world/locks.ts';
import { findLocation } from './organizations.ts';
import { findAnybody } from './users.ts';

const OPEN_SECONDS = 12;
const GEOFENCE_METRES = 300;

export const brivo = createFamily();

brivo.get('/v1.0/locks', (c) => {
  const { user } = requireCaller(c);
  // Listing comes before the pass check, so a location without the feature is refused for that
  // reason first.
  const locks = listLocks(c, 'brivo');
  if (c.env.world.brivoPassesElsewhere.includes(user.id)) {
    throw new Refusal(409, undefined, 'The member has a Mobile Pass in another application.');
  }
  return c.json({ locks });
});

brivo.post('/v1.0/locks/:id/unlock', async (c) => {
  unlock(await findLock(c, 'brivo'));
  return c.body(null, 204);
});

brivo.delete('/v1.0/access', async (c) => {
  const { user } = requireCaller(c);
  requireFeature(c, textOf(await readBody(c), 'organizationId'), 'brivoAccess');
  c.env.world.brivoPassesElsewhere = c.env.world.brivoPassesElsewhere.filter((id) => id !== user.id);
  return c.body(null, 204);
});

export const kisi = createFamily();

kisi.get('/v1.0/locks', (c) => {
  requireCaller(c);
  return c.json({ locks: listLocks(c, 'kisi') });
});

kisi.post('/v1.0/locks/:id/unlock', async (c) => {
  const lock = await findLock(c, 'kisi');
  if (lock.isLockedDown)
    throw new Refusal(400, 'EXCEPTION_KISI_UNLOCK_ERROR', `${lock.name} is locked down.`);
  if (lock.geofenceRestrictionEnabled) {
    const { latitude, longitude } = await readBody(c);
    const metres = distance(findLocation(c, lock.organizationRef), Number(latitude), Number(longitude));
    // Written as a negation so that NaN is refused as well: a body without a position gives NaN,
    // and NaN < 300 is false. A plain >= would let it through.
    if (!(metres < GEOFENCE_METRES)) {
      throw new Refusal(400, 'EXCEPTION_KISI_UNLOCK_ERROR', `Go closer to ${lock.name} to open it.`);
    }
  }
  unlock(lock);
  return c.body(null, 204);
});

export const ironwifi = createFamily();

ironwifi.get('/v1.0/networks_ssids', (c) => {
  const location = findLocation(c, queryOf(c, 'organizationRef'));
  if (roleAt(c.env.world, requireCaller(c), location.id) === undefined) throw permissionError();
  const isConnected = location.iwConnectionStatus === 'INTEGRATION_CONNECTION_STATUS_CONNECTED';
  // The location's own network comes first; unless the connection is up, the list is empty.
  return c.json({ ssids: isConnected ? [location.wifiSSID, 'Lantern Guests', 'Lantern Makers'] : [] });
});

export function createLockControls(network: DemoNetwork) {
  return {
    holdBrivoPassElsewhere({ email }: { email: string }): void {
      network.world.brivoPassesElsewhere.push(findAnybody(network.world, email).user.id);
    },
  };
}

/**
 * Fields set to undefined vanish from the JSON, so clients get isUnlocked in place of the stored
 * time. It is worked out on each call, so no timer has to lock the door again.
 */
function listLocks(c: Call, system: DoorSystem) {
  const { id } = requireFeature(c, queryOf(c, 'organizationRef'), `${system}Access`);
  return c.env.world.locks
    .filter((lock) => lock.system === system && lock.organizationRef === id)
    .map((lock) => ({
      ...lock,
      system: undefined,
      unlockedUntil: undefined,
      isUnlocked: lock.unlockedUntil > Date.now(),
    }));
}

/**
 * Id, system and location must all match, so a kisi lock cannot be opened through the brivo route,
 * nor with another location's id in the body.
 */
async function findLock(c: Call, system: DoorSystem): Promise<StoredLock> {
  requireCaller(c);
  const organizationRef = textOf(await readBody(c), 'organizationRef');
  const lock = requireFound(
    c.env.world.locks.find(
      (other) =>
        other.id === c.req.param('id') &&
        other.system === system &&
        other.organizationRef === organizationRef,
    ),
    'The lock',
  );
  requireFeature(c, lock.organizationRef, `${system}Access`);
  return lock;
}

/**
 * Opening again while the door is open starts a new 12 seconds from now; it does not add to the
 * time left.
 */
function unlock(lock: StoredLock): void {
  if (!lock.isOnline) throw new Refusal(503, undefined, `${lock.name} is offline.`);
  lock.unlockedUntil = Date.now() + OPEN_SECONDS * 1000;
}

/** In metres, precise enough for a few streets. NaN without a position. */
function distance({ location }: Location, latitude: number, longitude: number): number {
  const degree = 111_320;
  // A difference of 0.002 degrees of latitude is about 223 metres, within the geofence; 0.003 is
  // about 334, outside it.
  const north = (latitude - (location?.latitude ?? 0)) * degree;
  // Degrees of longitude shrink towards the poles, by half at 60 degrees of latitude, hence the
  // cosine.
  const east = (longitude - (location?.longitude ?? 0)) * degree * Math.cos((latitude * Math.PI) / 180);
  return Math.hypot(north, east);
}
