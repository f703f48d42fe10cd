import { useDeferredValue, type ReactNode } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';

import { isConnectionError } from '#/rules/exceptions';
import type { AppIntl, Message } from '#/rules/intl';

import { ButtonRound } from './buttons';
import { fontMaterialStyles } from './fonts';
import { useIntl } from './intl';
import { useNavigation } from './navigation';
import { isEmptyNode } from './nodes';
import { BUTTON_FULL_HEIGHT } from './row-heights';
import { Spinner } from './spinner';
import { useThemeNative } from './theme';

type SectionNoDataProps = Omit<ViewProps, 'style'> & {
  image?: ReactNode;
  largeTitle?: string;
  title?: string;
  text?: ReactNode;
  button?: ReactNode;
  notice?: string;
  noticeButton?: ReactNode;
  titleColor?: string;
  textColor?: string;
};

export function SectionNoData({
  image,
  largeTitle,
  title,
  text,
  children,
  button,
  notice,
  noticeButton,
  titleColor,
  textColor,
  ...props
}: SectionNoDataProps) {
  const theme = useThemeNative();
  const titleStyle = [styles.text, { color: titleColor || theme.onBackground }];
  const textStyle = [styles.text, { color: textColor || theme.onSurfaceVariant }];
  return (
    <View {...props} style={styles.block}>
      {!isEmptyNode(image) && <View style={styles.holderCenter}>{image}</View>}
      {!isEmptyNode(largeTitle) && (
        <Text
          role="heading"
          style={[fontMaterialStyles.textAppearanceHeadlineSmall, titleStyle, styles.largeTitle]}
        >
          {largeTitle}
        </Text>
      )}
      {!isEmptyNode(title) && (
        <Text role="heading" style={[fontMaterialStyles.textAppearanceTitleMedium, titleStyle]}>
          {title}
        </Text>
      )}
      {!isEmptyNode(text) && (
        <Text style={[fontMaterialStyles.textAppearanceBodyMedium, textStyle]}>{text}</Text>
      )}
      {!isEmptyNode(children) && <View style={styles.holder}>{children}</View>}
      {!isEmptyNode(button) && <View style={styles.buttons}>{button}</View>}
      {!isEmptyNode(notice) && (
        <Text style={[fontMaterialStyles.textAppearanceBodySmall, textStyle]}>{notice}</Text>
      )}
      {!isEmptyNode(noticeButton) && <View style={styles.buttons}>{noticeButton}</View>}
    </View>
  );
}

export function PageBodyNoData(props: SectionNoDataProps) {
  return (
    <View style={styles.page}>
      <SectionNoData {...props} />
    </View>
  );
}

export function PageBodyLoading({
  styleColor,
  text,
}: {
  styleColor?: string;
  text?: string;
  /** Ignored. */
  button?: ReactNode;
}) {
  const theme = useThemeNative();
  // Screen readers announce changes in a live region, not its first content.
  const lateText = useDeferredValue(text, '');
  return (
    <View aria-live="polite" style={[styles.page, styles.loading]}>
      <Spinner color={styleColor || theme.onBackground} />
      {!isEmptyNode(lateText) && (
        <Text
          style={[
            fontMaterialStyles.textAppearanceBodyMedium,
            styles.text,
            styles.loadingText,
            { color: theme.onSurfaceVariant },
          ]}
        >
          {lateText}
        </Text>
      )}
    </View>
  );
}

type PageBodyErrorProps = SectionNoDataProps & { onRetry?: () => void };

export function PageBodyError({ title, onRetry, button, ...props }: PageBodyErrorProps) {
  const intl = useIntl();
  const retryButton = onRetry && (
    <ButtonRound label={intl.formatMessage({ id: '62nsdy', defaultMessage: 'Retry' })} onPress={onRetry} />
  );
  return (
    <PageBodyNoData
      {...props}
      title={title ?? intl.formatMessage({ id: 'Ecvx8O', defaultMessage: 'Something happened' })}
      button={button === undefined ? retryButton : button}
    />
  );
}

export function PageBodyLoadError({
  error,
  text,
  onRetry,
  ...colors
}: Pick<PageBodyErrorProps, 'onRetry' | 'titleColor' | 'textColor'> & { error: unknown; text: Message }) {
  const intl = useIntl();
  return (
    <PageBodyError
      {...colors}
      text={getLoadErrorText(intl, error, text)}
      // A `SyntaxError` comes from a proxy's page in place of JSON: its message means nothing to a member.
      notice={error instanceof Error && !(error instanceof SyntaxError) ? error.message : undefined}
      onRetry={onRetry}
    />
  );
}

export function SectionLoadError({
  error,
  text = { id: 'YJX+r0', defaultMessage: "Couldn't load" },
  onRetry,
}: {
  error: unknown;
  text?: Message;
  onRetry: () => void;
}) {
  const intl = useIntl();
  return (
    <SectionNoData
      text={getLoadErrorText(intl, error, text)}
      button={
        <ButtonRound
          label={intl.formatMessage({ id: '62nsdy', defaultMessage: 'Retry' })}
          onPress={onRetry}
        />
      }
    />
  );
}

function getLoadErrorText(intl: AppIntl, error: unknown, text: Message): string {
  const failure = intl.formatMessage(text);
  if (!isConnectionError(error)) return failure;
  const advice = intl.formatMessage({ id: 'OBhbPc', defaultMessage: 'Check the internet and try again.' });
  return `${failure.replace(/(?<![.。!])$/, '.')} ${advice}`;
}

export function PageBodyNotLoaded() {
  const intl = useIntl();
  return (
    <PageBodyError
      text={intl.formatMessage({
        id: 'FQH67W',
        defaultMessage: 'Something went wrong. Check internet connection.',
      })}
    />
  );
}

export function PageBodyErrorNoPermission({ title, ...props }: PageBodyErrorProps) {
  const intl = useIntl();
  return (
    <PageBodyError
      {...props}
      title={title ?? intl.formatMessage({ id: 'ZgsEsn', defaultMessage: 'No permission' })}
      text={intl.formatMessage({
        id: 'components-page-body-error-no-permission-text',
        defaultMessage: "You don't have permission to access this page.",
      })}
    />
  );
}

export function PageBodyLoginRequired({ title, text, button, ...props }: SectionNoDataProps) {
  const intl = useIntl();
  const navigation = useNavigation();
  const loginButton = (
    <ButtonRound
      label={intl.formatMessage({ id: 'odXlk8', defaultMessage: 'Log in' })}
      onPress={() => navigation.navigate('ModalAuthPopup')}
    />
  );
  return (
    <PageBodyNoData
      {...props}
      title={title ?? intl.formatMessage({ id: 'ejcWIJ', defaultMessage: 'Log in required' })}
      text={
        text ??
        intl.formatMessage({ id: 'y5Yh+o', defaultMessage: 'Please authenticate to access the page.' })
      }
      button={button === undefined ? loginButton : button}
    />
  );
}

export function SectionItemNotFound() {
  const intl = useIntl();
  const { onBackground } = useThemeNative();
  return (
    <View style={[styles.center, { height: BUTTON_FULL_HEIGHT }]}>
      <Text style={[fontMaterialStyles.textAppearanceBodyMedium, styles.textCenter, { color: onBackground }]}>
        {intl.formatMessage({ id: 'bz4Mm+', defaultMessage: 'Nothing found' })}
      </Text>
    </View>
  );
}

export function SectionEmptyWithHeight({
  text,
  button,
  styleHeight = BUTTON_FULL_HEIGHT,
}: {
  text?: ReactNode;
  button?: ReactNode;
  styleHeight?: number;
}) {
  const { onBackground } = useThemeNative();
  return (
    <View style={[styles.center, { height: styleHeight }]}>
      <Text
        style={[
          fontMaterialStyles.textAppearanceBodyMedium,
          styles.text,
          styles.emptyText,
          { color: onBackground },
        ]}
      >
        {isEmptyNode(text) ? ' ' : text}
      </Text>
      {!isEmptyNode(button) && <View style={styles.emptyButton}>{button}</View>}
    </View>
  );
}

/** Has one height until the last page: a change would make `onEndReached` refetch a failing page forever. */
export function PagedListEnd({
  error,
  hasMore,
  isLoadingMore,
  loadMore,
}: {
  error?: unknown;
  hasMore: boolean;
  isLoadingMore: boolean;
  loadMore?: () => void;
}) {
  const intl = useIntl();
  const { onSurfaceVariant } = useThemeNative();
  if (!hasMore) return null;
  return (
    <View style={styles.end}>
      {isLoadingMore && <SpinnerWithMargin8 />}
      {!isLoadingMore && !!error && (
        <>
          <Text
            numberOfLines={2}
            style={[fontMaterialStyles.textAppearanceBodyMedium, styles.endText, { color: onSurfaceVariant }]}
          >
            {intl.formatMessage({ id: 'YJX+r0', defaultMessage: "Couldn't load" })}
          </Text>
          <ButtonRound
            typeAndroid="text"
            label={intl.formatMessage({ id: '62nsdy', defaultMessage: 'Retry' })}
            onPress={loadMore}
          />
        </>
      )}
    </View>
  );
}

export function SpinnerWithMargin8() {
  return <Spinner size={20} style={styles.spinner} />;
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  block: {
    width: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    paddingVertical: 8,
    overflow: 'hidden',
  },
  holder: { width: '100%' },
  holderCenter: { width: '100%', alignItems: 'center' },
  buttons: { width: '100%', alignItems: 'center', gap: 16, paddingHorizontal: 8 },
  text: { maxWidth: '80%', textAlign: 'center' },
  textCenter: { textAlign: 'center' },
  largeTitle: { paddingVertical: 8 },
  loading: { paddingVertical: 8 },
  loadingText: { paddingVertical: 8 },
  center: { width: '100%', alignItems: 'center', justifyContent: 'center' },
  emptyText: { paddingVertical: 4 },
  emptyButton: { width: '100%', flexShrink: 0, alignItems: 'center', justifyContent: 'center', padding: 8 },
  spinner: { marginVertical: 8 },
  end: {
    height: BUTTON_FULL_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
  },
  endText: { flexShrink: 1 },
});
