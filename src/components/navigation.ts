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

/** Each modal's file adds its parameters by `declare module`: `undefined` if it has none. */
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

/** A screen opened by a path has only strings in `params`. */
export function useRoute<Params extends object | undefined = object>(): {
  key: string;
  name: string;
  params: NonNullable<Params>;
} {
  const { key, name, params } = useNavigatorRoute();
  return { key, name, params: (params ?? {}) as NonNullable<Params> };
}

export function useLinkTo(): (path: string) => void {
  const linkTo = useNavigatorLinkTo();
  return (path) => {
    try {
      linkTo(path);
    } catch (error) {
      const [place] = path.split('?');
      // Not the query: it may hold a sign-in token.
      console.warn('No screen for the path:', place, error instanceof Error ? error.name : error);
    }
  };
}

export function useReFocusEffect(callback: EffectCallback) {
  const isFirstFocus = useRef(true);
  // A ref: as a dependency, each new callback would run at once, and could refetch without end.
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
