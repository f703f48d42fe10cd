import { featureAccess } from '#/rules/access';
import type { Message } from '#/rules/intl';
import type { Organization } from '#/rules/records/locations';
import type { NotificationBadgeType } from '#/rules/records/notifications';
import type { RoleType } from '#/rules/records/roles';

export type Feature = {
  label: Message;
  icon: string;
  badge?: { type: NotificationBadgeType; isDot?: boolean };
};

/** In the order of the boxes; each key is the feature's path. */
export const features = {
  rooms: {
    label: { id: 'xIHOhT', defaultMessage: 'Rooms' },
    icon: 'meeting-room',
  },
  desks: {
    label: { id: '0R85jF', defaultMessage: 'Desks' },
    icon: 'event-seat',
  },
  offices: {
    label: { id: '2GTbxQ', defaultMessage: 'Offices' },
    icon: 'door-front',
  },
  parking: {
    label: { id: '+QNm85', defaultMessage: 'Parking' },
    icon: 'local-parking',
  },
  equipment: {
    label: { id: 'r80fiF', defaultMessage: 'Equipment' },
    icon: 'power',
  },
  membership: {
    label: { id: 'wxFA74', defaultMessage: 'Membership' },
    icon: 'person-outline',
  },
  community: {
    label: { id: '4CrCbD', defaultMessage: 'Community' },
    icon: 'people-outline',
  },
  feed: {
    label: { id: 'eW/Bj9', defaultMessage: 'Feed' },
    icon: 'mms',
    badge: { type: 'activity' },
  },
  events: {
    label: { id: 'ZvKSfJ', defaultMessage: 'Events' },
    icon: 'confirmation-number',
    badge: { type: 'event', isDot: true },
  },
  shop: {
    label: { id: 'Dxd1uB', defaultMessage: 'Shop' },
    icon: 'work-outline',
    badge: { type: 'product', isDot: true },
  },
  benefits: {
    label: { id: 'KI98Wh', defaultMessage: 'Benefits' },
    icon: 'loyalty',
    badge: { type: 'benefit', isDot: true },
  },
  visitors: {
    label: { id: 'hjKmuO', defaultMessage: 'Visitors' },
    icon: 'badge',
    badge: { type: 'visitRequest' },
  },
  brivo: {
    label: { id: 'qxg3uo', defaultMessage: 'Access' },
    icon: 'lock',
  },
  kisi: {
    label: { id: 'qxg3uo', defaultMessage: 'Access' },
    icon: 'lock',
  },
  support: {
    label: { id: 'HqRNN8', defaultMessage: 'Support' },
    icon: 'live-help',
    badge: { type: 'ticket' },
  },
} satisfies Record<string, Feature>;

export type FeatureName = keyof typeof features;

export function getFeatures(
  roleType: RoleType | undefined,
  organization: Organization,
  userId: string | undefined,
): FeatureName[] {
  return (Object.keys(features) as FeatureName[]).filter((name) =>
    featureAccess[name](roleType, organization, userId),
  );
}
