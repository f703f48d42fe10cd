import { useVideoPlayer, VideoView, type VideoPlayer, type VideoViewProps } from 'expo-video';
import { useEffect, useImperativeHandle, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { onReturnToForeground } from '#/device/app-state';

import { useFocusEffect } from './navigation';
import { useThemeNative } from './theme';

type VideoNativeProps = Omit<VideoViewProps, 'player' | 'ref' | 'onFirstFrameRender'> & {
  ref?: Ref<VideoPlayer>;
  source: string;
  loop?: boolean;
  muted?: boolean;
  playing?: boolean;
  onReadyForDisplay?: (size: { width: number; height: number }) => void;
};

export function VideoNative(props: VideoNativeProps) {
  return <Video key={props.source} {...props} />;
}

function Video({
  ref,
  source,
  loop = false,
  muted = false,
  playing = false,
  onReadyForDisplay,
  style,
  ...props
}: VideoNativeProps) {
  const { surfaceVariant } = useThemeNative();
  const player = useVideoPlayer(
    // Without the cache, phones download a looping video anew each time.
    { uri: source, useCaching: source.startsWith('http') },
    (newPlayer) => {
      newPlayer.loop = loop;
      newPlayer.muted = muted;
      if (!muted) return;
      // Phones would load up to 144 MB of every video in a list into the app's memory.
      newPlayer.bufferOptions = { maxBufferBytes: 10_000_000 };
      // A phone left on a page with a video would never turn off its screen.
      newPlayer.keepScreenOnWhilePlaying = false;
      // Even silent sound would take the buttons of a headset away from the member's music.
      newPlayer.audioTrack = null;
    },
  );

  useEffect(() => {
    if (!playing) return player.pause();
    start(player);
    // Phones pause videos when the app is left, and muted ones have no button to go on.
    return muted ? onReturnToForeground(() => start(player)) : undefined;
  }, [muted, player, playing]);

  useImperativeHandle(ref, () => player, [player]);

  return (
    // Muted videos stand among other content, where they would leave a hole until their first frame. Only a view
    // around them keeps touches off: Android's video view ignores `pointerEvents`, and loses most presses.
    <View style={[muted && [styles.untouchable, { backgroundColor: surfaceVariant }], style]}>
      <VideoView
        // Android's faster surface overflows round corners, and the box when `contentFit` is "cover".
        surfaceType="textureView"
        {...props}
        player={player}
        style={styles.video}
        onFirstFrameRender={() => {
          const size = player.videoTrack?.size;
          if (size) onReadyForDisplay?.({ width: size.width, height: size.height });
        }}
      />
    </View>
  );
}

export function VideoInView({ source, isInView = true }: { source: string; isInView?: boolean }) {
  const [isOnTop, setIsOnTop] = useState(false);
  useFocusEffect(() => {
    setIsOnTop(true);
    return () => setIsOnTop(false);
  });
  return (
    <VideoNative
      loop
      muted
      nativeControls={false}
      playing={isOnTop && isInView}
      contentFit="cover"
      source={source}
      style={styles.filling}
    />
  );
}

function start(player: VideoPlayer) {
  try {
    player.play();
  } catch (error) {
    console.warn('The video did not start:', error);
  }
}

const styles = StyleSheet.create({
  // By default, browsers make no video smaller than its own pixels.
  video: { flex: 1, minWidth: 0, minHeight: 0 },
  filling: { flex: 1 },
  untouchable: { pointerEvents: 'none' },
});
