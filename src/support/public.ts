export { usePostTicket } from './queries';
