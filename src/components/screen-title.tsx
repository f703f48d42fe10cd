import { createContext, useContext, useRef, type ReactNode, type RefObject } from 'react';

const TitleContext = createContext<RefObject<string>>({ current: '' });

/** Around a screen: what its header says also names it to a member who has left it meanwhile. */
export function ScreenTitle({ children }: { children: ReactNode }) {
  const titleRef = useRef('');
  return <TitleContext value={titleRef}>{children}</TitleContext>;
}

export function useScreenTitleRef() {
  return useContext(TitleContext);
}
