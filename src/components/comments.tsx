import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, Text, View, type TextProps, type ViewProps } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { isRightToLeft } from '#/device/direction';
import { Swipeable } from '#/device/swipeable';
import { formatDateTimeRelative } from '#/rules/date-texts';
import type { Instant } from '#/rules/dates';
import { getUserLabel } from '#/rules/names';
import type { User } from '#/rules/records/users';

import { fontMaterialStyles, fontMedium } from './fonts';
import { afterTwoFrames } from './frames';
import { MaterialIcon } from './icons';
import { useIntl } from './intl';
import { UserPhoto } from './list-buttons';
import { isEmptyNode } from './nodes';
import { usePress } from './press';
import { getProfileHref } from './profile-links';
import { ActionLink, TextRich } from './rich-text/text-rich';
import { TEXT_LENGTH_MAX, type TextToken } from './rich-text/text-tokens';
import { fixedColors, getRipple32Color, useThemeNative } from './theme';
import { Touchable } from './touchable';

export const ACTIVITY_COMMENT_USER_PHOTO_DIAMETER = 40;

type ActivityCommentProps = ViewProps & {
  user?: User | null;
  text?: ReactNode;
  renderHashtag?: (token: TextToken) => ReactNode;
  renderMention?: (token: TextToken) => ReactNode;
  media?: ReactNode;
  commentDate: string;
  actions?: ReactNode;
};

export function ActivityCommentSwipeable({
  date,
  now,
  onCommentDelete,
  ...comment
}: Omit<ActivityCommentProps, 'commentDate'> & { date: string; now: Instant; onCommentDelete?: () => void }) {
  const intl = useIntl();
  const commentDate = formatDateTimeRelative(intl, date, { style: 'narrow' }, now);
  const content = <ActivityComment {...comment} commentDate={commentDate} />;
  if (!onCommentDelete) return content;

  const renderDelete: RenderActions = (progress, _, row) => (
    <DeleteAction progress={progress} row={row} onPress={onCommentDelete} />
  );
  return (
    <GestureHandlerRootView style={styles.swipeable}>
      <Swipeable
        friction={2}
        leftThreshold={40}
        rightThreshold={40}
        {...(isRightToLeft() ? { renderLeftActions: renderDelete } : { renderRightActions: renderDelete })}
      >
        {content}
      </Swipeable>
    </GestureHandlerRootView>
  );
}

type RenderActions = NonNullable<ComponentProps<typeof Swipeable>['renderRightActions']>;
type ActionsPlace = Parameters<RenderActions>;

function DeleteAction({
  progress,
  row,
  onPress,
}: {
  progress: ActionsPlace[0];
  row: ActionsPlace[2];
  onPress: () => void;
}) {
  const intl = useIntl();
  const { error } = useThemeNative();
  const isLeft = isRightToLeft();
  const slideIn = useAnimatedStyle(() => ({
    display: progress.get() > 0 ? 'flex' : 'none',
    transform: [{ translateX: (1 - progress.get()) * (isLeft ? -DELETE_WIDTH : DELETE_WIDTH) }],
  }));
  return (
    // Only the icon slides in: keyboards and screen readers can't swipe, and need the button in place.
    <Touchable
      aria-label={intl.formatMessage({ id: 'K3r6DQ', defaultMessage: 'Delete' })}
      rippleColor={getRipple32Color(fixedColors.white)}
      style={styles.delete}
      onPress={() => {
        row.close();
        // The row must still be mounted when it begins to close.
        afterTwoFrames(onPress);
      }}
    >
      <Animated.View style={[styles.deleteIcon, { backgroundColor: error }, slideIn]}>
        <MaterialIcon name="delete" color={fixedColors.white} />
      </Animated.View>
    </Touchable>
  );
}

const DELETE_WIDTH = 60;

export function ActivityComment({
  user,
  text,
  renderHashtag,
  renderMention,
  media,
  commentDate,
  actions,
  ...props
}: ActivityCommentProps) {
  const intl = useIntl();
  const { onSurfaceVariant } = useThemeNative();
  const author = user && {
    ...getUserLabel({ intl, user }),
    href: getProfileHref(user.id),
  };
  const words = !isEmptyNode(text) && (
    <TextRich Text={SelectableText} renderHashtag={renderHashtag} renderMention={renderMention}>
      {text}
    </TextRich>
  );
  const isLong = typeof text === 'string' && text.length > TEXT_LENGTH_MAX;
  return (
    <View {...props} style={styles.comment}>
      <View style={styles.photo}>
        {author && (
          <UserPhoto
            diameter={ACTIVITY_COMMENT_USER_PHOTO_DIAMETER}
            href={author.href}
            userFullName={author.label}
            userPhotoUrl={author.photoUrl}
          />
        )}
      </View>
      <View style={styles.content}>
        <SelectableText>
          {author && (
            <>
              <ActionLink href={author.href} style={fontMaterialStyles.textAppearanceLabelLarge}>
                {/* Isolated: the name must not set the direction of the whole text. */}
                {`\u2068${author.label}\u2069`}
              </ActionLink>{' '}
            </>
          )}
          {!isLong && words}
        </SelectableText>
        {isLong && words}
        {media}
        <View style={styles.footer}>
          <Text
            maxFontSizeMultiplier={1.5}
            numberOfLines={1}
            style={[
              fontMaterialStyles.textAppearanceBodySmall,
              styles.footerItem,
              { color: onSurfaceVariant },
            ]}
          >
            {commentDate}
          </Text>
          {actions}
        </View>
      </View>
    </View>
  );
}

export function CommentText(props: Pick<TextProps, 'children' | 'selectable'>) {
  const { onBackground } = useThemeNative();
  return <Text {...props} style={[fontMaterialStyles.textAppearanceBodyMedium, { color: onBackground }]} />;
}

function SelectableText({ children }: { children?: ReactNode }) {
  return <CommentText selectable>{children}</CommentText>;
}

export function ActivityCommentAction({
  label,
  isActive,
  isFirst = false,
  onPress,
}: {
  label: string;
  isActive?: boolean;
  isFirst?: boolean;
  onPress: () => void;
}) {
  const { onSurfaceVariant, primary } = useThemeNative();
  return (
    <Text
      role="button"
      aria-pressed={isActive}
      accessibilityState={{ selected: isActive }}
      maxFontSizeMultiplier={1.5}
      numberOfLines={1}
      onPress={usePress({ onPress })}
      style={[
        fontMaterialStyles.textAppearanceBodySmall,
        fontMedium,
        styles.footerItem,
        styles.action,
        isFirst && styles.firstAction,
        { color: isActive ? primary : onSurfaceVariant },
      ]}
    >
      {label}{' '}
    </Text>
  );
}

const styles = StyleSheet.create({
  // Replaces the default `flex: 1`, which fills the page.
  swipeable: { width: '100%' },
  delete: { width: DELETE_WIDTH },
  deleteIcon: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  comment: { flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingTop: 4 },
  photo: { width: ACTIVITY_COMMENT_USER_PHOTO_DIAMETER, height: ACTIVITY_COMMENT_USER_PHOTO_DIAMETER },
  content: { flex: 1, overflow: 'hidden' },
  footer: { flexDirection: 'row', marginStart: -6, overflow: 'hidden' },
  // Not above the text, whose last line may have links.
  footerItem: { paddingTop: 8, paddingBottom: 16, paddingHorizontal: 6 },
  action: { minWidth: 48 },
  // Its touch area covers the end of the date, which can't be pressed.
  firstAction: { marginStart: -20, paddingStart: 26 },
});
