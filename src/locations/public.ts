export { useGuides } from './guides';
