import { useVideoPlayer, VideoView, type VideoPlayer, type VideoViewProps } from 'expo-video';
import { useEffect, useImperativeHandle, useState, type Ref } from 'react';
import { StyleSheet } from 'react-native';

import { useFocusEffect } from './navigation';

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
  const player = useVideoPlayer(source, (newPlayer) => {
    newPlayer.loop = loop;
    newPlayer.muted = muted;
  });

  useEffect(() => {
    if (playing) start(player);
    else player.pause();
  }, [player, playing]);

  useImperativeHandle(ref, () => player, [player]);

  return (
    <VideoView
      // Android's faster surface overflows round corners, and the box when `contentFit` is "cover".
      surfaceType="textureView"
      {...props}
      player={player}
      style={[styles.video, style]}
      onFirstFrameRender={() => {
        const size = player.videoTrack?.size;
        if (size) onReadyForDisplay?.({ width: size.width, height: size.height });
      }}
    />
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
  video: { minWidth: 0, minHeight: 0 },
  filling: { flex: 1, pointerEvents: 'none' },
});
