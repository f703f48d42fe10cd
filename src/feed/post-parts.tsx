import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { MaterialIconButton } from '#/components/buttons';
import { fontMaterialStyles, useNumberOfLines } from '#/components/fonts';
import { MaterialIconOnSurfaceVariant } from '#/components/icons';
import { ProgressiveImage } from '#/components/images';
import { useIntl } from '#/components/intl';
import { BUTTON_FULL_PHOTO_BIG, UserPhoto } from '#/components/list-buttons';
import { useLinkTo } from '#/components/navigation';
import { Pressable } from '#/components/pressable';
import { Description } from '#/components/rich-text/description';
import { ActionLink, ActionLinkPrimary } from '#/components/rich-text/text-rich';
import { getDomainFromUrl, prependHttp } from '#/components/rich-text/text-tokens';
import { fixedColors, useThemeNative } from '#/components/theme';
import { openURLInAppOrEmbedded } from '#/device/open-address';
import { fillPath } from '#/rules/paths';
import type { FeedPost, Og } from '#/rules/records/feed';

import { getHashtagHref } from './paths';

export function FeedActivityPinned() {
  const intl = useIntl();
  const { onSurfaceVariant } = useThemeNative();
  return (
    <View style={styles.pinned}>
      <View style={styles.pin}>
        <MaterialIconOnSurfaceVariant name="push-pin" size={12} />
      </View>
      <Text
        numberOfLines={1}
        style={[fontMaterialStyles.textAppearanceBodySmall, { color: onSurfaceVariant }]}
      >
        {intl.formatMessage({ id: 'FSZK62', defaultMessage: 'Pinned post' })}
      </Text>
    </View>
  );
}

export function FeedActivityTitle({
  activityHref,
  actionIconActions,
  dateFormatted,
  userFullName,
  userHref,
  userPhotoUrl,
}: {
  activityHref?: string;
  actionIconActions?: ReactNode;
  dateFormatted: string;
  userFullName: string;
  userHref?: string;
  userPhotoUrl?: string | null;
}) {
  const { onSurfaceVariant } = useThemeNative();
  const linkTo = useLinkTo();
  const texts = (
    <>
      <ActionLink
        href={userHref}
        numberOfLines={2}
        style={[fontMaterialStyles.textAppearanceBodyLarge, styles.name]}
      >
        {userFullName}
      </ActionLink>
      <Text
        numberOfLines={useNumberOfLines(1)}
        style={[fontMaterialStyles.textAppearanceBodySmall, { color: onSurfaceVariant }]}
      >
        {dateFormatted}
      </Text>
    </>
  );
  return (
    <View style={styles.title}>
      <UserPhoto href={userHref} userFullName={userFullName} userPhotoUrl={userPhotoUrl} />
      {activityHref ? (
        <Pressable role="link" onPress={() => linkTo(activityHref)} style={styles.titleTexts}>
          {texts}
        </Pressable>
      ) : (
        <View style={styles.titleTexts}>{texts}</View>
      )}
      {actionIconActions}
    </View>
  );
}

export function FeedTextRich({ post: { id, locale, locationRef, text } }: { post: FeedPost }) {
  return (
    <Description
      selectable
      isPaddingLeftAndroid={false}
      locale={locale}
      markdown={text}
      translationPath={fillPath('/feed/v1.0/posts/:id/translation', { id })}
      renderHashtag={({ hashtag, value }) => (
        <ActionLinkPrimary href={getHashtagHref(locationRef, hashtag)}>{value}</ActionLinkPrimary>
      )}
    />
  );
}

export function UrlPreview({
  image,
  isInverted = false,
  title,
  url,
  onClose,
}: Og & {
  /** For a preview on a card. */
  isInverted?: boolean;
  onClose?: () => void;
}) {
  const intl = useIntl();
  const { onBackground, primary, primary5, surface } = useThemeNative();
  const linkTo = useLinkTo();
  const address = /^[a-z]+:/i.test(url) ? url : prependHttp(url);
  return (
    <View style={[styles.preview, { backgroundColor: isInverted ? surface : primary5 }]}>
      <Pressable role="link" onPress={() => openURLInAppOrEmbedded(address, linkTo)}>
        {!!image && <ProgressiveImage styleAspectRatio={40 / 21} url={image} />}
        <View style={[styles.previewTexts, !image && !!onClose && styles.besideClose]}>
          <Text numberOfLines={1} style={[fontMaterialStyles.textAppearanceBodySmall, { color: primary }]}>
            {getDomainFromUrl(url)}
          </Text>
          {!!title && (
            <Text
              numberOfLines={2}
              style={[fontMaterialStyles.textAppearanceTitleMedium, { color: onBackground }]}
            >
              {title}
            </Text>
          )}
        </View>
      </Pressable>
      {onClose && (
        <View style={[styles.close, !!image && styles.closeOverImage]}>
          <MaterialIconButton
            aria-label={intl.formatMessage({ id: 'G/yZLu', defaultMessage: 'Remove' })}
            color={image ? fixedColors.white : undefined}
            iconName="clear"
            onPress={onClose}
          />
        </View>
      )}
    </View>
  );
}

export function FeedUrlPreview(preview: Parameters<typeof UrlPreview>[0]) {
  return (
    <View style={styles.previewInset}>
      <UrlPreview {...preview} />
    </View>
  );
}

const styles = StyleSheet.create({
  pinned: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingBottom: 4 },
  pin: { width: BUTTON_FULL_PHOTO_BIG, alignItems: 'flex-end' },
  title: {
    minHeight: BUTTON_FULL_PHOTO_BIG,
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 16,
    overflow: 'hidden',
  },
  titleTexts: { flex: 1 },
  // No wider than its letters: beside them, a press opens the post.
  name: { alignSelf: 'flex-start' },
  previewInset: { paddingHorizontal: 16, paddingVertical: 4 },
  preview: { borderRadius: 8, overflow: 'hidden' },
  previewTexts: { padding: 8 },
  besideClose: { paddingEnd: 48 },
  close: { position: 'absolute', top: 0, end: 0 },
  closeOverImage: { margin: 4, borderRadius: 20, backgroundColor: fixedColors.scrim },
});
