import { useLayoutEffect, useRef, useState } from 'react';
import { FlatList, Pressable, StyleSheet } from 'react-native';

import { afterTwoFrames } from '#/components/frames';
import { ProgressiveImage } from '#/components/images';
import { getMediaMobileMaxWidth, useSafeAreaWidth } from '#/components/layout';
import { isVideoMime } from '#/components/media';
import { findPageAtRest, getPagePositions } from '#/components/pager';
import { VideoNative } from '#/components/video';
import type { MediaItem } from '#/rules/records/media';

export function OrganizationMedia({
  label,
  media,
  onPress,
}: {
  label: string;
  media: (MediaItem & { id?: string })[];
  onPress: (item: { selectedIndex: number }) => void;
}) {
  const width = Math.min(useSafeAreaWidth(), getMediaMobileMaxWidth());
  const [currentPage, setCurrentPage] = useState(0);
  const listRef = useRef<FlatList<(typeof media)[number]>>(null);
  const lastPage = useRef(0);

  // Turning the phone changes the pages' width.
  useLayoutEffect(() => {
    const offset = lastPage.current * width;
    afterTwoFrames(() => listRef.current?.scrollToOffset({ offset, animated: false }));
  }, [width]);

  const size = { width, height: width / 2 };
  if (media.length === 0) return <ProgressiveImage style={size} />;

  const positions = getPagePositions(media.length, width);
  const renderItem = ({ item, index }: { item: MediaItem; index: number }) => {
    if (!isVideoMime(item.mime)) {
      return (
        <ProgressiveImage
          alt={label}
          url={item.url}
          style={size}
          onPress={() => onPress({ selectedIndex: index })}
        />
      );
    }
    const open = () => {
      setCurrentPage(-1);
      onPress({ selectedIndex: index });
    };
    return (
      <Pressable role="button" aria-label={label} onPress={open} style={size}>
        <VideoNative
          loop
          muted
          contentFit="cover"
          nativeControls={false}
          playing={index === currentPage}
          source={item.url}
          style={size}
        />
      </Pressable>
    );
  };
  return (
    <FlatList
      ref={listRef}
      horizontal
      pagingEnabled
      data={media}
      extraData={currentPage}
      getItemLayout={(_, index) => ({ length: width, offset: width * index, index })}
      keyExtractor={({ id, url }) => id ?? url}
      renderItem={renderItem}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => {
        const page = findPageAtRest(positions, nativeEvent.contentOffset.x);
        setCurrentPage(page);
        if (page !== -1) lastPage.current = page;
      }}
      style={[styles.strip, size]}
    />
  );
}

const styles = StyleSheet.create({ strip: { flexGrow: 0 } });
