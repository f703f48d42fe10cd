import { Avatar } from '#/components/avatars';
import { fontMedium, fontRegular } from '#/components/fonts';
import { HeaderForPages } from '#/components/headers';
import { MaterialIconPrimary } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { Button3Lines } from '#/components/list-buttons';
import { SectionGroupFlatList } from '#/components/lists';
import { useFocusEffect } from '#/components/navigation';
import { PageBodyErrorNoPermission, PageBodyNoData, PagedListEnd } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { BUTTON_3_LINES_HEIGHT } from '#/components/row-heights';
import { useThemeNative } from '#/components/theme';
import { trackMixpanelEvent } from '#/device/analytics';
import { getUserLabel } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Chat, ChatMessage } from '#/rules/records/chats';
import { compareTexts } from '#/rules/text-order';
import { isMessageUnreadByMe } from '#/shell/chat-list';
import { useChatPages, useChats } from '#/shell/chats';
import { useNow } from '#/shell/clock';
import { MiddlewareLoginRequired, useUserLoggedIn } from '#/shell/login-required';
import { useNetwork } from '#/shell/queries';

import { getChatTime } from './times';

export function PageChatsMain() {
  const intl = useIntl();
  const { chatsEnabled } = useNetwork();
  useFocusEffect(() => trackMixpanelEvent('Page Viewed', { page: 'Chats' }));
  return (
    <>
      <HeaderForPages titleText={intl.formatMessage({ id: 'ABAQyo', defaultMessage: 'Chats' })} />
      <MiddlewareLoginRequired>
        {chatsEnabled ? <PageBody /> : <PageBodyErrorNoPermission />}
      </MiddlewareLoginRequired>
    </>
  );
}

type StartedChat = Chat & { lastMessage: ChatMessage };

function PageBody() {
  const intl = useIntl();
  const { id: userRef } = useUserLoggedIn();
  const { chats } = useChats();
  const list = useChatPages();
  const started = chats
    .filter((chat): chat is StartedChat => Boolean(chat.lastMessage))
    .sort((a, b) => compareTexts(b.lastMessage.createDate, a.lastMessage.createDate));
  return (
    <SectionGroupFlatList
      items={started}
      keyExtractor={({ userRefInterlocutor }) => userRefInterlocutor}
      rowHeight={BUTTON_3_LINES_HEIGHT}
      renderRow={({ item }) => <Button3LinesChat chat={item} userRef={userRef} />}
      ListEmptyComponent={
        <PageBodyQuery query={list} errorText={{ id: 'YJX+r0', defaultMessage: "Couldn't load" }}>
          <PageBodyNoData
            image={<IconNoChats />}
            title={intl.formatMessage({ id: 'M+egp/', defaultMessage: 'No chats' })}
            text={intl.formatMessage({
              id: 'a0o35T',
              defaultMessage: 'Send someone a message to start a conversation.',
            })}
          />
        </PageBodyQuery>
      }
      ListFooterComponent={<PagedListEnd {...list} />}
    />
  );
}

export function IconNoChats() {
  return <MaterialIconPrimary name="chat-bubble-outline" size={60} />;
}

function Button3LinesChat({
  chat: { lastMessage, seenDateOwner, userInterlocutor, userRefInterlocutor },
  userRef,
}: {
  chat: StartedChat;
  userRef: string;
}) {
  const intl = useIntl();
  const { onBackground, onSurfaceVariant } = useThemeNative();
  const isUnread = isMessageUnreadByMe({ lastMessage, seenDateOwner, userRef });
  const color = isUnread ? onBackground : onSurfaceVariant;
  const font = isUnread ? fontMedium : fontRegular;
  const { label, photoUrl } = getUserLabel({ intl, user: userInterlocutor });
  return (
    <Button3Lines
      href={fillPath('/suite/chats/:userId', { userId: userRefInterlocutor })}
      renderIconLeft={() => <Avatar label={label} size={56} url={photoUrl} />}
      line1Text={label}
      line1Style={font}
      line1StyleColor={color}
      line2Text={lastMessage.attachment ? lastMessage.attachment.name : lastMessage.text}
      line2NumberOfLines={2}
      line2Style={[font, { lineHeight: 20 }]}
      line2StyleColor={color}
      value={getChatTime(intl, lastMessage.createDate, useNow())}
      valueStyle={{ ...font, color }}
    />
  );
}
