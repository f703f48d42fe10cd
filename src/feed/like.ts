import { useRef, useState } from 'react';

import { useDebounce } from '#/components/debounce';
import { playSelectionHaptic } from '#/device/haptics';

import { useFeedRequests } from './queries';
import { useAskVisitor } from './visitors';

type Likeable = { liked?: boolean; likes?: number };

/**
 * The heart of a post or comment. It answers at once; the platform hears of it when the member has stopped tapping,
 * one request after the other, so that the last tap holds.
 */
export function useLike<Item extends Likeable>({
  item,
  likesPath,
  change,
  onSent,
}: {
  item: Item;
  likesPath: string;
  /** Changes the cached record. */
  change: (edit: (item: Item) => Item) => void;
  onSent?: (isLiked: boolean) => void;
}) {
  const isMember = useAskVisitor();
  const { sendLike } = useFeedRequests();
  // What the member sees from the first tap on: an answer that comes later may still not know of it.
  const [wanted, setWanted] = useState<boolean>();
  const isLiked = wanted ?? Boolean(item.liked);
  const confirmed = useRef(isLiked);
  const lastTap = useRef(0);
  const lastRequest = useRef<Promise<unknown>>(Promise.resolve());

  const send = useDebounce(async (isLikedNow: boolean, tap: number) => {
    const request = lastRequest.current.then(() => sendLike(likesPath, isLikedNow));
    lastRequest.current = request.catch(() => undefined);
    try {
      await request;
      confirmed.current = isLikedNow;
      onSent?.(isLikedNow);
    } catch (error) {
      console.warn('The like was not sent:', error);
    }
    if (tap !== lastTap.current) return;
    change((latest) => withLike(latest, confirmed.current));
    setWanted(confirmed.current);
  }, 500);

  return {
    ...withLike(item, isLiked),
    toggleLike() {
      if (!isMember()) return;
      playSelectionHaptic();
      if (wanted === undefined) confirmed.current = isLiked;
      setWanted(!isLiked);
      change((latest) => withLike(latest, !isLiked));
      void send(!isLiked, ++lastTap.current);
    },
  };
}

function withLike<Item extends Likeable>(item: Item, liked: boolean): Item {
  if (Boolean(item.liked) === liked) return item;
  return { ...item, liked, likes: Math.max(0, (item.likes ?? 0) + (liked ? 1 : -1)) };
}
