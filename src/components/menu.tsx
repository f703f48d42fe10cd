import { lazy, Suspense, useState, type ComponentRef, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

export type MenuEntry = {
  label?: string;
  onPress?: () => void;
  isDisabled?: boolean;
  isDestructive?: boolean;
  /** The current choice, in a menu that selects one of several. */
  isSelected?: boolean;
};

/** The pressed view's position in the window. */
export type MenuPlace = { x: number; y: number; width: number; height: number };

/** Renders the menu while open. `children` is a render prop that gets `open`. */
export function MenuAnchor({
  entries,
  isFullWidth = false,
  style,
  children,
}: {
  entries: MenuEntry[];
  /** As wide as the view that opened it, for form fields. */
  isFullWidth?: boolean;
  style?: StyleProp<ViewStyle>;
  children: (open: () => void) => ReactNode;
}) {
  const [anchor, setAnchor] = useState<ComponentRef<typeof View> | null>(null);
  const [place, setPlace] = useState<MenuPlace | null>(null);
  const open = () => anchor?.measureInWindow((x, y, width, height) => setPlace({ x, y, width, height }));

  return (
    <View ref={setAnchor} collapsable={false} style={style}>
      {children(open)}
      {place ? (
        <Suspense fallback={null}>
          <MenuWindow
            entries={entries}
            place={place}
            isFullWidth={isFullWidth}
            onClose={() => setPlace(null)}
          />
        </Suspense>
      ) : null}
    </View>
  );
}

// Loads when a member first opens a menu, not at the app's start.
const MenuWindow = lazy(() => import('./menu-window'));
