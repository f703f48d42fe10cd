export { useGuides } from './queries';
