import { createId } from './ids.ts';

/** A door of a location, as its door system reports it. */
export type Lock = {
  id: string;
  system: 'brivo' | 'kisi';
  organizationRef: string;
  name: string;
  isOnline: boolean;
  isLockedDown: boolean;
  geofenceRestrictionEnabled: boolean;
  /** Milliseconds since 1970 until which it stays open after somebody opened it. */
  unlockedUntil: number;
};

export function makeLock(fields: Partial<Lock> = {}): Lock {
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

export function createLocks(): Lock[] {
  return DOORS.map(([system, organizationRef, name, more]) =>
    makeLock({ id: createId('lock', name), system, organizationRef, name, ...more }),
  );
}

const DOORS: [system: Lock['system'], organizationRef: string, name: string, more?: Partial<Lock>][] = [
  ['kisi', 'london', 'Towpath entrance', { geofenceRestrictionEnabled: true }],
  ['kisi', 'london', 'Wharf Road entrance'],
  ['kisi', 'london', 'Bicycle store'],
  ['kisi', 'london', 'Piano lift', { isLockedDown: true }],
  ['kisi', 'london', 'Roof', { isOnline: false }],
  ['brivo', 'berlin', 'Hoftor'],
  ['brivo', 'berlin', 'Hinterhaus, 2. Stock'],
  ['brivo', 'berlin', 'Fahrradabteil', { isOnline: false }],
];
