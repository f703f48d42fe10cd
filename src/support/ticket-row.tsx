import { StyleSheet, Text, View } from 'react-native';

import { Badge } from '#/components/badges';
import { fontMaterialStyles, fontMedium, fontRegular } from '#/components/fonts';
import { useIntl } from '#/components/intl';
import { Button3Lines, UserPhoto } from '#/components/list-buttons';
import { fixedColors, useThemeNative } from '#/components/theme';
import { getDateConfig, getTimeConfig, isDateToday } from '#/rules/date-texts';
import { getUserLabel } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { SupportTicket, SupportTicketStatus } from '#/rules/records/support';
import { getTicketStatusTranslated, getTicketTypeTranslated } from '#/rules/tickets';
import { useNow } from '#/shell/clock';

export function ButtonTicket({ isUnseen, ticket }: { isUnseen: boolean; ticket: SupportTicket }) {
  const intl = useIntl();
  const now = useNow();
  const { onBackground, onSurfaceVariant } = useThemeNative();
  const { createDate, description, id, locationRef, number, status, type, userAssignee } = ticket;
  const assignee = getUserLabel({ intl, user: userAssignee });
  const color = isUnseen ? onBackground : onSurfaceVariant;
  const font = isUnseen ? fontMedium : fontRegular;
  return (
    <Button3Lines
      line1Text={[number && `#${number}`, getTicketTypeTranslated(intl, type)].filter(Boolean).join(' ')}
      line1StyleColor={color}
      line1Style={font}
      value={
        isDateToday({ date: createDate, intl }, now)
          ? intl.formatTime(createDate, getTimeConfig())
          : intl.formatDate(createDate, getDateConfig())
      }
      valueStyle={{ color, ...font }}
      href={fillPath('/suite/organizations/:locationRef/support/:id', { id, locationRef })}
      secondaryContainer={
        <View style={styles.lowerLines}>
          <View style={styles.texts}>
            {!!description && (
              <Text
                maxFontSizeMultiplier={1.3}
                numberOfLines={1}
                style={[fontMaterialStyles.textAppearanceBodyMedium, font, { color }]}
              >
                {/* Phones would show only the first line of a longer text. */}
                {description.replace(/\s+/g, ' ')}
              </Text>
            )}
            <TicketStatus label={getTicketStatusTranslated(intl, status)} status={status} />
          </View>
          {userAssignee && <UserPhoto userFullName={assignee.label} userPhotoUrl={assignee.photoUrl} />}
        </View>
      }
    />
  );
}

/** Hidden for unknown statuses. */
function TicketStatus({ label, status }: { label?: string; status?: SupportTicketStatus }) {
  const { onSurface12, onSurface38 } = useThemeNative();
  if (!label || !status) return null;
  const looks: Record<SupportTicketStatus, [color: string, background: string]> = {
    new: [fixedColors.warning, fixedColors.warningTint],
    inProgress: [fixedColors.inProgress, fixedColors.inProgressTint],
    solved: [fixedColors.success, fixedColors.successTint],
    closed: [onSurface38, onSurface12],
  };
  const [color, background] = looks[status];
  return (
    <View style={styles.status}>
      <Badge label={label} styleBackgroundColor={background} styleColor={color} />
    </View>
  );
}

const styles = StyleSheet.create({
  lowerLines: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  status: { flexDirection: 'row' },
});
