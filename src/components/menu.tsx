import { lazy, Suspense, useState, type ComponentRef, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

export type MenuEntry = {
  label?: string;
  onPress?: () => void;
  isDisabled?: boolean;
  isDestructive?: boolean;
  /** The entry that is chosen now, where the menu chooses one of several. */
  isSelected?: boolean;
};

/** Where the view stands that opened the menu, in the window. */
export type MenuPlace = { x: number; y: number; width: number; height: number };

/** Draws what opens a pop-up menu (it gets the function that does), and the menu while it is open. */
export function MenuAnchor({
  entries,
  isFullWidth = false,
  style,
  children,
}: {
  entries: MenuEntry[];
  /** The menu is as wide as what opened it, as below a form field. */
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

// The first menu that a member opens loads it, not the start of the app.
const MenuWindow = lazy(() => import('./menu-window'));
