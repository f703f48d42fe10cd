import { useState } from 'react';

import { useDebounce } from '#/components/debounce';
import { useIntl } from '#/components/intl';
import { useIsMounted } from '#/components/is-mounted';
import { useTask } from '#/components/task';
import { alertError } from '#/device/alerts';
import { randomUUID } from '#/device/random-uuid';
import { getAlertErrorOptions } from '#/rules/exceptions';
import { isStringTrimmedEmpty } from '#/rules/names';
import type { FeedPost } from '#/rules/records/feed';
import { useIsPicking } from '#/shell/media-picker';
import { useUpload, type PickedImage } from '#/shell/uploads';

import {
  addPreview,
  dismissPreview,
  updatePreviews,
  getOgActive,
  isOgScraping,
  createPreviews,
} from './link-previews';
import { useFeedRequests, type PostContent } from './queries';

export type FeedMediaItem = {
  id: string;
  key?: string;
  mime?: string;
  /** Local path of a picked file, which is uploading until `key` is set. */
  previewPath?: string;
  url?: string;
};

export function usePostDraft({
  post,
  send,
}: {
  post?: FeedPost;
  send: (content: PostContent) => Promise<void>;
}) {
  const [text, setText] = useState(post?.text ?? '');
  const { media, addMedia, removeMedia } = useMedia(post?.media);
  const isPicking = useIsPicking();
  const isUploading = isPicking || media.some(({ key, previewPath }) => previewPath && !key);
  const { og, isScraping, closePreview, findLinks } = useLinkPreviews(post?.og, text);
  const { isRunning, run } = useTask('The post was not saved:');
  const isEmpty = isStringTrimmedEmpty(text) && media.length === 0;
  return {
    text,
    media,
    preview: media.length === 0 ? og : undefined,
    isSending: isRunning,
    isDisabled: isRunning || isEmpty || isScraping || isUploading,
    write(next: string) {
      setText(next);
      if (next !== post?.text) void findLinks();
    },
    addMedia,
    removeMedia,
    closePreview,
    submit: () => void run(() => send({ og, media, text })),
  };
}

function useMedia(initial: Omit<FeedMediaItem, 'id'>[] | null | undefined) {
  const intl = useIntl();
  const upload = useUpload({ path: '/feed/v1.0/images/upload_url', record: 'image' });
  const [media, setMedia] = useState<FeedMediaItem[]>(() =>
    (initial ?? []).map((medium) => ({ ...medium, id: randomUUID() })),
  );
  const isOpen = useIsMounted();

  const removeMedia = (id: string) => setMedia((before) => before.filter((item) => item.id !== id));
  return {
    media,
    removeMedia,
    async addMedia(picked: PickedImage) {
      const id = randomUUID();
      setMedia((before) => [...before, { id, mime: picked.file.type, previewPath: picked.path }]);
      try {
        const key = await upload(picked);
        setMedia((before) => before.map((item) => (item.id === id ? { ...item, key } : item)));
      } catch (error) {
        console.warn('A picture was not uploaded:', error);
        removeMedia(id);
        if (isOpen.current) alertError(getAlertErrorOptions(error, intl));
      }
    },
  };
}

function useLinkPreviews(og: FeedPost['og'], text: string) {
  const { fetchPreview } = useFeedRequests();
  const [previews, setPreviews] = useState(() => createPreviews(og));
  const active = getOgActive(previews);

  const load = async (url: string) => {
    const data = await fetchPreview(url).catch((error: unknown) => {
      console.warn('A link has no preview:', error);
      return undefined;
    });
    setPreviews((before) => addPreview(before, url, data));
  };
  return {
    og: active?.data,
    isScraping: isOgScraping(previews),
    closePreview() {
      if (active) setPreviews((before) => dismissPreview(before, active.key));
    },
    findLinks: useDebounce(() => {
      const { newUrls } = updatePreviews(previews, text);
      // A preview that has just arrived is not in `previews` yet.
      setPreviews((before) => updatePreviews(before, text).previews);
      newUrls.forEach((url) => void load(url));
    }, 500),
  };
}
