import { useReFocusEffect } from '#/components/navigation';

/** Refetches on return, after a moment in which the platform counts a purchase. */
export function useLateRefetch(refetch: () => Promise<unknown>, { isOn = true }: { isOn?: boolean } = {}) {
  useReFocusEffect(() => {
    if (!isOn) return;
    const timer = setTimeout(() => void refetch(), 2000);
    return () => clearTimeout(timer);
  });
}
