export { MiddlewareLoginRequired, withMiddlewareLoginRequired } from './login-required';
export { SectionGroupPhoneNumber } from './phone-number';
