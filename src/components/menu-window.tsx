import { FlatList, StyleSheet, useWindowDimensions } from 'react-native';
import { Menu } from 'react-native-paper';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isRightToLeft } from '#/device/direction';

import { useIntl } from './intl';
import type { MenuEntry, MenuPlace } from './menu';
import { PaperThemeProvider } from './paper-theme';
import { usePress } from './press';
import { useThemeNative } from './theme';
import { OverlayWindow } from './window';

export default function MenuWindow({
  entries,
  place,
  isFullWidth,
  onClose,
}: {
  entries: MenuEntry[];
  place: MenuPlace;
  isFullWidth: boolean;
  onClose: () => void;
}) {
  const intl = useIntl();
  const theme = useThemeNative();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();

  const roomAbove = place.y - insets.top - MARGINS;
  const roomBelow = window.height - place.y - place.height - insets.bottom - MARGINS;
  const height = entries.length * ENTRY_HEIGHT;
  const isBelow = roomBelow >= Math.min(height, roomAbove);
  const room = isBelow ? roomBelow : roomAbove;
  // Over a chat message so tall that there is no room above or below it.
  const isOver = height > room && height < place.height;
  const fittingEntries = isOver ? entries.length : Math.max(1, Math.floor(room / ENTRY_HEIGHT));
  // The library's own maximum cuts off texts that have room.
  const entryWidthMax = (isFullWidth ? place.width : window.width - MARGINS) - 2 * ENTRY_PADDING;
  const selectedIndex = entries.findIndex((entry) => entry.isSelected);
  const listHeight = Math.min(entries.length, fittingEntries) * ENTRY_HEIGHT;
  // Not the field's top: from there, the library would open the menu over the field if it has room below.
  const topAbove = place.y - (isFullWidth ? LABEL_RISE : 0) - PADDING - listHeight;
  const isAtEnd = !isFullWidth && place.x + place.width / 2 > window.width / 2;

  return (
    <OverlayWindow onClose={onClose}>
      <PaperThemeProvider>
        <Menu
          visible
          statusBarHeight={0}
          overlayAccessibilityLabel={intl.formatMessage({ id: 'rbrahO', defaultMessage: 'Close' })}
          anchor={{
            x: isAtEnd ? place.x + place.width : place.x,
            y: isOver ? (window.height - height) / 2 : isBelow ? place.y + place.height : topAbove,
          }}
          onDismiss={usePress({ onPress: onClose })}
          contentStyle={isFullWidth && { width: place.width }}
        >
          <FlatList
            data={entries}
            keyboardShouldPersistTaps="handled"
            style={{ height: listHeight }}
            keyExtractor={(_, index) => String(index)}
            getItemLayout={(_, index) => ({ length: ENTRY_HEIGHT, offset: ENTRY_HEIGHT * index, index })}
            initialScrollIndex={selectedIndex > fittingEntries - 2 ? selectedIndex - 1 : undefined}
            renderItem={({ item }) => (
              <Menu.Item
                title={item.label}
                disabled={item.isDisabled}
                accessibilityState={{ selected: item.isSelected }}
                contentStyle={{ maxWidth: entryWidthMax }}
                style={[styles.entry, item.isSelected && { backgroundColor: theme.surfaceContainerHighest }]}
                titleStyle={[
                  isRightToLeft() && styles.rightToLeft,
                  item.isDestructive && !item.isDisabled && { color: theme.error },
                ]}
                onPress={() => {
                  onClose();
                  item.onPress?.();
                }}
              />
            )}
          />
        </Menu>
      </PaperThemeProvider>
    </OverlayWindow>
  );
}

const ENTRY_HEIGHT = 48;
const ENTRY_PADDING = 12;
// The library's: the menu's padding, and its distance from the window's edges.
const PADDING = 2 * 8;
const MARGINS = PADDING + 2 * 8;
/** How far a field's label stands out above it. */
const LABEL_RISE = 4;

const styles = StyleSheet.create({
  entry: { maxWidth: '100%' },
  rightToLeft: { writingDirection: 'rtl' },
});
