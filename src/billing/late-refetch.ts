import { useReFocusEffect } from '#/components/navigation';

/** Back from a purchase, the platform needs a moment to count what was bought. */
export function useLateRefetch(refetch: () => Promise<unknown>, { isOn = true }: { isOn?: boolean } = {}) {
  useReFocusEffect(() => {
    if (!isOn) return;
    const timer = setTimeout(() => void refetch(), 2000);
    return () => clearTimeout(timer);
  });
}
