import {
  startTransition,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentProps,
  type ReactNode,
  type Ref,
} from 'react';
import { StyleSheet, View } from 'react-native';

import { useRouteDay } from '#/booking/route-day';
import { fontMaterialStyles } from '#/components/fonts';
import { useIntl } from '#/components/intl';
import { useSafeAreaWidth, useScreenFrame } from '#/components/layout';
import type { QueryState } from '#/components/page-query';
import { Spinner } from '#/components/spinner';
import { useThemeNative } from '#/components/theme';
import { Sheet, type SheetHandle, type SheetPosition } from '#/device/sheet';
import type { CalendarAxisXItem, CalendarSpan } from '#/rules/room-calendar';
import {
  COLUMN_HOURS_WIDTH,
  COLUMN_WIDTH,
  getBookingRowHeight,
  getCalendarLabels,
  getGMT,
  getScrollPositionX,
  getScrollPositionY,
  ROW_BORDER_HEIGHT,
} from '#/rules/room-calendar-grid';
import { useNow } from '#/shell/clock';
import { useOrganization } from '#/shell/location-loader';
import { useAccountUserId } from '#/shell/queries';

import { CalendarTableColumn } from './calendar-column';
import { CalendarText } from './calendar-text';

export type CalendarHandle = { updatePosition: () => void };

/** Without the bookings, all times look free: the times wait for them, and a failure hides the calendar. */
export function Calendar(props: ComponentProps<typeof CalendarSheet>) {
  const { data, error } = props.bookings;
  return data || !error ? <CalendarSheet {...props} /> : null;
}

function CalendarSheet({
  ref,
  axisXItems,
  span,
  getLabel,
  headerHeight,
  bookings,
  renderColumnTitle,
  onPress,
}: {
  ref: Ref<CalendarHandle>;
  axisXItems: CalendarAxisXItem[];
  span: CalendarSpan;
  getLabel: (item: CalendarAxisXItem) => string;
  headerHeight: number;
  bookings: QueryState & { data: unknown };
  renderColumnTitle: (item: CalendarAxisXItem) => ReactNode;
  onPress: (item: CalendarAxisXItem, dateSelectedMsec: number) => void;
}) {
  const theme = useThemeNative();
  const { timezoneId } = useOrganization();
  const now = useNow();
  const { today } = useRouteDay();
  const userRef = useAccountUserId();
  const sheet = useRef<SheetHandle>(null);
  const width = axisXItems.length * COLUMN_WIDTH;
  const height = getBookingRowHeight(span.until - span.from) + 2 * ROW_BORDER_HEIGHT;

  const getPosition = () => ({
    x: getScrollPositionX(axisXItems, today),
    y: getScrollPositionY(span, now, timezoneId),
  });
  const { inView, isColumnInView, onMove } = useView(getPosition(), { width, height });

  const frame = useScreenFrame();
  const showNow = useEffectEvent(() => sheet.current?.scrollTo({ ...getPosition(), animated: false }));
  useLayoutEffect(() => showNow(), [frame.width, frame.height]);
  useImperativeHandle(ref, () => ({
    updatePosition: () => sheet.current?.scrollTo({ ...getPosition(), animated: true }),
  }));

  const line = { borderColor: theme.surfaceVariant };
  const ground = { backgroundColor: theme.background };
  const columns = axisXItems
    .map((item, index) => ({ item, index }))
    .filter(({ index }) => isColumnInView(index));
  const shownColumns = bookings.data ? columns : [];
  return (
    <View style={styles.calendar}>
      <Sheet
        ref={sheet}
        sideWidth={COLUMN_HOURS_WIDTH}
        width={width}
        onMove={onMove}
        corner={
          <View style={[styles.corner, line, ground, { height: headerHeight }]}>
            <CalendarTimeZone label={getGMT(axisXItems, timezoneId)} />
          </View>
        }
        head={
          <View style={[styles.head, line, ground, { width, height: headerHeight }]}>
            {columns.map(({ item, index }) => (
              <View key={index} style={[styles.title, { start: index * COLUMN_WIDTH }]}>
                {renderColumnTitle(item)}
              </View>
            ))}
          </View>
        }
        side={<CalendarHours span={span} height={height} />}
      >
        <View style={{ width, height }}>
          {shownColumns.map(({ item, index }) => (
            <CalendarTableColumn
              key={index}
              inView={inView}
              item={item}
              label={getLabel(item)}
              now={now}
              span={span}
              start={index * COLUMN_WIDTH}
              userRef={userRef}
              onPress={onPress}
            />
          ))}
        </View>
      </Sheet>
      {bookings.isLoading ? (
        <View style={styles.loading}>
          <Spinner />
        </View>
      ) : null}
    </View>
  );
}

/** The visible part, in steps of a column or two hours, so that not every frame of a scroll re-renders. */
function useView(start: SheetPosition, size: { width: number; height: number }) {
  const width = useSafeAreaWidth() - COLUMN_HOURS_WIDTH;
  const { height } = useScreenFrame();
  const x = Math.max(0, Math.min(start.x, size.width - width));
  const y = Math.max(0, Math.min(start.y, size.height - height));
  const [column, setColumn] = useState(Math.floor(x / COLUMN_WIDTH));
  const [part, setPart] = useState(Math.floor(y / PART_HEIGHT));
  return {
    isColumnInView: (index: number) =>
      index >= column - 1 && index <= column + Math.ceil(width / COLUMN_WIDTH),
    inView: { top: (part - 1) * PART_HEIGHT, bottom: (part + 1) * PART_HEIGHT + height },
    onMove: (position: Partial<SheetPosition>) =>
      startTransition(() => {
        if (position.x !== undefined) setColumn(Math.floor(position.x / COLUMN_WIDTH));
        if (position.y !== undefined) setPart(Math.floor(position.y / PART_HEIGHT));
      }),
  };
}

const PART_HEIGHT = getBookingRowHeight(120);

function CalendarTimeZone({ label }: { label: string }) {
  const { onSurfaceVariant } = useThemeNative();
  return (
    <CalendarText
      numberOfLines={0}
      style={[fontMaterialStyles.textAppearanceBodySmall, styles.center, { color: onSurfaceVariant }]}
    >
      {label}
    </CalendarText>
  );
}

function CalendarHours({ height, span }: { height: number; span: CalendarSpan }) {
  const intl = useIntl();
  const { background, onSurfaceVariant, surfaceVariant } = useThemeNative();
  return (
    <View style={[styles.hours, { height, backgroundColor: background, borderColor: surfaceVariant }]}>
      {getCalendarLabels(span, intl).map(({ top, text }) => (
        <CalendarText
          key={top}
          numberOfLines={0}
          style={[
            fontMaterialStyles.textAppearanceBodySmall,
            styles.hour,
            { top: top + LABEL_TOP, color: onSurfaceVariant },
          ]}
        >
          {text}
        </CalendarText>
      ))}
    </View>
  );
}

const LABEL_TOP = ROW_BORDER_HEIGHT - fontMaterialStyles.textAppearanceBodySmall.lineHeight / 2;

const styles = StyleSheet.create({
  calendar: { flex: 1 },
  loading: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'none' },
  corner: {
    width: COLUMN_HOURS_WIDTH,
    justifyContent: 'flex-end',
    paddingBottom: 4,
    borderBottomWidth: 1,
    borderEndWidth: 1,
  },
  center: { textAlign: 'center' },
  head: { borderBottomWidth: 1 },
  title: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    width: COLUMN_WIDTH,
    justifyContent: 'flex-end',
    overflow: 'hidden',
  },
  hours: { width: COLUMN_HOURS_WIDTH, borderEndWidth: 1 },
  // Wider than its column: in some fonts a time needs more.
  hour: { position: 'absolute', start: -8, end: -8, textAlign: 'center' },
});
