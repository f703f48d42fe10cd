import { StyleSheet, Text, View } from 'react-native';

import { ButtonRound } from '#/components/buttons';
import { fontMaterialStyles } from '#/components/fonts';
import { MaterialIconFilled } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { usePress } from '#/components/press';
import { useThemeNative } from '#/components/theme';
import type { AppIntl } from '#/rules/intl';
import { pluralText } from '#/rules/plurals';

export function FeedActivityBarBottom({
  commentsCount,
  commentsHref,
  hasCommentPermission,
  hasCommentsAccess,
  isLiked,
  likesCount,
  onActivityCommentNewFocus,
  onActivityLikeToggle,
  onActivityLikesOpen,
}: {
  commentsCount: number;
  commentsHref?: string;
  hasCommentPermission: boolean;
  hasCommentsAccess: boolean;
  isLiked: boolean;
  likesCount: number;
  onActivityCommentNewFocus: () => void;
  onActivityLikeToggle: () => void;
  onActivityLikesOpen: () => void;
}) {
  const intl = useIntl();
  const hasLikes = likesCount > 0;
  const hasComments = hasCommentsAccess && commentsCount > 0;
  return (
    <>
      {(hasLikes || hasComments) && (
        <View style={styles.counts}>
          {hasLikes && (
            <Count label={displayFeedLikesLabel({ intl, likes: likesCount })} onPress={onActivityLikesOpen} />
          )}
          {hasComments && (
            <Count label={displayFeedCommentsLabel({ comments: commentsCount, intl })} href={commentsHref} />
          )}
        </View>
      )}
      <View style={styles.buttonsPlace}>
        <View style={styles.buttons}>
          <ButtonRound
            isPressed={isLiked}
            label={intl.formatMessage({ id: 'utils-stream-comments-like', defaultMessage: 'Like' })}
            renderIcon={(icon) => (
              <MaterialIconFilled {...icon} name={isLiked ? 'favorite' : 'favorite-border'} />
            )}
            style={styles.like}
            typeAndroid="filled-tonal"
            onPress={onActivityLikeToggle}
          />
          {hasCommentPermission && (
            <ButtonRound
              iconName="comment"
              label={intl.formatMessage({ id: 'utils-stream-comments-comment', defaultMessage: 'Comment' })}
              style={styles.comment}
              typeAndroid="filled-tonal"
              onPress={onActivityCommentNewFocus}
            />
          )}
        </View>
      </View>
    </>
  );
}

export function displayFeedLikesLabel({ intl, likes }: { intl: AppIntl; likes: number }): string {
  const word = pluralText(intl, likes, {
    one: { id: 'like-one', defaultMessage: 'like' },
    few: { id: 'likes-few', defaultMessage: 'likes' },
    other: { id: 'likes-other', defaultMessage: 'likes' },
  });
  return `${likes} ${word}`;
}

export function displayFeedCommentsLabel({ comments, intl }: { comments: number; intl: AppIntl }): string {
  const word = pluralText(intl, comments, {
    one: { id: 'comment-one', defaultMessage: 'comment' },
    few: { id: 'comments-few', defaultMessage: 'comments' },
    other: { id: 'comments-other', defaultMessage: 'comments' },
  });
  return `${comments} ${word}`;
}

function Count({ label, ...pressing }: { label: string; href?: string; onPress?: () => void }) {
  const { onSurfaceVariant } = useThemeNative();
  const press = usePress(pressing);
  return (
    <Text
      numberOfLines={1}
      role={press && 'button'}
      onPress={press}
      style={[fontMaterialStyles.textAppearanceLabelLarge, styles.count, { color: onSurfaceVariant }]}
    >
      {label}
    </Text>
  );
}

const styles = StyleSheet.create({
  // Large touch areas, overlapping those of the buttons below.
  counts: { flexDirection: 'row', gap: 4, marginBottom: -12, paddingHorizontal: 10 },
  count: { flexShrink: 1, paddingHorizontal: 6, paddingVertical: 14 },
  // On a wrapper: phones would include these paddings in the 49% of `comment`.
  buttonsPlace: { paddingHorizontal: 16, paddingVertical: 8 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  like: { flexGrow: 1 },
  comment: { minWidth: '49%' },
});
