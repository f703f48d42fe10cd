import type { ModalName } from '#/components/navigation';

import { atLocation, isOpenToAll } from './location-loader';
import type { Screen } from './screen';

/**
 * Every screen of the app. A stack screen's name is its path pattern, under which links, pushes and other
 * screens open it; modals are opened by name. A screen's module loads when it is first shown.
 */

const signIn = () => require('#/account/sign-in') as typeof import('#/account/sign-in');
const welcome = () => require('#/account/welcome') as typeof import('#/account/welcome');
const profile = () => require('#/account/profile') as typeof import('#/account/profile');
const emailChange = () => require('#/account/email-change') as typeof import('#/account/email-change');
const privacy = () => require('#/account/privacy') as typeof import('#/account/privacy');
const accountMain = () => require('#/account/main-page') as typeof import('#/account/main-page');
const assignments = () => require('#/account/assignments') as typeof import('#/account/assignments');
const histories = () => require('#/account/histories') as typeof import('#/account/histories');
const notifications = () => require('#/account/notifications') as typeof import('#/account/notifications');
const security = () => require('#/account/security') as typeof import('#/account/security');
const home = () => require('#/locations/home-page') as typeof import('#/locations/home-page');
const doorLocks = () => require('#/locations/door-locks') as typeof import('#/locations/door-locks');
const guide = () => require('#/locations/guide') as typeof import('#/locations/guide');
const guidesSearch = () => require('#/locations/guides-search') as typeof import('#/locations/guides-search');
const information = () => require('#/locations/information') as typeof import('#/locations/information');
const joinRequests = () => require('#/locations/join-requests') as typeof import('#/locations/join-requests');
const refundPolicy = () => require('#/locations/refund-policy') as typeof import('#/locations/refund-policy');
const schedule = () => require('#/locations/schedule') as typeof import('#/locations/schedule');
const bookingPage = () =>
  require('#/booking/manage/booking-page') as typeof import('#/booking/manage/booking-page');
const bookingEdit = () =>
  require('#/booking/manage/edit-modal') as typeof import('#/booking/manage/edit-modal');
const resourceList = () => require('#/booking/resource-list') as typeof import('#/booking/resource-list');
const resourcePage = () => require('#/booking/resource-page') as typeof import('#/booking/resource-page');
const resourceDetails = () =>
  require('#/booking/resource-details') as typeof import('#/booking/resource-details');
const roomPage = () => require('#/booking/rooms/room-page') as typeof import('#/booking/rooms/room-page');
const roomsPage = () => require('#/booking/rooms/rooms-page') as typeof import('#/booking/rooms/rooms-page');
const bookingCreate = () =>
  require('#/booking/create/booking-create') as typeof import('#/booking/create/booking-create');
const feedPage = () => require('#/feed/feed-page') as typeof import('#/feed/feed-page');
const postPage = () => require('#/feed/post-page') as typeof import('#/feed/post-page');
const postEditor = () => require('#/feed/post-editor') as typeof import('#/feed/post-editor');
const postLikes = () => require('#/feed/post-likes') as typeof import('#/feed/post-likes');
const directory = () => require('#/community/directory') as typeof import('#/community/directory');
const memberPage = () => require('#/community/member-page') as typeof import('#/community/member-page');
const companyPage = () => require('#/community/company-page') as typeof import('#/community/company-page');
const profilePage = () => require('#/community/profile-page') as typeof import('#/community/profile-page');
const benefits = () => require('#/support/benefits') as typeof import('#/support/benefits');
const benefitApplications = () =>
  require('#/support/benefit-applications') as typeof import('#/support/benefit-applications');
const supportPage = () => require('#/support/support-page') as typeof import('#/support/support-page');
const ticketPage = () => require('#/support/ticket-page') as typeof import('#/support/ticket-page');
const ticketCreate = () => require('#/support/ticket-create') as typeof import('#/support/ticket-create');
const products = () => require('#/shop/products') as typeof import('#/shop/products');
const eventJoin = () => require('#/events/event-join') as typeof import('#/events/event-join');
const eventPage = () => require('#/events/event-page') as typeof import('#/events/event-page');
const eventsPage = () => require('#/events/events-page') as typeof import('#/events/events-page');
const eventTicket = () => require('#/events/event-ticket') as typeof import('#/events/event-ticket');
const ticketPerson = () => require('#/events/ticket-person') as typeof import('#/events/ticket-person');
const visitRequest = () =>
  require('#/support/visitors/request-page') as typeof import('#/support/visitors/request-page');
const visitPage = () =>
  require('#/support/visitors/visit-page') as typeof import('#/support/visitors/visit-page');
const visitorsPage = () =>
  require('#/support/visitors/visitors-page') as typeof import('#/support/visitors/visitors-page');
const visitCreate = () =>
  require('#/support/visitors/visit-create') as typeof import('#/support/visitors/visit-create');
const visitEdit = () =>
  require('#/support/visitors/visit-edit') as typeof import('#/support/visitors/visit-edit');
const visitModal = () =>
  require('#/support/visitors/visit-modal') as typeof import('#/support/visitors/visit-modal');
const chatsPage = () =>
  require('#/community/chats/chats-page') as typeof import('#/community/chats/chats-page');
const conversationPage = () =>
  require('#/community/chats/conversation-page') as typeof import('#/community/chats/conversation-page');
const invoicePage = () => require('#/billing/invoice-page') as typeof import('#/billing/invoice-page');
const invoiceItem = () => require('#/billing/invoice-item') as typeof import('#/billing/invoice-item');
const invoiceLists = () => require('#/billing/invoice-lists') as typeof import('#/billing/invoice-lists');
const transactionHistories = () => require('#/billing/histories') as typeof import('#/billing/histories');
const transaction = () => require('#/billing/transaction') as typeof import('#/billing/transaction');
const balances = () =>
  require('#/billing/balances/balance-page') as typeof import('#/billing/balances/balance-page');
const billingPages = () =>
  require('#/billing/payer/billing-pages') as typeof import('#/billing/payer/billing-pages');
const paymentPermissions = () =>
  require('#/billing/methods/permissions') as typeof import('#/billing/methods/permissions');
const creditPurchase = () =>
  require('#/billing/balances/credit-purchase') as typeof import('#/billing/balances/credit-purchase');
const planPage = () =>
  require('#/membership/plans/plan-page') as typeof import('#/membership/plans/plan-page');
const planSelect = () =>
  require('#/membership/plans/plan-select') as typeof import('#/membership/plans/plan-select');
const subscriptionPurchase = () =>
  require('#/membership/plans/subscription-purchase') as typeof import('#/membership/plans/subscription-purchase');
const orderCreate = () =>
  require('#/shop/orders/order-create') as typeof import('#/shop/orders/order-create');
const orderDetails = () =>
  require('#/shop/orders/order-details') as typeof import('#/shop/orders/order-details');
const membershipOverview = () => require('#/membership/overview') as typeof import('#/membership/overview');
const companyMembers = () =>
  require('#/membership/company-members') as typeof import('#/membership/company-members');
const invitations = () => require('#/membership/invitations') as typeof import('#/membership/invitations');
const printedPages = () =>
  require('#/membership/printed-pages') as typeof import('#/membership/printed-pages');
const subscriptionDetails = () =>
  require('#/membership/subscription-details') as typeof import('#/membership/subscription-details');
const multiselect = () => require('#/components/multiselect') as typeof import('#/components/multiselect');
const searchModal = () => require('#/components/search-modal') as typeof import('#/components/search-modal');

export type StackRoute = { name: string; getComponent: () => Screen };

/** First screens of the tabs; their stacks' other screens stand in the lists below. */
const firstScreens = {
  TabLocations: {
    name: '/suite/organizations',
    getComponent: () => home().PageOrganizationsMainWithBackground,
  },
  TabChats: { name: '/suite/chats', getComponent: () => chatsPage().PageChatsMain },
  TabAccount: { name: '/suite/account', getComponent: () => accountMain().PageAccountMain },
} satisfies Record<string, StackRoute>;

export type TabName = keyof typeof firstScreens;

export const STACKS_LOCATIONS: StackRoute[] = [
  atLocation('brivo', () => doorLocks().PageOrganizationAccessBrivo),
  atLocation('kisi', () => doorLocks().PageOrganizationAccessKisi),
  atLocation('benefits/benefit/:benefitId', () => benefits().PageOrganizationBenefitDetails),
  atLocation('benefits/:benefitCategoryId', () => benefits().PageOrganizationBenefitCategoryMain),
  atLocation('benefits', () => benefits().PageOrganizationBenefitsMain),
  atLocation('bookings/:bookingId', () => bookingPage().PageOrganizationBookingDetails),
  atLocation('community/companies/:companyId', () => companyPage().PageOrganizationCommunityCompanyMain),
  atLocation('community/users/:membershipSelectedId', () => memberPage().PageOrganizationCommunityUserMain),
  atLocation('community', () => directory().PageOrganizationCommunityMain),
  atLocation('desks/:deskId', () => resourcePage().PageOrganizationDeskMain),
  atLocation('desks', () => resourceList().PageOrganizationDesksMain),
  atLocation('equipment/:equipmentId', () => resourcePage().PageOrganizationEquipmentItemMain),
  atLocation('equipment', () => resourceList().PageOrganizationEquipmentMain),
  atLocation(
    'events/ticket/:eventUserId',
    () => ticketPerson().PageOrganizationEventUserProfile,
    isOpenToAll,
  ),
  atLocation('events/:eventId', () => eventPage().PageOrganizationEventDetails),
  atLocation('events', () => eventsPage().PageOrganizationEventsMain),
  atLocation('feed/posts/:postId', () => postPage().PageOrganizationFeedActivityMain),
  atLocation('feed/activities/:postId', () => postPage().PageOrganizationFeedActivityMain),
  atLocation('feed/hashtag/:hashtag', () => feedPage().PageOrganizationFeedHashtag),
  atLocation('feed', () => feedPage().PageOrganizationFeedMain),
  atLocation('information/guide/:guideId', () => guide().PageOrganizationInformationGuideMain, isOpenToAll),
  atLocation('information', () => information().PageOrganizationInformationMain),
  atLocation('membership/company/billing', () => billingPages().PageOrganizationMembershipCompanyBilling),
  atLocation('membership/company/credits', () => balances().PageOrganizationMembershipCompanyCredits),
  atLocation('membership/company/day-passes', () => balances().PageOrganizationMembershipCompanyDayPasses),
  atLocation(
    'membership/company/invoices',
    () => invoiceLists().PageOrganizationMembershipCompanyInvoices,
    isOpenToAll,
  ),
  atLocation('membership/company/profile', () => companyMembers().PageOrganizationMembershipCompanyProfile),
  atLocation(
    'membership/company/transactions/credits',
    () => transactionHistories().PageOrganizationMembershipCompanyTransactionsCredits,
    isOpenToAll,
  ),
  atLocation(
    'membership/company/transactions/day-passes',
    () => transactionHistories().PageOrganizationMembershipCompanyTransactionsDayPasses,
    isOpenToAll,
  ),
  atLocation(
    'membership/company/transactions/money',
    () => transactionHistories().PageOrganizationMembershipCompanyTransactionsMoney,
    isOpenToAll,
  ),
  atLocation(
    'membership/invoices/:billId',
    () => invoicePage().PageOrganizationMembershipInvoice,
    isOpenToAll,
  ),
  atLocation('membership/member/billing', () => billingPages().PageOrganizationMembershipUserBilling),
  atLocation('membership/member/credits', () => balances().PageOrganizationMembershipUserCredits),
  atLocation('membership/member/day-passes', () => balances().PageOrganizationMembershipUserDayPasses),
  atLocation(
    'membership/member/invoices',
    () => invoiceLists().PageOrganizationMembershipUserInvoices,
    isOpenToAll,
  ),
  atLocation('membership/member/printers', () => printedPages().PageOrganizationMembershipPrintedPages),
  atLocation(
    'membership/member/transactions/credits',
    () => transactionHistories().PageOrganizationMembershipUserTransactionsCredits,
    isOpenToAll,
  ),
  atLocation(
    'membership/member/transactions/day-passes',
    () => transactionHistories().PageOrganizationMembershipUserTransactionsDayPasses,
    isOpenToAll,
  ),
  atLocation(
    'membership/member/transactions/money',
    () => transactionHistories().PageOrganizationMembershipUserTransactionsMoney,
    isOpenToAll,
  ),
  atLocation('membership/plans/:planId', () => planPage().PageOrganizationMembershipPlan, isOpenToAll),
  atLocation('membership', () => membershipOverview().PageOrganizationMembershipMain),
  atLocation('offices/:resourceId', () => resourcePage().PageOrganizationOfficeMain),
  atLocation('offices', () => resourceList().PageOrganizationOfficesMain),
  atLocation('parking/:resourceId', () => resourcePage().PageOrganizationParkingLotMain),
  atLocation('parking', () => resourceList().PageOrganizationParkingMain),
  atLocation('rooms/:roomId', () => roomPage().PageOrganizationRoomCalendar),
  atLocation('rooms', () => roomsPage().PageOrganizationRoomsMain),
  atLocation('shop/product/:productId', () => products().PageOrganizationProductDetails),
  atLocation('shop/:productCategoryId', () => products().PageOrganizationProductCategoryMain),
  atLocation('shop', () => products().PageOrganizationProductsMain),
  atLocation('support/:ticketId', () => ticketPage().PageOrganizationSupportTicketMain),
  atLocation('support', () => supportPage().PageOrganizationSupportMain),
  atLocation('visitors/requests/:visitRequestId', () => visitRequest().PageOrganizationVisitorsRequest),
  atLocation('visitors/:visitId', () => visitPage().PageOrganizationVisitorsVisitMain),
  atLocation('visitors', () => visitorsPage().PageOrganizationVisitorsMain),
  { name: '/suite/profile/:userId', getComponent: () => profilePage().PageProfileUserMain },
];

export const STACKS_CHATS: StackRoute[] = [
  { name: '/suite/chats/:userId', getComponent: () => conversationPage().PageChatMain },
];

export const STACKS_ACCOUNT: StackRoute[] = [
  { name: '/suite/account/assignments', getComponent: () => assignments().PageAccountAssignments },
  {
    name: '/suite/account/benefit-applications',
    getComponent: () => histories().PageAccountBenefitApplications,
  },
  { name: '/suite/account/bookings', getComponent: () => histories().PageAccountBookings },
  { name: '/suite/account/tickets', getComponent: () => histories().PageAccountEventTickets },
  { name: '/suite/account/notifications', getComponent: () => notifications().PageAccountNotifications },
  { name: '/suite/account/orders', getComponent: () => histories().PageAccountOrders },
  { name: '/suite/account/security', getComponent: () => security().PageAccountPrivacyAndSecurity },
];

export const stacks: Record<TabName, StackRoute[]> = {
  TabLocations: [firstScreens.TabLocations, ...STACKS_LOCATIONS],
  TabChats: [firstScreens.TabChats, ...STACKS_CHATS],
  TabAccount: [firstScreens.TabAccount, ...STACKS_ACCOUNT],
};

export const modals: Record<ModalName, () => Screen> = {
  ModalAccountEmailEdit: () => emailChange().ModalAccountEmailEdit,
  ModalAccountPrivacy: () => privacy().ModalAccountPrivacy,
  ModalAccountEdit: () => profile().ModalAccountEdit,
  ModalApplicationWelcome: () => welcome().ModalApplicationWelcome,
  ModalAuthPopup: () => signIn().ModalAuthPopup,
  ModalMembershipCompanyRequestCreate: () => invitations().ModalMembershipCompanyRequestCreate,
  ModalMembershipCompanyRequestDetails: () => invitations().ModalMembershipCompanyRequestDetails,
  ModalMultiselectNative: () => multiselect().ModalMultiselectNative,
  ModalOrganizationBenefitApplication: () => benefitApplications().ModalOrganizationBenefitApplication,
  ModalOrganizationBenefitApply: () => benefitApplications().ModalOrganizationBenefitApply,
  ModalOrganizationBookingCreate: () => bookingCreate().ModalOrganizationBookingCreate,
  ModalOrganizationBookingEdit: () => bookingEdit().ModalOrganizationBookingEdit,
  ModalOrganizationCreditOptionPurchase: () => creditPurchase().ModalOrganizationCreditOptionPurchase,
  ModalOrganizationEventJoin: () => eventJoin().ModalOrganizationEventJoin,
  ModalOrganizationEventTicket: () => eventTicket().ModalOrganizationEventTicket,
  ModalOrganizationFeedActivityCreate: () => postEditor().ModalOrganizationFeedActivityCreate,
  ModalOrganizationFeedActivityEdit: () => postEditor().ModalOrganizationFeedActivityEdit,
  ModalOrganizationFeedActivityLikes: () => postLikes().ModalOrganizationFeedActivityLikes,
  ModalOrganizationGuidesSearch: () => guidesSearch().ModalOrganizationGuidesSearch,
  ModalOrganizationInformationPolicyDetails: () => refundPolicy().ModalOrganizationInformationPolicyDetails,
  ModalOrganizationInvoiceItemDetails: () => invoiceItem().ModalOrganizationInvoiceItemDetails,
  ModalOrganizationMembershipRequestUpdate: () => joinRequests().ModalOrganizationMembershipRequestUpdate,
  ModalOrganizationPlanSelect: () => planSelect().ModalOrganizationPlanSelect,
  ModalOrganizationResourceDetails: () => resourceDetails().ModalOrganizationResourceDetails,
  ModalOrganizationSchedule: () => schedule().ModalOrganizationSchedule,
  ModalOrganizationShopOrderDetails: () => orderDetails().ModalOrganizationShopOrderDetails,
  ModalOrganizationShopOrderNew: () => orderCreate().ModalOrganizationShopOrderNew,
  ModalOrganizationSupportTicketCreate: () => ticketCreate().ModalOrganizationSupportTicketCreate,
  ModalOrganizationTransaction: () => transaction().ModalOrganizationTransaction,
  ModalOrganizationUserRequestToJoin: () => joinRequests().ModalOrganizationUserRequestToJoin,
  ModalOrganizationVisit: () => visitModal().ModalOrganizationVisit,
  ModalOrganizationVisitCreate: () => visitCreate().ModalOrganizationVisitCreate,
  ModalOrganizationVisitEdit: () => visitEdit().ModalOrganizationVisitEdit,
  ModalPaymentMethodCompanyCreditsEdit: () => paymentPermissions().ModalPaymentMethodCompanyCreditsEdit,
  ModalPaymentMethodCompanyDayPassesEdit: () => paymentPermissions().ModalPaymentMethodCompanyDayPassesEdit,
  ModalPaymentMethodCompanyInvoiceEdit: () => paymentPermissions().ModalPaymentMethodCompanyInvoiceEdit,
  ModalPaymentMethodEdit: () => paymentPermissions().ModalPaymentMethodEdit,
  ModalSearchAndroid: () => searchModal().ModalSearchAndroid,
  ModalSubscriptionDetails: () => subscriptionDetails().ModalSubscriptionDetails,
  ModalSubscriptionPurchase: () => subscriptionPurchase().ModalSubscriptionPurchase,
};
