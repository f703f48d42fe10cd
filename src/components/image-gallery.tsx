import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { isRightToLeft } from '#/device/direction';
import type { MediaItem } from '#/rules/records/media';

import { ImageLoaderNative } from './images';
import { SafeAreaView } from './layout';
import { isVideoMime, resizeImage } from './media';
import { VideoNative } from './video';
import { ZoomArea, type Overdrag } from './zoom-area';

type Size = { width: number; height: number };

export function ImageViewer({
  data,
  initialIndex,
  onClose,
}: {
  data: MediaItem[];
  initialIndex: number;
  onClose: () => void;
}) {
  const window = useWindowDimensions();
  const [pageSize, setPageSize] = useState<Size>(window);
  const [index, setIndex] = useState(initialIndex);
  const position = useSharedValue(initialIndex);
  const closing = useSharedValue(0);

  const backgroundStyle = useAnimatedStyle(() => ({
    opacity: 1 - Math.min(1, Math.abs(closing.get()) / pageSize.height),
  }));

  return (
    <GestureHandlerRootView
      style={styles.window}
      onLayout={({ nativeEvent: { layout } }) => setPageSize({ width: layout.width, height: layout.height })}
    >
      <Animated.View style={[StyleSheet.absoluteFill, styles.background, backgroundStyle]} />
      {data.map((item, itemIndex) => {
        if (Math.abs(itemIndex - index) > 1) return null;
        return (
          <Page
            key={itemIndex}
            closing={closing}
            index={itemIndex}
            isOnScreen={itemIndex === index}
            item={item}
            lastIndex={data.length - 1}
            onClose={onClose}
            onPageChange={setIndex}
            pageSize={pageSize}
            position={position}
          />
        );
      })}
    </GestureHandlerRootView>
  );
}

export function ImageWithDimensions({
  item,
  setImageDimensions,
}: {
  item: MediaItem;
  setImageDimensions: (size: Size) => void;
}) {
  const [size, setSize] = useState<Size>();
  return (
    <View style={styles.center}>
      <ImageLoaderNative
        // Without a size, phones load no more pixels than the page has: zooming in would show nothing finer.
        url={{ uri: item.url, width: PIXELS_MAX, height: PIXELS_MAX }}
        placeholder={null}
        resizeMode="contain"
        styleWidth="100%"
        style={[styles.picture, size ? { maxWidth: size.width, maxHeight: size.height } : styles.hidden]}
        onLoad={(loaded) => {
          setSize(loaded);
          setImageDimensions(loaded);
        }}
      />
    </View>
  );
}

type PageProps = {
  closing: SharedValue<number>;
  index: number;
  isOnScreen: boolean;
  item: MediaItem;
  lastIndex: number;
  onClose: () => void;
  onPageChange: (index: number) => void;
  pageSize: Size;
  /** The index of the page on screen, with a fraction while swiping. */
  position: SharedValue<number>;
};

function Page({
  closing,
  index,
  isOnScreen,
  item,
  lastIndex,
  onClose,
  onPageChange,
  pageSize,
  position,
}: PageProps) {
  const [naturalSize, setNaturalSize] = useState<Size>();
  const direction = isRightToLeft() ? -1 : 1;
  const swipe = useSharedValue<'unknown' | 'sideways' | 'close'>('unknown');

  const followSwipe = ({ x, y, isZoomed }: Overdrag) => {
    'worklet';
    // Distances count from activation, so the first ones tell no direction.
    if (swipe.get() === 'unknown' && Math.abs(x) + Math.abs(y) > 2) {
      swipe.set(isZoomed || Math.abs(x) >= Math.abs(y) ? 'sideways' : 'close');
    }
    if (swipe.get() === 'close') {
      closing.set(y);
      return;
    }
    const pages = (-x / pageSize.width) * direction;
    const isBeyondEnd = index + pages < 0 || index + pages > lastIndex;
    position.set(index + (isBeyondEnd ? pages / 3 : pages));
  };

  const endSwipe = (velocity: { x: number; y: number }) => {
    'worklet';
    const isClosing = swipe.get() === 'close';
    swipe.set('unknown');
    if (isClosing) {
      const isFar = Math.abs(closing.get()) > pageSize.height / 6 || Math.abs(velocity.y) > 900;
      if (!isFar) {
        closing.set(withTiming(0));
        return;
      }
      const end = Math.sign(closing.get()) * pageSize.height;
      closing.set(
        withTiming(end, { duration: 180 }, () => {
          'worklet';
          scheduleOnRN(onClose);
        }),
      );
      return;
    }
    const moved = position.get() - index;
    const speed = moved === 0 ? 0 : (-velocity.x / pageSize.width) * direction;
    const step = Math.abs(moved + speed / 5) > 0.5 ? Math.sign(moved + speed / 5) : 0;
    const target = Math.min(lastIndex, Math.max(0, index + step));
    position.set(withTiming(target, { duration: 220 }));
    if (target !== index) scheduleOnRN(onPageChange, target);
  };

  // Pages move separately: in one moving strip, Android gives the video's controls no touches.
  const placeStyle = useAnimatedStyle(() => ({
    transform: [
      { translateX: (index - position.get()) * pageSize.width * direction },
      { translateY: closing.get() },
    ],
  }));

  return (
    <ZoomArea
      aria-hidden={!isOnScreen}
      contentSize={naturalSize && fit(naturalSize, pageSize)}
      hasControls={isVideoMime(item.mime)}
      isInView={isOnScreen}
      onOverdrag={followSwipe}
      onOverdragEnd={endSwipe}
      size={pageSize}
      style={[StyleSheet.absoluteFill, placeStyle]}
    >
      {!isVideoMime(item.mime) ? (
        <ImageWithDimensions item={item} setImageDimensions={setNaturalSize} />
      ) : (
        isOnScreen && (
          // Or the phone's own buttons would cover the video's, such as "full screen".
          <SafeAreaView edges={['right', 'bottom', 'left']}>
            <VideoNative
              loop
              nativeControls
              playing
              contentFit="contain"
              source={item.url}
              style={styles.page}
              onReadyForDisplay={setNaturalSize}
            />
          </SafeAreaView>
        )
      )}
    </ZoomArea>
  );
}

function fit(size: Size, page: Size): Size {
  const fitted = resizeImage(size, page);
  return fitted.width > size.width ? size : fitted;
}

const PIXELS_MAX = 3000;

const styles = StyleSheet.create({
  window: { flex: 1, overflow: 'hidden' },
  background: { backgroundColor: '#000000' },
  page: { flex: 1 },
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  picture: { height: '100%' },
  hidden: { opacity: 0 },
});
