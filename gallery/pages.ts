import type { ComponentType } from 'react';

/** The gallery's pages; each file shows some components of the kit. */
export const pages: Record<string, () => Promise<{ default: ComponentType }>> = {
  buttons: () => import('./buttons'),
  'page-bodies': () => import('./page-bodies'),
  theme: () => import('./theme'),
  layout: () => import('./layout'),
  'month-grid': () => import('./month-grid'),
  cards: () => import('./cards'),
  lists: () => import('./lists'),
  'list-buttons': () => import('./list-buttons'),
  media: () => import('./media'),
  texts: () => import('./texts'),
  headers: () => import('./headers'),
  fields: () => import('./fields'),
  'list-items': () => import('./list-items'),
  tabs: () => import('./tabs'),
  'modal-bodies': () => import('./modal-bodies'),
  'contact-actions': () => import('./contact-actions'),
  alerts: () => import('./alerts'),
  'rich-text': () => import('./rich-text'),
  markdown: () => import('./markdown'),
  comments: () => import('./comments'),
  device: () => import('./device'),
};
