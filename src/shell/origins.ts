import type { EventArg, NavigationProp, ParamListBase } from '@react-navigation/native';

import { fillPath } from '#/rules/paths';

type Page = { name: string; params?: object };

/** For pages opened from another tab: that tab, by the page's path. */
const origins = new Map<string, string>();

/** Identifies a page by its path, without the query. */
export function getPageId({ name, params = {} }: Page): string {
  return fillPath(name, params as Record<string, string>);
}

export function rememberOrigin(page: Page, tab: string) {
  origins.set(getPageId(page), tab);
}

/** Once the member changes tabs, "Back" stays in the tab. */
export const forgetOrigins = () => origins.clear();

/** Listeners for a tab's screens: a page opened from another tab returns there on "Back". */
export function getOriginListeners({
  navigation,
  route,
}: {
  navigation: NavigationProp<ParamListBase>;
  route: Page;
}) {
  return {
    beforeRemove({ data: { action } }: EventArg<'beforeRemove', true, { action: { type: string } }>) {
      const id = getPageId(route);
      const origin = origins.get(id);
      origins.delete(id);
      // Pressing the tab also removes the page, but stays in the tab.
      const isBack = action.type === 'GO_BACK' || action.type === 'POP';
      if (origin && isBack && navigation.isFocused()) navigation.getParent()?.navigate(origin);
    },
  };
}
