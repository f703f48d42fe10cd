export { useMemberAction, withMiddlewareLoginRequired } from './login-required';
export { SectionGroupPhoneNumber } from './phone-number';
export { ProfileNames } from './profile-names';
export { getOrdersPath } from './records';
export { getBookingStatus } from './status';
export { Button3LinesWithStatusColor, ButtonEventUser } from './status-rows';
