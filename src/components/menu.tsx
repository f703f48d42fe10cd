import { lazy, Suspense, useState, type ComponentRef, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { closeKeyboard } from '#/device/keyboard';

export type MenuEntry = {
  label?: string;
  onPress?: () => void;
  isDisabled?: boolean;
  isDestructive?: boolean;
  isSelected?: boolean;
};

export type MenuPlace = { x: number; y: number; width: number; height: number };

export function MenuAnchor({
  entries,
  isFullWidth = false,
  style,
  children,
}: {
  entries: MenuEntry[];
  /** As wide as the view that opens it. */
  isFullWidth?: boolean;
  style?: StyleProp<ViewStyle>;
  children: (open: () => void) => ReactNode;
}) {
  const [anchor, setAnchor] = useState<ComponentRef<typeof View> | null>(null);
  const [place, setPlace] = useState<MenuPlace | null>(null);
  const open = async () => {
    // The menu's window would close it anyway, and the page would move away below the menu.
    await closeKeyboard();
    anchor?.measureInWindow((x, y, width, height) => setPlace({ x, y, width, height }));
  };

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

const MenuWindow = lazy(() => import('./menu-window'));
