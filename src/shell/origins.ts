import type { EventArg, NavigationProp, ParamListBase } from '@react-navigation/native';

import { fillPath } from '#/rules/paths';

type Page = { name: string; params?: object };

/** The tabs that pages of other tabs were opened from, by the page's path. */
const origins = new Map<string, string>();

/** Tells pages of one kind apart: by the path, without its query. */
export function getPageId({ name, params = {} }: Page): string {
  return fillPath(name, params as Record<string, string>);
}

export function rememberOrigin(page: Page, tab: string) {
  origins.set(getPageId(page), tab);
}

/** What each screen of a tab listens to: one that was opened from another tab leads back there when it goes. */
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
      // A press on its own tab takes the page away as well, and leads to that tab's first screen.
      const isBack = action.type === 'GO_BACK' || action.type === 'POP';
      if (origin && isBack && navigation.isFocused()) navigation.getParent()?.navigate(origin);
    },
  };
}
