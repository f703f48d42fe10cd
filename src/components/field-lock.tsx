import { createContext, useContext, useEffect, useState, type ReactNode } from 'react';

const FieldLockContext = createContext({ isLocked: false, setIsLocked: (_isLocked: boolean) => {} });

/** Around a screen, so that its header, its main button and what is filled in know of each other. */
export function FieldLock({ children }: { children: ReactNode }) {
  const [isLocked, setIsLocked] = useState(false);
  return <FieldLockContext value={{ isLocked, setIsLocked }}>{children}</FieldLockContext>;
}

/** What stays as it is for longer than the button works. */
export function LockedFields({ children, isLocked }: { children: ReactNode; isLocked: boolean }) {
  const lock = useContext(FieldLockContext);
  return (
    <FieldLockContext value={{ ...lock, isLocked: lock.isLocked || isLocked }}>{children}</FieldLockContext>
  );
}

/** What a button began is under way: what would be typed now, or chosen, would be lost. */
export function useLockFields(isUnderWay = false) {
  const { setIsLocked } = useContext(FieldLockContext);
  useEffect(() => {
    if (!isUnderWay) return undefined;
    setIsLocked(true);
    return () => setIsLocked(false);
  }, [isUnderWay, setIsLocked]);
}

/** For whatever is typed into or pressed. */
export function useAreFieldsLocked(): boolean {
  return useContext(FieldLockContext).isLocked;
}
