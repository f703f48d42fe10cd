import { useRef, useState } from 'react';

import { useDebounce } from '#/components/debounce';
import { playSelectionHaptic } from '#/device/haptics';

import { useRequireSignIn } from './require-sign-in';

type Likeable = { liked?: boolean; likes?: number };

export function useLike<Item extends Likeable>({
  item,
  change,
  send,
  onSent,
}: {
  item: Item;
  change: (edit: (item: Item) => Item) => void;
  /** Must queue overlapping requests. */
  send: (isLiked: boolean) => Promise<unknown>;
  onSent?: (isLiked: boolean) => void;
}) {
  const requireSignIn = useRequireSignIn();
  // What the member chose, until it is confirmed: a refetch meanwhile may bring the old state.
  const [wanted, setWanted] = useState<boolean>();
  const isLiked = wanted ?? Boolean(item.liked);
  const confirmed = useRef(isLiked);
  const lastTap = useRef(0);

  const sendLast = useDebounce(async (isLikedNow: boolean, tap: number) => {
    try {
      await send(isLikedNow);
      confirmed.current = isLikedNow;
      onSent?.(isLikedNow);
    } catch (error) {
      console.warn('The like was not sent:', error);
    }
    if (tap !== lastTap.current) return;
    change((latest) => withLike(latest, confirmed.current));
    setWanted(undefined);
  }, 500);

  return {
    ...withLike(item, isLiked),
    toggleLike() {
      if (!requireSignIn()) return;
      playSelectionHaptic();
      if (wanted === undefined) confirmed.current = isLiked;
      setWanted(!isLiked);
      change((latest) => withLike(latest, !isLiked));
      void sendLast(!isLiked, ++lastTap.current);
    },
  };
}

function withLike<Item extends Likeable>(item: Item, liked: boolean): Item {
  if (Boolean(item.liked) === liked) return item;
  return { ...item, liked, likes: Math.max(0, (item.likes ?? 0) + (liked ? 1 : -1)) };
}
