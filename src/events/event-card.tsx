import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { BadgeValue } from '#/components/badges';
import { fontMaterialStyles, useNumberOfLines } from '#/components/fonts';
import { ProgressiveImage } from '#/components/images';
import { useIntl } from '#/components/intl';
import { MaterialCard } from '#/components/layout';
import { usePress } from '#/components/press';
import { renderMarkdownToString } from '#/components/rich-text/markdown';
import { fixedColors, useThemeNative } from '#/components/theme';
import { getEventStatus } from '#/rules/events';
import type { Event } from '#/rules/records/events';
import { useNow } from '#/shell/clock';

import { getAvailabilityText, getBadgeLabel, getTimeColor } from './event-labels';
import { getEventHref } from './paths';

export const ButtonEventForList = memo(function ButtonEventForList({
  event,
  timezoneId,
}: {
  event: Event;
  timezoneId?: string;
}) {
  const intl = useIntl();
  const theme = useThemeNative();
  const press = usePress({ href: getEventHref(event) });
  const now = useNow();
  const status = getEventStatus(event, now);
  const { isCanceled, isPast, isSoldOut } = status;
  const badge = getBadgeLabel({ ...status, intl, isJoined: event.joined === true });
  // Only one line shows: rendering a long description would be slow.
  const summary = renderMarkdownToString({ markdown: event.description?.slice(0, 1000) }).slice(0, 200);
  const color = isPast ? theme.onSurfaceVariant : theme.onBackground;
  return (
    <Pressable role="link" onPress={press} style={styles.card}>
      <MaterialCard>
        <View style={isPast && styles.past}>
          <ProgressiveImage styleAspectRatio={2} url={event.media?.[0]?.url} />
        </View>
        {badge ? (
          <BadgeValue
            label={badge}
            backgroundColor={isCanceled || isSoldOut ? theme.error : fixedColors.warning}
            style={styles.badge}
          />
        ) : null}
      </MaterialCard>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={[fontMaterialStyles.textAppearanceTitleMedium, { color }]}>
          {event.title}
        </Text>
        <Text
          numberOfLines={useNumberOfLines(1)}
          style={[fontMaterialStyles.textAppearanceBodyMedium, { color: getTimeColor(status, theme) }]}
        >
          {getAvailabilityText({ event, intl, isPast, now, timezoneId })}
        </Text>
        {summary ? (
          <Text numberOfLines={1} style={[fontMaterialStyles.textAppearanceBodyMedium, { color }]}>
            {summary}
          </Text>
        ) : null}
      </View>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  card: { alignSelf: 'center', width: '100%', maxWidth: 624, paddingHorizontal: 16, paddingVertical: 8 },
  past: { filter: 'grayscale(1)' },
  badge: { position: 'absolute', top: 8, end: 8 },
  texts: { paddingVertical: 8 },
});
