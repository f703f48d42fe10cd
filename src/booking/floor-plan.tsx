import { useState } from 'react';
import { PixelRatio, StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { useIntl } from '#/components/intl';
import { Spinner } from '#/components/spinner';
import { fixedColors, useThemeNative } from '#/components/theme';
import { ZoomArea } from '#/components/zoom-area';
import { Drawing, Shape } from '#/device/drawing';
import type { Floor, FloorPlanNode, Resource } from '#/rules/records/resources';

type Size = { width: number; height: number };

type ResourceShapes = {
  resources: Resource[];
  /** Undefined while unknown. */
  getResourceIsAvailable: (resource: Resource) => boolean | undefined;
  onResourcePress: (resource: Resource) => void;
};

export function FloorPlan({
  floor,
  floorsIsLoading,
  ...shapes
}: ResourceShapes & { floor: Floor | undefined; floorsIsLoading: boolean }) {
  const [size, setSize] = useState<Size>();
  return (
    <GestureHandlerRootView
      style={styles.area}
      onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
    >
      {!floor && floorsIsLoading ? <Spinner /> : null}
      {floor?.plan && size ? (
        // Resets the zoom for another floor.
        <FloorPlanSvg key={floor.id} plan={floor.plan} size={size} {...shapes} />
      ) : null}
    </GestureHandlerRootView>
  );
}

export function FloorPlanSvg({
  plan,
  size,
  resources,
  getResourceIsAvailable,
  onResourcePress,
}: ResourceShapes & { plan: FloorPlanNode; size: Size }) {
  const theme = useThemeNative();
  const unavailable = useIntl().formatMessage({ id: 'UpwcFd', defaultMessage: 'Unavailable' });
  const [width, height] = [Number(plan.properties?.width), Number(plan.properties?.height)];
  if (!(width > 0 && height > 0)) return null;

  const shrinking = Math.min(1, LARGEST_AREA / width / height, Math.sqrt(LARGEST_PICTURE / width / height));
  const drawn = { width: Math.floor(shrinking * width), height: Math.floor(shrinking * height) };
  const minScale = Math.min(1, size.width / drawn.width, size.height / drawn.height);

  const words: Record<string, string> = {
    background: theme.surface,
    door: theme.onSurface38,
    object: 'transparent',
    wall: theme.onSurfaceVariant,
  };
  const getColor = (color: unknown) => words[String(color)] ?? color;
  const listed = new Map(resources.map((resource) => [resource.id, resource]));

  const drawNode = ({ tagName, properties, children, type, id }: FloorPlanNode, index: number) => {
    const resource = type === 'resource' && id ? listed.get(id) : undefined;
    const isAvailable = resource && getResourceIsAvailable(resource);
    const label = isAvailable === false ? [resource?.title, unavailable] : [resource?.title];
    const color = isAvailable ? fixedColors.success : theme.error;
    return (
      <Shape
        key={index}
        tagName={tagName}
        attributes={{
          ...properties,
          fill: isAvailable === undefined ? getColor(properties?.fill) : color,
          stroke: getColor(properties?.stroke),
        }}
        label={resource && label.filter(Boolean).join(', ')}
        onPress={resource && (() => onResourcePress(resource))}
      >
        {children?.map(drawNode)}
      </Shape>
    );
  };
  return (
    <ZoomArea size={size} contentSize={drawn} minScale={minScale}>
      <View style={styles.area}>
        <Drawing attributes={plan.properties ?? {}} {...drawn} viewBox={`0 0 ${width} ${height}`}>
          {plan.children?.map(drawNode)}
        </Drawing>
      </View>
    </ZoomArea>
  );
}

/** In units of the drawing. */
const LARGEST_AREA = 1280 * 2560;
/** In the same units. Android crashes at pictures of more than 100 MB, with 4 bytes for each pixel. */
const LARGEST_PICTURE = 25_000_000 / PixelRatio.get() ** 2;

const styles = StyleSheet.create({
  area: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
