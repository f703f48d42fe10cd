export type DoorSystem = 'brivo' | 'kisi';

export type Lock = {
  id: string;
  name: string;
  organizationRef: string;
  isOnline: boolean;
  isUnlocked: boolean;
  /** Kisi only: nobody can open it for now. */
  isLockedDown?: boolean;
  /** Kisi only: it opens for members who are near. */
  geofenceRestrictionEnabled?: boolean;
};
