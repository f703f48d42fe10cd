import type { EventArg, NavigationProp, ParamListBase } from '@react-navigation/native';

import { fillPath } from '#/rules/paths';

type Page = { name: string; params?: object };

/** The tab that "Back" returns to, by path, for pages opened from another tab. */
const origins = new Map<string, string>();

export function getPageId({ name, params = {} }: Page): string {
  return fillPath(name, params as Record<string, string>);
}

export function rememberOrigin(page: Page, tab: string) {
  origins.set(getPageId(page), tab);
}

export const forgetOrigins = () => origins.clear();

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
