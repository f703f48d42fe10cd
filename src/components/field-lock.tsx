import { createContext, useContext, useEffect, useState, type ReactNode } from 'react';

const FieldLockContext = createContext({ isLocked: false, setIsLocked: (_isLocked: boolean) => {} });

export function FieldLock({ children }: { children: ReactNode }) {
  const [isLocked, setIsLocked] = useState(false);
  return <FieldLockContext value={{ isLocked, setIsLocked }}>{children}</FieldLockContext>;
}

/** Locks fields and buttons while a request runs: edits made then would be lost. */
export function useLockFields(isRunning = false) {
  const { setIsLocked } = useContext(FieldLockContext);
  useEffect(() => {
    if (!isRunning) return undefined;
    setIsLocked(true);
    return () => setIsLocked(false);
  }, [isRunning, setIsLocked]);
}

export function useIsLocked(): boolean {
  return useContext(FieldLockContext).isLocked;
}
