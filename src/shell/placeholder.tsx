import { HeaderForPages } from '#/components/headers';
import { PageBodyNoData } from '#/components/page-bodies';

import type { Screen } from './screen';

declare module '#/components/navigation' {
  /** The modals that have no code yet. Who writes one takes its line along. */
  interface ModalParams {}
}

type ToCome = object | undefined;

const screens = new Map<string, Screen>();

/** Stands where a screen will be: every path and button already leads somewhere. */
export function placeholder(name: string): Screen {
  const known = screens.get(name);
  if (known) return known;
  const Placeholder = () => (
    <>
      <HeaderForPages titleText="" />
      <PageBodyNoData title={name} />
    </>
  );
  screens.set(name, Placeholder);
  return Placeholder;
}
