import { useReFocusEffect } from '#/components/navigation';

/** For the return from a purchase, which the platform needs a moment to count. */
export function useLateRefetch(refetch: () => Promise<unknown>, { isOn = true }: { isOn?: boolean } = {}) {
  useReFocusEffect(() => {
    if (!isOn) return;
    const timer = setTimeout(() => void refetch(), 2000);
    return () => clearTimeout(timer);
  });
}
