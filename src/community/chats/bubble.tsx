import { memo } from 'react';
import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { Attachment } from '#/components/attachments';
import { fontMaterialStyles } from '#/components/fonts';
import type { ImageViewerInputs } from '#/components/image-viewer';
import { useIntl } from '#/components/intl';
import { UserPhoto } from '#/components/list-buttons';
import { MenuAnchor, type MenuEntry } from '#/components/menu';
import { longPress } from '#/components/press';
import { getProfileHref } from '#/components/profile-links';
import { ActionLinkOnPrimary, LinkLongPressContext, TextRich } from '#/components/rich-text/text-rich';
import { useThemeNative } from '#/components/theme';
import { copyToClipboard } from '#/device/clipboard';
import { getUserLabel } from '#/rules/names';
import type { ChatMessage, UnsentMessage } from '#/rules/records/chats';
import type { User } from '#/rules/records/users';
import { useNow } from '#/shell/clock';

import type { ChatEntry } from './entries';
import { sentFiles } from './queries';
import { getMessageFooter, getMessageTime } from './times';

export type MessageActions = {
  cancelMessageSending: (tempId: string) => void;
  deleteMessage: (id: string) => void;
  sendMessageAgain: (message: UnsentMessage) => void;
};

type MessageProps = ImageViewerInputs &
  Omit<ChatEntry, 'key'> & { actions: MessageActions; userRef: string; userSender: User | undefined };

export const Message = memo(function Message(props: MessageProps) {
  const isMine = props.message.userRefSender === props.userRef;
  return (
    <View style={[styles.row, props.isLastInGroup && !props.isLastInChat && styles.lastOfRun]}>
      {isMine ? <OwnMessage {...props} /> : <ReceivedMessage {...props} />}
    </View>
  );
});

function ReceivedMessage({ isLastInGroup, message, userSender, onImageOpenPress }: MessageProps) {
  const intl = useIntl();
  const now = useNow();
  const { onSecondaryContainer, onSurfaceVariant, secondaryContainer } = useThemeNative();
  const { label, photoUrl } = getUserLabel({ intl, user: userSender });
  return (
    <>
      <View style={styles.sender}>
        <View style={styles.photo}>
          {isLastInGroup && (
            <UserPhoto
              diameter={PHOTO_SIZE}
              href={getProfileHref(message.userRefSender)}
              userFullName={label}
              userPhotoUrl={photoUrl}
            />
          )}
        </View>
        <Bubble
          backgroundColor={secondaryContainer}
          color={onSecondaryContainer}
          entries={[useCopyEntry(message)]}
          message={message}
          prefix={label}
          onImageOpenPress={onImageOpenPress}
        />
      </View>
      {isLastInGroup && (
        <Text
          numberOfLines={1}
          style={[
            fontMaterialStyles.textAppearanceBodySmall,
            styles.timeOfSender,
            { color: onSurfaceVariant },
          ]}
        >
          {getMessageTime({ createDate: message.createDate, intl, now })}
        </Text>
      )}
    </>
  );
}

function OwnMessage({
  actions,
  isLastInChat,
  isLastInGroup,
  isSeen,
  message,
  onImageOpenPress,
}: MessageProps) {
  const intl = useIntl();
  const now = useNow();
  const { error, onError, onPrimary, onSurfaceVariant, primary } = useThemeNative();
  const isFailed = 'isFailed' in message && message.isFailed === true;
  return (
    <>
      {/* Screen readers tell at once that it could not be sent. */}
      <View aria-live={isFailed ? 'polite' : undefined} collapsable={false} style={styles.own}>
        <Bubble
          isOwn
          backgroundColor={isFailed ? error : primary}
          color={isFailed ? onError : onPrimary}
          fileStyle={isFailed && [styles.failedFile, { borderColor: error }]}
          entries={[useCopyEntry(message), ...useOwnEntries(message, actions)]}
          message={message}
          prefix={
            isFailed ? intl.formatMessage({ id: 'alert-error-title', defaultMessage: 'Error' }) : undefined
          }
          onImageOpenPress={onImageOpenPress}
        />
      </View>
      {isLastInGroup && (
        <Text
          numberOfLines={1}
          style={[fontMaterialStyles.textAppearanceBodySmall, styles.ownTime, { color: onSurfaceVariant }]}
        >
          {getMessageFooter({ createDate: message.createDate, intl, isLastInChat, isSeen, now })}
        </Text>
      )}
    </>
  );
}

function useCopyEntry({ attachment, text }: ChatMessage | UnsentMessage): MenuEntry {
  const intl = useIntl();
  return {
    label: intl.formatMessage({ id: '4l6vz1', defaultMessage: 'Copy' }),
    onPress: () => {
      // An unsent file has no address.
      const copied = attachment ? attachment.url || attachment.name : text;
      void copyToClipboard({ intl, text: copied ?? '' });
    },
  };
}

function useOwnEntries(message: ChatMessage | UnsentMessage, actions: MessageActions): MenuEntry[] {
  const intl = useIntl();
  if ('id' in message) {
    return [
      {
        label: intl.formatMessage({ id: 'K3r6DQ', defaultMessage: 'Delete' }),
        onPress: () => actions.deleteMessage(message.id),
      },
    ];
  }
  const retry = {
    label: intl.formatMessage({ id: 'WefwrP', defaultMessage: 'Retry sending' }),
    onPress: () => actions.sendMessageAgain(message),
  };
  const cancel = {
    label: intl.formatMessage({ id: 'fLW80c', defaultMessage: 'Cancel sending' }),
    onPress: () => actions.cancelMessageSending(message.tempId),
  };
  return message.isFailed ? [retry, cancel] : [cancel];
}

function Bubble({
  backgroundColor,
  color,
  entries,
  fileStyle,
  isOwn = false,
  message: { attachment, text },
  prefix,
  onImageOpenPress,
}: ImageViewerInputs & {
  backgroundColor: string;
  color: string;
  entries: MenuEntry[];
  fileStyle?: StyleProp<ViewStyle>;
  isOwn?: boolean;
  message: ChatMessage | UnsentMessage;
  /** For screen readers: its sender, or that it failed. */
  prefix?: string;
}) {
  const label = [prefix, attachment ? attachment.name : text].filter(Boolean).join(': ');
  return (
    <MenuAnchor entries={entries} style={[styles.bubble, attachment && fileStyle]}>
      {(open) =>
        attachment ? (
          <Attachment
            attachment={{ ...attachment, path: sentFiles.get(attachment.key) }}
            label={label}
            radius={RADIUS}
            onImageOpenPress={onImageOpenPress}
            onLongPress={open}
          />
        ) : (
          // Not selectable: on phones the text would take the long press.
          <Pressable
            role="article"
            aria-label={label}
            {...longPress(open)}
            style={[styles.text, { backgroundColor }]}
          >
            <Text style={[fontMaterialStyles.textAppearanceBodyMedium, { color }]}>
              <LinkLongPressContext value={open}>
                <TextRich ActionLink={isOwn ? ActionLinkOnPrimary : undefined}>{text}</TextRich>
              </LinkLongPressContext>
            </Text>
          </Pressable>
        )
      }
    </MenuAnchor>
  );
}

const PHOTO_SIZE = 30;
const RADIUS = 16;

const styles = StyleSheet.create({
  row: { paddingHorizontal: 16, paddingVertical: 2 },
  lastOfRun: { marginBottom: 8 },
  sender: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  photo: { width: PHOTO_SIZE },
  timeOfSender: { marginStart: PHOTO_SIZE + 8, marginTop: 4 },
  own: { flexDirection: 'row', justifyContent: 'flex-end' },
  ownTime: { alignSelf: 'flex-end', marginTop: 4 },
  bubble: { maxWidth: '80%' },
  failedFile: { borderRadius: RADIUS + 4, borderWidth: 4 },
  text: { borderRadius: RADIUS, paddingHorizontal: 12, paddingVertical: 8 },
});
