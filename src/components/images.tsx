import { Image, type ImageProps, type ImageSource } from 'expo-image';
import { useEffect, useState } from 'react';
import {
  StyleSheet,
  useColorScheme,
  View,
  type DimensionValue,
  type ImageStyle,
  type StyleProp,
} from 'react-native';

import { longPress } from './press';
import { Pressable } from './pressable';

const placeholders = {
  light: require('../../resources/placeholder-1600x800.png') as number,
  dark: require('../../resources/placeholder-dark-1600x800.png') as number,
};

type BoxStyle = {
  styleWidth?: DimensionValue;
  styleAspectRatio?: number;
  styleHeight?: number;
  styleMaxWidth?: number;
  style?: StyleProp<ImageStyle>;
};

type ImageLoaderProps = BoxStyle &
  Pick<ImageProps, 'aria-hidden' | 'testID'> & {
    alt?: string;
    url?: string | ImageSource | null;
    /** The app's own by default, none if null. */
    placeholder?: number | string | ImageSource | null;
    resizeMode?: ImageProps['contentFit'];
    onLoad?: (size: { width: number; height: number }) => void;
  };

export function ImageLoaderNative({
  url,
  placeholder: ownPlaceholder,
  resizeMode = 'cover',
  onLoad,
  alt = '',
  ...props
}: ImageLoaderProps) {
  const isDark = useColorScheme() === 'dark';
  const placeholder = ownPlaceholder === undefined ? placeholders[isDark ? 'dark' : 'light'] : ownPlaceholder;
  const { box, rest } = splitBoxStyle(props);
  const fadeMs = useFadeDuration(url);
  const source = url ?? placeholder;
  if (source === undefined || source === null) return <View style={box} />;
  return (
    <Image
      {...rest}
      accessibilityLabel={alt}
      // By default, phones decode a picture anew each time it shows, behind its placeholder.
      cachePolicy="memory-disk"
      contentFit={resizeMode}
      // A browser would take a swipe over a picture for dragging it away.
      draggable={false}
      onLoad={onLoad && (({ source: { width, height } }) => onLoad({ width, height }))}
      placeholder={url ? placeholder : undefined}
      placeholderContentFit="cover"
      source={source === '' ? null : source}
      style={box}
      transition={fadeMs}
    />
  );
}

export type ProgressiveImageProps = ImageLoaderProps & { onPress?: () => void; onLongPress?: () => void };

export function ProgressiveImage({ onPress, onLongPress, ...props }: ProgressiveImageProps) {
  if (!onPress && !onLongPress) return <ImageLoaderNative {...props} />;
  const { box, rest } = splitBoxStyle(props);
  return (
    <Pressable
      role="button"
      aria-label={props.alt}
      onPress={onPress}
      {...longPress(onLongPress)}
      style={[box, styles.clip]}
    >
      <ImageLoaderNative {...rest} alt="" style={StyleSheet.absoluteFill} />
    </Pressable>
  );
}

export function ProgressiveImageWithRadius4(props: ProgressiveImageProps) {
  return <ProgressiveImage {...props} style={styles.radius4} />;
}

function splitBoxStyle<Props extends BoxStyle>({
  styleWidth = '100%',
  styleAspectRatio,
  styleHeight,
  styleMaxWidth,
  style,
  ...rest
}: Props) {
  const size = {
    aspectRatio: styleAspectRatio,
    height: styleHeight,
    maxWidth: styleMaxWidth,
    width: styleWidth,
  };
  return { box: [size, style], rest };
}

/** A picture from the cache must show at once: only slow ones from the web fade in. */
function useFadeDuration(url: ImageLoaderProps['url']): number {
  const [isLate, setIsLate] = useState(false);
  const [canFade] = useState(typeof url === 'string' && /^https?:\/\/\S/i.test(url));
  useEffect(() => {
    if (!canFade) return;
    const timer = setTimeout(() => setIsLate(true), 100);
    return () => clearTimeout(timer);
  }, [canFade]);
  if (!canFade) return 0;
  // Not 0: on a change from 0 to 1000, browsers first fade out the loaded part.
  return isLate ? 1000 : 1;
}

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  radius4: { borderRadius: 4 },
});
