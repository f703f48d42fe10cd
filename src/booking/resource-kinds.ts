import type { Message } from '#/rules/intl';
import type { ResourceType } from '#/rules/records/resources';

/** Every kind of resource but rooms, which have screens of their own. */
export type ResourceKind = {
  /** Part of the screens' paths. */
  name: 'desks' | 'equipment' | 'offices' | 'parking';
  types: ResourceType[];
  idParam: 'deskId' | 'equipmentId' | 'resourceId';
  countParam: 'seats' | 'quantity';
  hasFloors: boolean;
  title: Message;
  failedList: Message;
  emptyList: Message;
  beyondPeriod: Message;
  failed: Message;
  notFound: Message;
  closed: Message;
  countLabel: Message;
  freePlaces: Message[];
};

const seatsLabel = {
  id: 'suite-modal-organization-desks-booking-create-section-seats',
  defaultMessage: 'Seats',
};
const freeSeats = {
  id: 'Y9oGGc',
  defaultMessage: "Select how many seats you'd like to book. {available} out of {max} available.",
};

export const desks: ResourceKind = {
  name: 'desks',
  types: ['dedicatedDesk', 'hotDesk'],
  idParam: 'deskId',
  countParam: 'seats',
  hasFloors: true,
  title: { id: '0R85jF', defaultMessage: 'Desks' },
  failedList: { id: 'tlz3Wq', defaultMessage: "Couldn't show desks." },
  emptyList: { id: 'lgjIpg', defaultMessage: 'No desks' },
  beyondPeriod: {
    id: 'suite-page-organization-desks-main-section-bookings-error-day-is-disabled',
    defaultMessage: 'Desk booking is disabled for this day.',
  },
  failed: { id: 'uLsScH', defaultMessage: "Couldn't show desk." },
  notFound: { id: 'A/wNcU', defaultMessage: 'The desk does not exist or was deleted.' },
  closed: { id: 'sDazrh', defaultMessage: 'The resource is already closed. Please try another day.' },
  countLabel: seatsLabel,
  freePlaces: [freeSeats],
};

export const equipment: ResourceKind = {
  name: 'equipment',
  types: ['equipment'],
  idParam: 'equipmentId',
  countParam: 'quantity',
  hasFloors: false,
  title: { id: 'r80fiF', defaultMessage: 'Equipment' },
  failedList: { id: 'ELqgZX', defaultMessage: "Couldn't show equipment." },
  emptyList: { id: 'oDK0p1', defaultMessage: 'No equipment' },
  beyondPeriod: { id: 'wTJcY1', defaultMessage: 'Equipment booking is disabled for this day.' },
  failed: { id: 'ELqgZX', defaultMessage: "Couldn't show equipment." },
  notFound: { id: '5FP0Tx', defaultMessage: 'The equipment does not exist or was deleted.' },
  closed: { id: 'sDazrh', defaultMessage: 'The resource is already closed. Please try another day.' },
  countLabel: { id: 'qVGRIE', defaultMessage: 'Quantity' },
  freePlaces: [
    { id: 'rglKLr', defaultMessage: "Select how many items you'd like to book." },
    { id: 'oKFBEz', defaultMessage: '{available} out of {max} available.' },
  ],
};

export const offices: ResourceKind = {
  name: 'offices',
  types: ['office'],
  idParam: 'resourceId',
  countParam: 'seats',
  hasFloors: true,
  title: { id: '2GTbxQ', defaultMessage: 'Offices' },
  failedList: { id: 'kT4EPr', defaultMessage: "Couldn't show offices." },
  emptyList: { id: 'sCJd/0', defaultMessage: 'No offices' },
  beyondPeriod: { id: 'fVj7G7', defaultMessage: 'Office booking is disabled for this day.' },
  failed: { id: 'Gf7To1', defaultMessage: "Couldn't show office." },
  notFound: { id: 'GuHQfl', defaultMessage: 'The office does not exist or was deleted.' },
  closed: { id: 'rAjCG1', defaultMessage: 'The office is already closed. Please try another day.' },
  countLabel: seatsLabel,
  freePlaces: [freeSeats],
};

export const parking: ResourceKind = {
  name: 'parking',
  types: ['parkingLot'],
  idParam: 'resourceId',
  countParam: 'seats',
  hasFloors: false,
  title: { id: '+QNm85', defaultMessage: 'Parking' },
  failedList: { id: 'ssfrSt', defaultMessage: "Couldn't show parking lots." },
  emptyList: { id: 'oBzTNy', defaultMessage: 'No parking lots' },
  beyondPeriod: { id: 'GTvF6x', defaultMessage: 'Parking booking is disabled for this day.' },
  failed: { id: '5oHqab', defaultMessage: "Couldn't show parking lot." },
  notFound: { id: 'P7AnWk', defaultMessage: 'The parking lot does not exist or was deleted.' },
  closed: { id: 'KT0vkV', defaultMessage: 'The parking lot is already closed. Please try another day.' },
  countLabel: seatsLabel,
  freePlaces: [{ id: '1oJexb', defaultMessage: '{available} out of {max} parking spaces available.' }],
};
