import { useEffect, useState, type ComponentRef, type ReactNode } from 'react';
import { StyleSheet, type View, type ViewProps } from 'react-native';
import {
  GestureDetector,
  useCompetingGestures,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type AnimatedProps,
} from 'react-native-reanimated';

import { useMouse } from '#/device/mouse';

type Size = { width: number; height: number };

/** How far a finger has moved beyond what the content could follow. */
export type Overdrag = { x: number; y: number; isZoomed: boolean };

/** Needs a `GestureHandlerRootView` around it. */
export function ZoomArea({
  size,
  contentSize = size,
  minScale = 1,
  isInView = true,
  hasControls = false,
  onOverdrag,
  onOverdragEnd,
  style,
  children,
  ...props
}: AnimatedProps<ViewProps> & {
  size: Size;
  /** At a scale of 1. */
  contentSize?: Size;
  minScale?: number;
  /** Out of view, scale and position are reset. */
  isInView?: boolean;
  /** For videos: a double tap on their buttons doesn't zoom. */
  hasControls?: boolean;
  /** A worklet. */
  onOverdrag?: (overdrag: Overdrag) => void;
  /** A worklet. */
  onOverdragEnd?: (velocity: { x: number; y: number }) => void;
  children: ReactNode;
}) {
  const [area, setArea] = useState<ComponentRef<typeof View> | null>(null);
  const scale = useSharedValue(minScale);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const start = useSharedValue({ scale: minScale, x: 0, y: 0 });
  /** The point between the fingers at the start of a pinch, until it ends. */
  const pinched = useSharedValue<{ x: number; y: number } | null>(null);

  useEffect(() => {
    scale.set(minScale);
    x.set(0);
    y.set(0);
  }, [isInView, minScale, scale, x, y]);

  const clamp = (value: number, side: 'width' | 'height', atScale: number) => {
    'worklet';
    const reach = Math.max(0, (contentSize[side] * atScale - size[side]) / 2);
    return Math.min(reach, Math.max(-reach, value));
  };

  /** The position at a new scale that keeps the point under the fingers in place. */
  const zoomTo = (newScale: number, focalX: number, focalY: number) => {
    'worklet';
    const { scale: oldScale, x: oldX, y: oldY } = start.get();
    const fromCentreX = focalX - size.width / 2;
    const fromCentreY = focalY - size.height / 2;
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
      if (!pinched.get()) rememberStart();
    },
    onUpdate: ({ translationX, translationY }) => {
      'worklet';
      // A finger that comes back during a pinch is a drag, too.
      if (pinched.get()) return;
      const wantedX = start.get().x + translationX;
      const wantedY = start.get().y + translationY;
      x.set(clamp(wantedX, 'width', scale.get()));
      y.set(clamp(wantedY, 'height', scale.get()));
      onOverdrag?.({ x: wantedX - x.get(), y: wantedY - y.get(), isZoomed: scale.get() > minScale });
    },
    onDeactivate: ({ velocityX, velocityY }) => {
      'worklet';
      onOverdragEnd?.({ x: velocityX, y: velocityY });
    },
  });

  const pinch = usePinchGesture({
    onActivate: ({ focalX, focalY }) => {
      'worklet';
      rememberStart();
      pinched.set({ x: focalX, y: focalY });
    },
    onUpdate: (event) => {
      'worklet';
      // Not the event's focal point: on phones, it jumps to the finger that is lifted last.
      const point = pinched.get();
      if (!point) return;
      const newScale = Math.min(minScale * MAX_ZOOM, start.get().scale * event.scale);
      const zoom = zoomTo(newScale, point.x, point.y);
      scale.set(zoom.scale);
      x.set(zoom.x);
      y.set(zoom.y);
    },
    onDeactivate: () => {
      'worklet';
      pinched.set(null);
      // Also when it only looks whole: a picture left a little enlarged could not be swiped away.
      if (scale.get() > minScale * 1.1) return;
      scale.set(withTiming(minScale));
      x.set(withTiming(0));
      y.set(withTiming(0));
    },
  });

  const doubleTap = useTapGesture({
    enabled: !hasControls,
    numberOfTaps: 2,
    // Android's own limit; the library has 200 there. A `maxDistance` would count from the first tap.
    maxDelay: 300,
    onActivate: (event) => {
      'worklet';
      rememberStart();
      const newScale = scale.get() > minScale ? minScale : minScale * DOUBLE_TAP_ZOOM;
      const zoom = zoomTo(newScale, event.x, event.y);
      scale.set(withTiming(zoom.scale));
      x.set(withTiming(zoom.x));
      y.set(withTiming(zoom.y));
    },
  });

  useMouse(area, (turn) => {
    rememberStart();
    const newScale = scale.get() * Math.exp(-turn.distance / 400);
    const zoom = zoomTo(Math.min(minScale * MAX_ZOOM, Math.max(minScale, newScale)), turn.x, turn.y);
    scale.set(zoom.scale);
    x.set(zoom.x);
    y.set(zoom.y);
  });

  const zoomStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }));
  const contentBox = {
    width: Math.max(size.width, contentSize.width),
    height: Math.max(size.height, contentSize.height),
  };

  return (
    <GestureDetector gesture={useCompetingGestures(useSimultaneousGestures(pan, pinch), doubleTap)}>
      <Animated.View {...props} ref={setArea} collapsable={false} style={[styles.area, size, style]}>
        <Animated.View style={[styles.content, contentBox, zoomStyle]}>{children}</Animated.View>
      </Animated.View>
    </GestureDetector>
  );
}

const MAX_ZOOM = 6;
const DOUBLE_TAP_ZOOM = 2.5;

const styles = StyleSheet.create({
  area: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  content: { flexShrink: 0 },
});
