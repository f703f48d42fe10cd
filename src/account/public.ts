/** Changes the member's record, also in the cached account. */
export { useAccountChanges } from './queries';
