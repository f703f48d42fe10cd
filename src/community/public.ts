/** The page of a person, for whoever shows one: `<PersonPage user={user}><PersonDetails user={user} /></PersonPage>`. */
export { PersonDetails, PersonPage } from './person';
