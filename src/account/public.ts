/** Changes of the member's own record; the cached account follows. */
export { useAccountChanges } from './queries';
