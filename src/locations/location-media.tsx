import { useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';

import { ProgressiveImage } from '#/components/images';
import { getMediaMobileMaxWidth, useSafeAreaWidth } from '#/components/layout';
import { isVideoMime } from '#/components/media';
import { findPageAtRest, getPagePositions } from '#/components/pager';
import { Pressable } from '#/components/pressable';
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
  const [isPlaying, setIsPlaying] = useState(true);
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
      setIsPlaying(false);
      onPress({ selectedIndex: index });
    };
    return (
      <Pressable role="button" aria-label={label} onPress={open} style={size}>
        <VideoNative
          loop
          muted
          contentFit="cover"
          nativeControls={false}
          playing={isPlaying && index === currentPage}
          source={item.url}
          style={size}
        />
      </Pressable>
    );
  };
  return (
    <FlatList
      // Turning the phone changes the pages' width: the list begins anew at its page.
      key={width}
      initialScrollIndex={currentPage}
      horizontal
      pagingEnabled
      data={media}
      extraData={isPlaying && currentPage}
      getItemLayout={(_, index) => ({ length: width, offset: width * index, index })}
      keyExtractor={({ id, url }) => id ?? url}
      renderItem={renderItem}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => {
        const page = findPageAtRest(positions, nativeEvent.contentOffset.x);
        setIsPlaying(page !== -1);
        if (page !== -1) setCurrentPage(page);
      }}
      style={[styles.strip, size]}
    />
  );
}

const styles = StyleSheet.create({ strip: { flexGrow: 0 } });
