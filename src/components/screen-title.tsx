import { createContext, useContext, useRef, type ReactNode, type RefObject } from 'react';

const TitleContext = createContext<RefObject<string>>({ current: '' });

/** Wraps a screen. Keeps its title for alerts after it is closed. */
export function ScreenTitleProvider({ children }: { children: ReactNode }) {
  const titleRef = useRef('');
  return <TitleContext value={titleRef}>{children}</TitleContext>;
}

export function useScreenTitleRef() {
  return useContext(TitleContext);
}
