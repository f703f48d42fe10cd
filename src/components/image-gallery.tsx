import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  GestureDetector,
  GestureHandlerRootView,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { isRightToLeft } from '#/device/direction';

import { ImageLoaderNative } from './images';
import { isVideoMime, resizeImage, type MediaItem } from './media';
import { VideoNative } from './video';

type Size = { width: number; height: number };

/** Pictures and videos on pages: swipe sideways for the next, up or down to close; pinch or tap twice to zoom. */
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

/** Hidden until it has loaded; never larger than the picture's own pixels. */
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
        url={item.url}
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

const MAX_SCALE = 6;
const DOUBLE_TAP_SCALE = 2.5;

type PageProps = {
  /** How far the picture is pulled up or down towards closing. */
  closing: SharedValue<number>;
  index: number;
  isOnScreen: boolean;
  item: MediaItem;
  lastIndex: number;
  onClose: () => void;
  onPageChange: (index: number) => void;
  pageSize: Size;
  /** The page on screen; between two pages while swiping. */
  position: SharedValue<number>;
};

function Page({ item, ...place }: PageProps) {
  const { isOnScreen } = place;
  const [naturalSize, setNaturalSize] = useState<Size>();
  const { gesture, placeStyle, zoomStyle } = usePageGestures({ ...place, naturalSize });
  return (
    <GestureDetector gesture={gesture}>
      <Animated.View
        aria-hidden={!isOnScreen}
        collapsable={false}
        style={[StyleSheet.absoluteFill, placeStyle]}
      >
        <Animated.View style={[styles.page, zoomStyle]}>
          {!isVideoMime(item.mime) ? (
            <ImageWithDimensions item={item} setImageDimensions={setNaturalSize} />
          ) : (
            // Only the video on screen exists, so only it plays.
            isOnScreen && (
              <VideoNative
                loop
                nativeControls
                playing
                contentFit="contain"
                source={item.url}
                style={styles.page}
                onReadyForDisplay={setNaturalSize}
              />
            )
          )}
        </Animated.View>
      </Animated.View>
    </GestureDetector>
  );
}

/** A finger moves the pages, or a zoomed picture on its page; two zoom it. */
function usePageGestures({
  closing,
  index,
  isOnScreen,
  lastIndex,
  naturalSize,
  onClose,
  onPageChange,
  pageSize,
  position,
}: Omit<PageProps, 'item'> & { naturalSize?: Size }) {
  // Pages follow the direction of reading.
  const direction = isRightToLeft() ? -1 : 1;
  const scale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const start = useSharedValue({ scale: 1, x: 0, y: 0 });
  const swipe = useSharedValue<'unknown' | 'sideways' | 'close' | 'move'>('unknown');

  useEffect(() => {
    if (isOnScreen) return;
    scale.set(1);
    x.set(0);
    y.set(0);
  }, [isOnScreen, scale, x, y]);

  const shownSize = naturalSize ? fit(naturalSize, pageSize) : pageSize;

  /** Keeps the zoomed picture's edges at the edges of the page. */
  const clamp = (value: number, side: 'width' | 'height', atScale: number) => {
    'worklet';
    const reach = Math.max(0, (shownSize[side] * atScale - pageSize[side]) / 2);
    return Math.min(reach, Math.max(-reach, value));
  };

  const zoomTo = (newScale: number, focalX: number, focalY: number) => {
    'worklet';
    const { scale: oldScale, x: oldX, y: oldY } = start.get();
    const fromCentreX = focalX - pageSize.width / 2;
    const fromCentreY = focalY - pageSize.height / 2;
    return {
      scale: newScale,
      x: clamp(fromCentreX - ((fromCentreX - oldX) * newScale) / oldScale, 'width', newScale),
      y: clamp(fromCentreY - ((fromCentreY - oldY) * newScale) / oldScale, 'height', newScale),
    };
  };

  const rememberStart = () => {
    'worklet';
    start.set({ scale: scale.get(), x: x.get(), y: y.get() });
  };

  const pan = usePanGesture({
    maxPointers: 1,
    minDistance: 8,
    onActivate: () => {
      'worklet';
      rememberStart();
      swipe.set(scale.get() > 1 ? 'move' : 'unknown');
    },
    onUpdate: ({ translationX, translationY }) => {
      'worklet';
      // The distance counts from here, so the first steps tell the direction.
      if (swipe.get() === 'unknown' && Math.abs(translationX) + Math.abs(translationY) > 2) {
        swipe.set(Math.abs(translationX) >= Math.abs(translationY) ? 'sideways' : 'close');
      }
      if (swipe.get() === 'close') {
        closing.set(translationY);
        return;
      }
      const wantedX = start.get().x + translationX;
      x.set(clamp(wantedX, 'width', scale.get()));
      if (swipe.get() === 'move') y.set(clamp(start.get().y + translationY, 'height', scale.get()));
      // What the picture cannot follow moves the pages.
      const pages = (-(wantedX - x.get()) / pageSize.width) * direction;
      const isBeyondEnd = index + pages < 0 || index + pages > lastIndex;
      position.set(index + (isBeyondEnd ? pages / 3 : pages));
    },
    onDeactivate: ({ velocityX, velocityY, translationY }) => {
      'worklet';
      if (swipe.get() === 'close') {
        const isClosing = Math.abs(translationY) > pageSize.height / 6 || Math.abs(velocityY) > 900;
        if (!isClosing) {
          closing.set(withTiming(0));
          return;
        }
        const end = Math.sign(translationY) * pageSize.height;
        closing.set(
          withTiming(end, { duration: 180 }, () => {
            'worklet';
            scheduleOnRN(onClose);
          }),
        );
        return;
      }
      const moved = position.get() - index;
      const speed = moved === 0 ? 0 : (-velocityX / pageSize.width) * direction;
      const step = Math.abs(moved + speed / 5) > 0.5 ? Math.sign(moved + speed / 5) : 0;
      const target = Math.min(lastIndex, Math.max(0, index + step));
      position.set(withTiming(target, { duration: 220 }));
      if (target !== index) scheduleOnRN(onPageChange, target);
    },
  });

  const pinch = usePinchGesture({
    onActivate: () => {
      'worklet';
      rememberStart();
    },
    onUpdate: (event) => {
      'worklet';
      const zoom = zoomTo(Math.min(MAX_SCALE, start.get().scale * event.scale), event.focalX, event.focalY);
      scale.set(zoom.scale);
      x.set(zoom.x);
      y.set(zoom.y);
    },
    onDeactivate: () => {
      'worklet';
      if (scale.get() >= 1) return;
      scale.set(withTiming(1));
      x.set(withTiming(0));
      y.set(withTiming(0));
    },
  });

  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    maxDistance: 8,
    onActivate: (event) => {
      'worklet';
      rememberStart();
      const zoom = zoomTo(scale.get() > 1 ? 1 : DOUBLE_TAP_SCALE, event.x, event.y);
      scale.set(withTiming(zoom.scale));
      x.set(withTiming(zoom.x));
      y.set(withTiming(zoom.y));
    },
  });

  // Each page moves by itself: within one moving strip, Android would give the video's own controls no touches.
  const placeStyle = useAnimatedStyle(() => ({
    transform: [
      { translateX: (index - position.get()) * pageSize.width * direction },
      { translateY: closing.get() },
    ],
  }));
  const zoomStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }));

  return { gesture: useSimultaneousGestures(pan, pinch, doubleTap), placeStyle, zoomStyle };
}

function fit(size: Size, page: Size): Size {
  const fitted = resizeImage(size, page);
  return fitted.width > size.width ? size : fitted;
}

const styles = StyleSheet.create({
  window: { flex: 1, overflow: 'hidden' },
  background: { backgroundColor: '#000000' },
  page: { flex: 1 },
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  picture: { height: '100%' },
  hidden: { opacity: 0 },
});
