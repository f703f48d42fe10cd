/** A catalogue of what a location offers, which the benefits share: its pages, and what a page of one offer holds. */
export { CatalogueCategory, CatalogueHome, type Catalogue } from './catalogue';
export { OfferBody, OfferPage } from './offer-page';
