import { Share } from 'react-native';

import { logGAShareEvent, trackMixpanelEvent, type EventProperties } from './analytics';

export function share({ text, url }: { text?: string | null; url?: string | null }) {
  Share.share({ message: [text, url].filter(Boolean).join(' ') }).catch((error: unknown) =>
    console.warn('Not shared:', error),
  );
}

export function shareLink({
  event = 'Share',
  properties,
  url,
}: {
  event?: 'Share' | 'Share App';
  properties?: EventProperties;
  url: string;
}) {
  trackMixpanelEvent(event, properties);
  void logGAShareEvent({ content_type: 'url', item_id: '', method: '' });
  share({ url });
}
