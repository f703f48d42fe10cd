export { useAccountChanges } from './queries';
