export { PersonDetails, PersonPage } from './person';
