/** The page of a person: `<PersonPage user={user}><PersonDetails user={user} /></PersonPage>`. */
export { PersonDetails, PersonPage } from './person';
