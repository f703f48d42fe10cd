import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { AccessibilityInfo, Pressable, StyleSheet, Text, View } from 'react-native';

import { Avatar } from '#/components/avatars';
import { ActivityCommentNewForm } from '#/components/comment-composer';
import { fontMaterialStyles } from '#/components/fonts';
import { afterTwoFrames } from '#/components/frames';
import { HeaderForPages } from '#/components/headers';
import { withImageViewer, type ImageViewerInputs } from '#/components/image-viewer';
import { useIntl } from '#/components/intl';
import { SafeAreaView } from '#/components/layout';
import { ModalBodyKeyboardAvoidingViewColumn } from '#/components/modal-bodies';
import { useIsFocused, useRoute } from '#/components/navigation';
import { PageBodyErrorNoPermission, PageBodyNoData, PagedListEnd } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { usePress } from '#/components/press';
import { getProfileHref } from '#/components/profile-links';
import { useTask } from '#/components/task';
import { useThemeNative } from '#/components/theme';
import { getAppState, useAppStateChange } from '#/device/app-state';
import { FlatList } from '#/device/flat-list';
import { getUserLabel, isStringTrimmedEmpty } from '#/rules/names';
import type { Chat } from '#/rules/records/chats';
import type { User } from '#/rules/records/users';
import { AttachMenu } from '#/shell/attach-menu';
import { useChats } from '#/shell/chats';
import { MiddlewareLoginRequired, useUserLoggedIn } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useNetwork } from '#/shell/queries';
import { useIsStillSignedIn, usePageState } from '#/shell/session';

import { Message, type MessageActions } from './bubble';
import { IconNoChats } from './chats-page';
import type { ChatEntry } from './entries';
import { useConversation, useInterlocutor } from './queries';

export function PageChatMain() {
  const intl = useIntl();
  const { chatsEnabled } = useNetwork();
  const { userId } = useRoute<{ userId: string }>().params;
  const { chat, interlocutor } = useInterlocutor(userId);
  useTrackMixpanelPageViewedEvent({ page: 'Chat Main' });

  const getBody = () => {
    if (!chatsEnabled) return <PageBodyErrorNoPermission />;
    if (interlocutor?.restricted) return <Unavailable userId={userId} />;
    if (interlocutor?.blocked) {
      return (
        <PageBodyNoData text={intl.formatMessage({ id: 'kzaQZ+', defaultMessage: 'The user is blocked.' })} />
      );
    }
    return <Conversation chat={chat} interlocutor={interlocutor} userId={userId} />;
  };
  return (
    <>
      <HeaderForPageChat interlocutor={interlocutor} userId={userId} />
      <MiddlewareLoginRequired>{getBody()}</MiddlewareLoginRequired>
    </>
  );
}

function Unavailable({ userId }: { userId: string }) {
  const intl = useIntl();
  // A last message from before the block would stay unread, and in the badges, for good.
  useReadMarks(userId, undefined, useIsLooking());
  return (
    <PageBodyNoData
      text={intl.formatMessage({ id: '3iVs1z', defaultMessage: 'The user is not available.' })}
    />
  );
}

function HeaderForPageChat({ interlocutor, userId }: { interlocutor: User | undefined; userId: string }) {
  const intl = useIntl();
  const { label, photoUrl } = getUserLabel({ intl, user: interlocutor });
  return (
    <HeaderForPages titleText={() => <HeaderPerson name={label} photoUrl={photoUrl} userId={userId} />} />
  );
}

function HeaderPerson({
  name,
  photoUrl,
  userId,
}: {
  name: string;
  photoUrl?: string | null;
  userId: string;
}) {
  const { onSurface } = useThemeNative();
  const press = usePress({ href: getProfileHref(userId) });
  return (
    <Pressable role="link" onPress={press} style={styles.person}>
      <View aria-hidden>
        <Avatar label={name} size={40} url={photoUrl} />
      </View>
      <Text
        maxFontSizeMultiplier={1.3}
        numberOfLines={1}
        style={[fontMaterialStyles.textAppearanceTitleLarge, styles.name, { color: onSurface }]}
      >
        {name}
      </Text>
    </Pressable>
  );
}

function Conversation({
  chat,
  interlocutor,
  userId,
}: {
  chat: Chat | undefined;
  interlocutor: User | undefined;
  userId: string;
}) {
  const intl = useIntl();
  const conversation = useConversation({ chat, userId });
  const { entries, sendFile, sendText } = conversation;
  const attachment = useTask('The file was not sent:');
  return (
    <SafeAreaView edges={['right', 'left']}>
      <ModalBodyKeyboardAvoidingViewColumn>
        {entries.length > 0 ? (
          <MessagesList conversation={conversation} interlocutor={interlocutor} userId={userId} />
        ) : (
          <PageBodyQuery query={conversation}>
            <PageBodyNoData
              image={<IconNoChats />}
              title={intl.formatMessage({ id: 'Nb/g9b', defaultMessage: 'No messages' })}
              text={intl.formatMessage({
                id: '6ZGscG',
                defaultMessage: 'Send a message to start a conversation.',
              })}
            />
          </PageBodyQuery>
        )}
        <MessageNewForm
          isLoading={attachment.isRunning}
          userId={userId}
          onPick={(file) => void attachment.run(() => sendFile(file, interlocutor))}
          onSend={(text) => void sendText(text, interlocutor)}
        />
      </ModalBodyKeyboardAvoidingViewColumn>
    </SafeAreaView>
  );
}

function MessageNewForm({
  isLoading,
  userId,
  onPick,
  onSend,
}: {
  isLoading: boolean;
  userId: string;
  onPick: Parameters<typeof AttachMenu>[0]['onPick'];
  onSend: (text: string) => void;
}) {
  const intl = useIntl();
  const [text, editText, readText] = usePageState(`message to ${userId}`, '');
  return (
    <ActivityCommentNewForm
      isLoading={isLoading}
      placeholder={intl.formatMessage({ id: 'T7Ry38', defaultMessage: 'Message' })}
      button={<AttachMenu isDisabled={isLoading} onPick={onPick} />}
      text={text}
      onCommentNewChange={(typed) => editText(() => typed)}
      onCommentNewSubmit={() => {
        // A busy phone delivers the last letters, and a second tap, before the next render.
        const typed = readText();
        editText(() => '');
        if (!isStringTrimmedEmpty(typed)) onSend(typed);
      }}
    />
  );
}

const MessagesList = withImageViewer(function MessagesList({
  conversation,
  interlocutor,
  isImageOpen = false,
  userId,
  onImageOpenPress,
}: ImageViewerInputs & {
  conversation: ReturnType<typeof useConversation>;
  interlocutor: User | undefined;
  userId: string;
}) {
  const { id: userRef } = useUserLoggedIn();
  const { entries, loadMore } = conversation;
  const received = entries.find(({ message }) => message.userRefSender !== userRef);
  const isLooking = useIsLooking() && !isImageOpen;
  useReadMarks(userId, received?.key, isLooking);
  useSayArrivals(received?.message, isLooking);
  const actions = useLatestActions(conversation);
  const listRef = useRef<FlatList<ChatEntry>>(null);
  const [isReadingUp, setIsReadingUp] = useState(false);
  const unsent = entries.find(({ message }) => !('id' in message))?.key;
  useEffect(() => {
    // Any earlier, phones would keep the new message out of view.
    if (unsent) afterTwoFrames(() => listRef.current?.scrollToOffset({ offset: 0, animated: false }));
  }, [unsent]);
  return (
    <FlatList
      ref={listRef}
      inverted
      data={entries}
      keyExtractor={({ key }) => key}
      initialNumToRender={15}
      windowSize={5}
      keyboardShouldPersistTaps="handled"
      // Not at the end of the chat: there, phones would keep a new message out of view.
      maintainVisibleContentPosition={isReadingUp ? { minIndexForVisible: 0 } : undefined}
      contentContainerStyle={styles.messages}
      renderItem={({ item: { key: _, ...entry } }) => (
        <Message
          {...entry}
          actions={actions}
          userRef={userRef}
          userSender={interlocutor}
          onImageOpenPress={onImageOpenPress}
        />
      )}
      ListFooterComponent={
        // Without a loaded page, only the chat's last message and unsent ones show.
        conversation.pages.length === 0 ? (
          <PageBodyQuery query={conversation} />
        ) : (
          <PagedListEnd {...conversation} />
        )
      }
      onEndReached={loadMore}
      onEndReachedThreshold={2}
      onScroll={({ nativeEvent }) => setIsReadingUp(nativeEvent.contentOffset.y > 0)}
    />
  );
});

/** Returns stable functions, or a new message would re-render all others. */
function useLatestActions(actions: MessageActions): MessageActions {
  const latest = useRef(actions);
  useLayoutEffect(() => {
    latest.current = actions;
  });
  const [stable] = useState((): MessageActions => ({
    cancelMessageSending: (tempId) => latest.current.cancelMessageSending(tempId),
    deleteMessage: (id) => latest.current.deleteMessage(id),
    sendMessageAgain: (message) => latest.current.sendMessageAgain(message),
  }));
  return stable;
}

function useIsLooking(): boolean {
  const [isActive, setIsActive] = useState(getAppState() === 'active');
  useAppStateChange((state) => setIsActive(state === 'active'));
  return useIsFocused() && isActive;
}

function useReadMarks(userId: string, newest: string | undefined, isLooking: boolean) {
  const { seeChat } = useChats();
  const isStillSignedIn = useIsStillSignedIn();
  const mark = useEffectEvent(() => {
    if (getAppState() === 'active' && isStillSignedIn()) void seeChat(userId);
  });
  useEffect(() => {
    if (!isLooking) return undefined;
    const timer = setTimeout(() => mark(), 500);
    return () => {
      // Marks it now, too: the timer may not have run, or its request may have failed.
      clearTimeout(timer);
      mark();
    };
  }, [isLooking, newest]);
}

function useSayArrivals(latest: ChatEntry['message'] | undefined, isLooking: boolean) {
  const knownUntil = useRef(latest?.createDate ?? '');
  useEffect(() => {
    if (!latest || latest.createDate <= knownUntil.current) return;
    knownUntil.current = latest.createDate;
    if (isLooking) AccessibilityInfo.announceForAccessibility(latest.text || latest.attachment?.name || '');
  }, [isLooking, latest]);
}

const styles = StyleSheet.create({
  person: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  name: { flexShrink: 1 },
  messages: { paddingVertical: 8 },
});
