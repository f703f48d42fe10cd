import { PageAccountAssignments } from '#/account/assignments';
import { ModalAccountEmailEdit } from '#/account/email-change';
import {
  PageAccountBenefitApplications,
  PageAccountBookings,
  PageAccountEventTickets,
  PageAccountOrders,
} from '#/account/histories';
import { PageAccountMain } from '#/account/main-page';
import { PageAccountNotifications } from '#/account/notifications';
import { ModalAccountPrivacy } from '#/account/privacy';
import { ModalAccountEdit } from '#/account/profile';
import { PageAccountPrivacyAndSecurity } from '#/account/security';
import { ModalAuthPopup } from '#/account/sign-in';
import { ModalApplicationWelcome } from '#/account/welcome';
import {
  PageOrganizationMembershipCompanyCredits,
  PageOrganizationMembershipCompanyDayPasses,
  PageOrganizationMembershipUserCredits,
  PageOrganizationMembershipUserDayPasses,
} from '#/billing/balances/balance-page';
import { ModalOrganizationCreditOptionPurchase } from '#/billing/balances/credit-purchase';
import {
  PageOrganizationMembershipCompanyTransactionsCredits,
  PageOrganizationMembershipCompanyTransactionsDayPasses,
  PageOrganizationMembershipCompanyTransactionsMoney,
  PageOrganizationMembershipUserTransactionsCredits,
  PageOrganizationMembershipUserTransactionsDayPasses,
  PageOrganizationMembershipUserTransactionsMoney,
} from '#/billing/histories';
import { ModalOrganizationInvoiceItemDetails } from '#/billing/invoice-item';
import {
  PageOrganizationMembershipCompanyInvoices,
  PageOrganizationMembershipUserInvoices,
} from '#/billing/invoice-lists';
import { PageOrganizationMembershipInvoice } from '#/billing/invoice-page';
import {
  ModalPaymentMethodCompanyCreditsEdit,
  ModalPaymentMethodCompanyDayPassesEdit,
  ModalPaymentMethodCompanyInvoiceEdit,
  ModalPaymentMethodEdit,
} from '#/billing/methods/permissions';
import {
  PageOrganizationMembershipCompanyBilling,
  PageOrganizationMembershipUserBilling,
} from '#/billing/payer/billing-pages';
import { ModalOrganizationTransaction } from '#/billing/transaction';
import { ModalOrganizationBookingCreate } from '#/booking/create/booking-create';
import { PageOrganizationBookingDetails } from '#/booking/manage/booking-page';
import { ModalOrganizationBookingEdit } from '#/booking/manage/edit-modal';
import { ModalOrganizationResourceDetails } from '#/booking/resource-details';
import {
  PageOrganizationDesksMain,
  PageOrganizationEquipmentMain,
  PageOrganizationOfficesMain,
  PageOrganizationParkingMain,
} from '#/booking/resource-list';
import {
  PageOrganizationDeskMain,
  PageOrganizationEquipmentItemMain,
  PageOrganizationOfficeMain,
  PageOrganizationParkingLotMain,
} from '#/booking/resource-page';
import { PageOrganizationRoomCalendar } from '#/booking/rooms/room-page';
import { PageOrganizationRoomsMain } from '#/booking/rooms/rooms-page';
import { PageChatsMain } from '#/community/chats/chats-page';
import { PageChatMain } from '#/community/chats/conversation-page';
import { PageOrganizationCommunityCompanyMain } from '#/community/company-page';
import { PageOrganizationCommunityMain } from '#/community/directory';
import { PageOrganizationCommunityUserMain } from '#/community/member-page';
import { PageProfileUserMain } from '#/community/profile-page';
import { ModalMultiselectNative } from '#/components/multiselect';
import type { ModalName } from '#/components/navigation';
import { ModalSearchAndroid } from '#/components/search-modal';
import { ModalOrganizationEventJoin } from '#/events/event-join';
import { PageOrganizationEventDetails } from '#/events/event-page';
import { ModalOrganizationEventTicket } from '#/events/event-ticket';
import { PageOrganizationEventsMain } from '#/events/events-page';
import { PageOrganizationEventUserProfile } from '#/events/ticket-person';
import { PageOrganizationFeedHashtag, PageOrganizationFeedMain } from '#/feed/feed-page';
import { ModalOrganizationFeedActivityCreate, ModalOrganizationFeedActivityEdit } from '#/feed/post-editor';
import { ModalOrganizationFeedActivityLikes } from '#/feed/post-likes';
import { PageOrganizationFeedActivityMain } from '#/feed/post-page';
import { PageOrganizationAccessBrivo, PageOrganizationAccessKisi } from '#/locations/door-locks';
import { PageOrganizationInformationGuideMain } from '#/locations/guide';
import { ModalOrganizationGuidesSearch } from '#/locations/guides-search';
import { PageOrganizationsMainWithBackground } from '#/locations/home-page';
import { PageOrganizationInformationMain } from '#/locations/information';
import {
  ModalOrganizationMembershipRequestUpdate,
  ModalOrganizationUserRequestToJoin,
} from '#/locations/join-requests';
import { ModalOrganizationInformationPolicyDetails } from '#/locations/refund-policy';
import { ModalOrganizationSchedule } from '#/locations/schedule';
import { PageOrganizationMembershipCompanyProfile } from '#/membership/company-members';
import {
  ModalMembershipCompanyRequestCreate,
  ModalMembershipCompanyRequestDetails,
} from '#/membership/invitations';
import { PageOrganizationMembershipMain } from '#/membership/overview';
import { PageOrganizationMembershipPlan } from '#/membership/plans/plan-page';
import { ModalOrganizationPlanSelect } from '#/membership/plans/plan-select';
import { ModalSubscriptionPurchase } from '#/membership/plans/subscription-purchase';
import { PageOrganizationMembershipPrintedPages } from '#/membership/printed-pages';
import { ModalSubscriptionDetails } from '#/membership/subscription-details';
import {
  ModalOrganizationBenefitApplication,
  ModalOrganizationBenefitApply,
} from '#/shop/benefits/benefit-applications';
import {
  PageOrganizationBenefitCategoryMain,
  PageOrganizationBenefitDetails,
  PageOrganizationBenefitsMain,
} from '#/shop/benefits/benefits';
import { ModalOrganizationShopOrderNew } from '#/shop/orders/order-create';
import { ModalOrganizationShopOrderDetails } from '#/shop/orders/order-details';
import {
  PageOrganizationProductCategoryMain,
  PageOrganizationProductDetails,
  PageOrganizationProductsMain,
} from '#/shop/products';
import { PageOrganizationSupportMain } from '#/support/support-page';
import { ModalOrganizationSupportTicketCreate } from '#/support/ticket-create';
import { PageOrganizationSupportTicketMain } from '#/support/ticket-page';
import { PageOrganizationVisitorsRequest } from '#/visitors/request-page';
import { ModalOrganizationVisitCreate } from '#/visitors/visit-create';
import { ModalOrganizationVisitEdit } from '#/visitors/visit-edit';
import { ModalOrganizationVisit } from '#/visitors/visit-modal';
import { PageOrganizationVisitorsVisitMain } from '#/visitors/visit-page';
import { PageOrganizationVisitorsMain } from '#/visitors/visitors-page';

import { atLocation, isCheckedByPlatform } from './location-loader';
import type { Screen } from './screen';

// Each screen stands in a function, so that Metro loads its module at first use.

export type StackRoute = { name: string; getComponent: () => Screen };

const firstScreens = {
  TabLocations: {
    name: '/suite/organizations',
    getComponent: () => PageOrganizationsMainWithBackground,
  },
  TabChats: { name: '/suite/chats', getComponent: () => PageChatsMain },
  TabAccount: { name: '/suite/account', getComponent: () => PageAccountMain },
} satisfies Record<string, StackRoute>;

export type TabName = keyof typeof firstScreens;

export const STACKS_LOCATIONS: StackRoute[] = [
  atLocation('brivo', () => PageOrganizationAccessBrivo),
  atLocation('kisi', () => PageOrganizationAccessKisi),
  atLocation('benefits/benefit/:benefitId', () => PageOrganizationBenefitDetails),
  atLocation('benefits/:benefitCategoryId', () => PageOrganizationBenefitCategoryMain),
  atLocation('benefits', () => PageOrganizationBenefitsMain),
  atLocation('bookings/:bookingId', () => PageOrganizationBookingDetails),
  atLocation('community/companies/:companyId', () => PageOrganizationCommunityCompanyMain),
  atLocation('community/users/:membershipSelectedId', () => PageOrganizationCommunityUserMain),
  atLocation('community', () => PageOrganizationCommunityMain),
  atLocation('desks/:deskId', () => PageOrganizationDeskMain),
  atLocation('desks', () => PageOrganizationDesksMain),
  atLocation('equipment/:equipmentId', () => PageOrganizationEquipmentItemMain),
  atLocation('equipment', () => PageOrganizationEquipmentMain),
  atLocation('events/ticket/:eventUserId', () => PageOrganizationEventUserProfile, isCheckedByPlatform),
  atLocation('events/:eventId', () => PageOrganizationEventDetails),
  atLocation('events', () => PageOrganizationEventsMain),
  atLocation('feed/posts/:postId', () => PageOrganizationFeedActivityMain),
  atLocation('feed/activities/:postId', () => PageOrganizationFeedActivityMain),
  atLocation('feed/hashtag/:hashtag', () => PageOrganizationFeedHashtag),
  atLocation('feed', () => PageOrganizationFeedMain),
  atLocation('information/guide/:guideId', () => PageOrganizationInformationGuideMain, isCheckedByPlatform),
  atLocation('information', () => PageOrganizationInformationMain),
  atLocation('membership/company/billing', () => PageOrganizationMembershipCompanyBilling),
  atLocation('membership/company/credits', () => PageOrganizationMembershipCompanyCredits),
  atLocation('membership/company/day-passes', () => PageOrganizationMembershipCompanyDayPasses),
  atLocation(
    'membership/company/invoices',
    () => PageOrganizationMembershipCompanyInvoices,
    isCheckedByPlatform,
  ),
  atLocation('membership/company/profile', () => PageOrganizationMembershipCompanyProfile),
  atLocation(
    'membership/company/transactions/credits',
    () => PageOrganizationMembershipCompanyTransactionsCredits,
    isCheckedByPlatform,
  ),
  atLocation(
    'membership/company/transactions/day-passes',
    () => PageOrganizationMembershipCompanyTransactionsDayPasses,
    isCheckedByPlatform,
  ),
  atLocation(
    'membership/company/transactions/money',
    () => PageOrganizationMembershipCompanyTransactionsMoney,
    isCheckedByPlatform,
  ),
  atLocation('membership/invoices/:billId', () => PageOrganizationMembershipInvoice, isCheckedByPlatform),
  atLocation('membership/member/billing', () => PageOrganizationMembershipUserBilling),
  atLocation('membership/member/credits', () => PageOrganizationMembershipUserCredits),
  atLocation('membership/member/day-passes', () => PageOrganizationMembershipUserDayPasses),
  atLocation('membership/member/invoices', () => PageOrganizationMembershipUserInvoices, isCheckedByPlatform),
  atLocation('membership/member/printers', () => PageOrganizationMembershipPrintedPages),
  atLocation(
    'membership/member/transactions/credits',
    () => PageOrganizationMembershipUserTransactionsCredits,
    isCheckedByPlatform,
  ),
  atLocation(
    'membership/member/transactions/day-passes',
    () => PageOrganizationMembershipUserTransactionsDayPasses,
    isCheckedByPlatform,
  ),
  atLocation(
    'membership/member/transactions/money',
    () => PageOrganizationMembershipUserTransactionsMoney,
    isCheckedByPlatform,
  ),
  atLocation('membership/plans/:planId', () => PageOrganizationMembershipPlan, isCheckedByPlatform),
  atLocation('membership', () => PageOrganizationMembershipMain),
  atLocation('offices/:resourceId', () => PageOrganizationOfficeMain),
  atLocation('offices', () => PageOrganizationOfficesMain),
  atLocation('parking/:resourceId', () => PageOrganizationParkingLotMain),
  atLocation('parking', () => PageOrganizationParkingMain),
  atLocation('rooms/:roomId', () => PageOrganizationRoomCalendar),
  atLocation('rooms', () => PageOrganizationRoomsMain),
  atLocation('shop/product/:productId', () => PageOrganizationProductDetails),
  atLocation('shop/:productCategoryId', () => PageOrganizationProductCategoryMain),
  atLocation('shop', () => PageOrganizationProductsMain),
  atLocation('support/:ticketId', () => PageOrganizationSupportTicketMain),
  atLocation('support', () => PageOrganizationSupportMain),
  atLocation('visitors/requests/:visitRequestId', () => PageOrganizationVisitorsRequest),
  atLocation('visitors/:visitId', () => PageOrganizationVisitorsVisitMain),
  atLocation('visitors', () => PageOrganizationVisitorsMain),
  { name: '/suite/profile/:userId', getComponent: () => PageProfileUserMain },
];

export const STACKS_CHATS: StackRoute[] = [
  { name: '/suite/chats/:userId', getComponent: () => PageChatMain },
];

export const STACKS_ACCOUNT: StackRoute[] = [
  { name: '/suite/account/assignments', getComponent: () => PageAccountAssignments },
  {
    name: '/suite/account/benefit-applications',
    getComponent: () => PageAccountBenefitApplications,
  },
  { name: '/suite/account/bookings', getComponent: () => PageAccountBookings },
  { name: '/suite/account/tickets', getComponent: () => PageAccountEventTickets },
  { name: '/suite/account/notifications', getComponent: () => PageAccountNotifications },
  { name: '/suite/account/orders', getComponent: () => PageAccountOrders },
  { name: '/suite/account/security', getComponent: () => PageAccountPrivacyAndSecurity },
];

export const stacks: Record<TabName, StackRoute[]> = {
  TabLocations: [firstScreens.TabLocations, ...STACKS_LOCATIONS],
  TabChats: [firstScreens.TabChats, ...STACKS_CHATS],
  TabAccount: [firstScreens.TabAccount, ...STACKS_ACCOUNT],
};

export const modals: Record<ModalName, () => Screen> = {
  ModalAccountEmailEdit: () => ModalAccountEmailEdit,
  ModalAccountPrivacy: () => ModalAccountPrivacy,
  ModalAccountEdit: () => ModalAccountEdit,
  ModalApplicationWelcome: () => ModalApplicationWelcome,
  ModalAuthPopup: () => ModalAuthPopup,
  ModalMembershipCompanyRequestCreate: () => ModalMembershipCompanyRequestCreate,
  ModalMembershipCompanyRequestDetails: () => ModalMembershipCompanyRequestDetails,
  ModalMultiselectNative: () => ModalMultiselectNative,
  ModalOrganizationBenefitApplication: () => ModalOrganizationBenefitApplication,
  ModalOrganizationBenefitApply: () => ModalOrganizationBenefitApply,
  ModalOrganizationBookingCreate: () => ModalOrganizationBookingCreate,
  ModalOrganizationBookingEdit: () => ModalOrganizationBookingEdit,
  ModalOrganizationCreditOptionPurchase: () => ModalOrganizationCreditOptionPurchase,
  ModalOrganizationEventJoin: () => ModalOrganizationEventJoin,
  ModalOrganizationEventTicket: () => ModalOrganizationEventTicket,
  ModalOrganizationFeedActivityCreate: () => ModalOrganizationFeedActivityCreate,
  ModalOrganizationFeedActivityEdit: () => ModalOrganizationFeedActivityEdit,
  ModalOrganizationFeedActivityLikes: () => ModalOrganizationFeedActivityLikes,
  ModalOrganizationGuidesSearch: () => ModalOrganizationGuidesSearch,
  ModalOrganizationInformationPolicyDetails: () => ModalOrganizationInformationPolicyDetails,
  ModalOrganizationInvoiceItemDetails: () => ModalOrganizationInvoiceItemDetails,
  ModalOrganizationMembershipRequestUpdate: () => ModalOrganizationMembershipRequestUpdate,
  ModalOrganizationPlanSelect: () => ModalOrganizationPlanSelect,
  ModalOrganizationResourceDetails: () => ModalOrganizationResourceDetails,
  ModalOrganizationSchedule: () => ModalOrganizationSchedule,
  ModalOrganizationShopOrderDetails: () => ModalOrganizationShopOrderDetails,
  ModalOrganizationShopOrderNew: () => ModalOrganizationShopOrderNew,
  ModalOrganizationSupportTicketCreate: () => ModalOrganizationSupportTicketCreate,
  ModalOrganizationTransaction: () => ModalOrganizationTransaction,
  ModalOrganizationUserRequestToJoin: () => ModalOrganizationUserRequestToJoin,
  ModalOrganizationVisit: () => ModalOrganizationVisit,
  ModalOrganizationVisitCreate: () => ModalOrganizationVisitCreate,
  ModalOrganizationVisitEdit: () => ModalOrganizationVisitEdit,
  ModalPaymentMethodCompanyCreditsEdit: () => ModalPaymentMethodCompanyCreditsEdit,
  ModalPaymentMethodCompanyDayPassesEdit: () => ModalPaymentMethodCompanyDayPassesEdit,
  ModalPaymentMethodCompanyInvoiceEdit: () => ModalPaymentMethodCompanyInvoiceEdit,
  ModalPaymentMethodEdit: () => ModalPaymentMethodEdit,
  ModalSearchAndroid: () => ModalSearchAndroid,
  ModalSubscriptionDetails: () => ModalSubscriptionDetails,
  ModalSubscriptionPurchase: () => ModalSubscriptionPurchase,
};
