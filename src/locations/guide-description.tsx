import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { withImageViewer, type ImageViewerInputs } from '#/components/image-viewer';
import { ProgressiveImage } from '#/components/images';
import { isVideoMime } from '#/components/media';
import { Pressable } from '#/components/pressable';
import { TextMarkdown } from '#/components/rich-text/text-markdown';
import { TextUniversalSubhead, TextWithOverflow } from '#/components/texts';
import { VideoNative } from '#/components/video';
import type { MediaItem } from '#/rules/records/media';

export const GuideDescriptionRich = withImageViewer(function GuideDescriptionRich({
  children,
  media,
  onImageOpenPress,
}: ImageViewerInputs & { children: string; media?: MediaItem[] }) {
  const open = (item: MediaItem) => onImageOpenPress({ media: [item] });
  return (
    <TextWithOverflow selectable>
      <TextMarkdown
        Text={TextUniversalSubhead}
        renderImage={({ alt, src }) => {
          const item = media?.find(({ url }) => url === src);
          if (!item?.width || !item.height) {
            return <GuideImageDynamic key={src} alt={alt} url={src} onPress={open} />;
          }
          const size = [styles.media, getBox({ width: item.width, height: item.height })];
          return isVideoMime(item.mime) ? (
            <Pressable role="button" aria-label={alt} onPress={() => open(item)} style={size}>
              <VideoNative
                loop
                muted
                playing
                contentFit="cover"
                nativeControls={false}
                source={item.url}
                style={styles.fill}
              />
            </Pressable>
          ) : (
            <ProgressiveImage alt={alt} url={src} style={size} onPress={() => open(item)} />
          );
        }}
      >
        {children}
      </TextMarkdown>
    </TextWithOverflow>
  );
});

function GuideImageDynamic({
  alt,
  url,
  onPress,
}: {
  alt: string;
  url: string;
  onPress: (picture: { height: number; url: string; width: number }) => void;
}) {
  const [size, setSize] = useState<{ height: number; width: number }>();
  return (
    <ProgressiveImage
      alt={alt}
      url={url}
      style={[styles.media, size ? getBox(size) : styles.unseen]}
      // Only once: phones round the size to that of the view, and load again when the view follows it.
      onLoad={size ? undefined : setSize}
      onPress={size && (() => onPress({ ...size, url }))}
    />
  );
}

function getBox({ width, height }: { width: number; height: number }) {
  // Without `maxHeight`, Android would size the height by the full width.
  return { aspectRatio: width / height, maxWidth: width, maxHeight: height };
}

const styles = StyleSheet.create({
  fill: { width: '100%', height: '100%' },
  media: { width: '100%', borderRadius: 8, overflow: 'hidden' },
  // Takes no space, but has a size: phones don't load pictures without one. `top` keeps it off the links above.
  unseen: { position: 'absolute', top: 0, aspectRatio: 1, opacity: 0 },
});
