import { useReFocusEffect } from '#/components/navigation';

/** Refetches two seconds after a return to the screen: the platform needs a moment to count a purchase. */
export function useLateRefetch(refetch: () => Promise<unknown>, { isOn = true }: { isOn?: boolean } = {}) {
  useReFocusEffect(() => {
    if (!isOn) return;
    const timer = setTimeout(() => void refetch(), 2000);
    return () => clearTimeout(timer);
  });
}
