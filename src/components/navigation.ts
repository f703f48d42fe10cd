import {
  useFocusEffect,
  useIsFocused,
  useLinkTo as useNavigatorLinkTo,
  useNavigation as useNavigatorNavigation,
  useRoute as useNavigatorRoute,
  type NavigationProp,
  type ParamListBase,
} from '@react-navigation/native';
import { useCallback, useEffect, useRef, type EffectCallback } from 'react';

export { useFocusEffect, useIsFocused };

/**
 * The parameters of each modal, `undefined` if it has none. Each modal's file adds its own line:
 *
 *     declare module '#/components/navigation' {
 *       interface ModalParams { ModalAccountEdit: undefined }
 *     }
 */
export interface ModalParams {}

export type ModalName = keyof ModalParams;

type ModalArguments<Name extends ModalName> = undefined extends ModalParams[Name]
  ? [params?: ModalParams[Name], options?: { merge: boolean }]
  : [params: ModalParams[Name], options?: { merge: boolean }];

export type Navigation = Pick<
  NavigationProp<ParamListBase>,
  'addListener' | 'dispatch' | 'getParent' | 'getState' | 'goBack' | 'isFocused' | 'setOptions' | 'setParams'
> & {
  /** Opens a modal. Screens of the tabs are opened by their path, see `useLinkTo`. */
  navigate<Name extends ModalName>(name: Name, ...params: ModalArguments<Name>): void;
  pop(count?: number): void;
  popToTop(): void;
};

export function useNavigation(): Navigation {
  return useNavigatorNavigation<Navigation>();
}

/** `params` are strings for a screen opened by a path, and as in `ModalParams` for a modal. */
export function useRoute<Params extends object | undefined = object>(): {
  key: string;
  name: string;
  params: NonNullable<Params>;
} {
  const { key, name, params } = useNavigatorRoute();
  return { key, name, params: (params ?? {}) as NonNullable<Params> };
}

/** Opens a path ("/suite/organizations/42/desks?date=2025-03-01") in its tab, or above a modal. */
export function useLinkTo(): (path: string) => void {
  const linkTo = useNavigatorLinkTo();
  return (path) => {
    try {
      linkTo(path);
    } catch (error) {
      // The navigator throws for an unknown path; such a link does nothing.
      const [place] = path.split('?');
      // Not the query: it may hold a sign-in token.
      console.warn('No screen for the path:', place, error instanceof Error ? error.name : error);
    }
  };
}

/** Like `useFocusEffect`, but not for the first focus: for screens that refetch when the member returns. */
export function useReFocusEffect(callback: EffectCallback) {
  const isFirstFocus = useRef(true);
  // A ref, so that a new callback at each render doesn't count as a return.
  const onReturn = useRef(callback);
  useEffect(() => {
    onReturn.current = callback;
  });
  useFocusEffect(
    useCallback(() => {
      if (!isFirstFocus.current) return onReturn.current();
      isFirstFocus.current = false;
      return undefined;
    }, []),
  );
}
