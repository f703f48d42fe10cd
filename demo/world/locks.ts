import type { DoorSystem, Lock } from '../../src/rules/records/locks.ts';
import { createId } from './ids.ts';

export type StoredLock = Omit<Lock, 'isUnlocked'> & {
  system: DoorSystem;
  /** In milliseconds since 1970. */
  unlockedUntil: number;
};

function makeLock(fields: Partial<StoredLock> = {}): StoredLock {
  return {
    id: 'lock-new',
    system: 'kisi',
    organizationRef: 'london',
    name: 'Cellar',
    isOnline: true,
    isLockedDown: false,
    geofenceRestrictionEnabled: false,
    unlockedUntil: 0,
    ...fields,
  };
}

export function createLocks(): StoredLock[] {
  return DOORS.map(([system, organizationRef, name, more]) =>
    makeLock({ id: createId('lock', name), system, organizationRef, name, ...more }),
  );
}

const DOORS: [system: DoorSystem, organizationRef: string, name: string, more?: Partial<StoredLock>][] = [
  ['kisi', 'london', 'Towpath entrance', { geofenceRestrictionEnabled: true }],
  ['kisi', 'london', 'Wharf Road entrance'],
  ['kisi', 'london', 'Bicycle store'],
  ['kisi', 'london', 'Piano lift', { isLockedDown: true }],
  ['kisi', 'london', 'Roof', { isOnline: false }],
  ['brivo', 'berlin', 'Hoftor'],
  ['brivo', 'berlin', 'Hinterhaus, 2. Stock'],
  ['brivo', 'berlin', 'Fahrradabteil', { isOnline: false }],
];
