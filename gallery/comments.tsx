import { useState } from 'react';

import { Attachment, File } from '#/components/attachments';
import { ActivityCommentNewForm } from '#/components/comment-composer';
import { ActivityCommentAction, ActivityCommentSwipeable } from '#/components/comments';
import { withImageViewer } from '#/components/image-viewer';
import { useIntl } from '#/components/intl';
import { TextWrapper } from '#/components/layout';
import { UserPhoto } from '#/components/list-buttons';
import { ActionLinkPrimary } from '#/components/rich-text/text-rich';
import type { ChatAttachment } from '#/rules/records/chats';
import { AttachMenu } from '#/shell/attach-menu';
import { NetworkContext } from '#/shell/queries';
import { useUpload, type PickedFile } from '#/shell/uploads';

import { Case, GalleryPage } from './frame';
import { clip, picture, portrait } from './pictures';

type Entry = {
  id: number;
  date: string;
  text?: string;
  attachment?: Omit<ChatAttachment, 'key'>;
  isMine: boolean;
};

const now = new Date().toISOString();
const ada = { id: '7', name: 'Ada', surname: 'Lind', photoUrl: portrait };
const boris = { id: '8', name: 'Борис', surname: 'Петров' };
const network = { id: 'demo', title: 'Demo', domain: 'https://lantern.example', subdomain: 'lantern' };

const texts: Record<string, string[]> = {
  en: [
    'The roof is open! Plans: https://example.com/plans #rooftop',
    'Thanks @7, see you there. ' + 'It will be a long evening. '.repeat(6),
  ],
  ar: ['السطح مفتوح الآن! الأسعار: https://example.com/plans #السطح', 'شكرا @7، إلى اللقاء. '.repeat(8)],
};

export default function GalleryComments() {
  return (
    <NetworkContext value={network}>
      <GalleryPage>
        <Case label="ActivityCommentNewForm, AttachMenu, ActivityCommentSwipeable: one's own can be swiped away">
          <Conversation />
        </Case>
        <Case label="Composer: plain, sending">
          <Composer text="#hashtags and @mentions are plain, desk@example.com is not" />
          <Composer isLoading text="Being sent" />
        </Case>
        <Case label="A comment without an author; one made to harm">
          <ActivityCommentSwipeable date={now} now={now} text="Nobody wrote this" />
          {location.search.includes('long') && (
            <ActivityCommentSwipeable
              date={now}
              now={now}
              text={'@anna 😀 #tag https://example.com/a '.repeat(2500)}
              user={ada}
            />
          )}
        </Case>
        <Case row label="File: with and without a size">
          <File name="Floor plan.pdf" size={1536} />
          <File name="A name that is much too long to fit into the card of a file on a phone.docx" />
        </Case>
        <Case label="Attachment: wide, small, without end, a video, no size, not sent yet">
          <Attachments />
        </Case>
      </GalleryPage>
    </NetworkContext>
  );
}

const Conversation = withImageViewer(function Conversation({ onImageOpenPress }) {
  const { locale } = useIntl();
  const [entries, setEntries] = useState<Entry[]>(() =>
    (texts[locale] ?? texts.en!).map((text, id) => ({ id, date: now, text, isMine: id === 1 })),
  );
  const [text, setText] = useState('');
  const [sending, setSending] = useState(0);
  const upload = useUpload({ path: '/chats/v1.0/attachments/upload_url', record: 'attachment' });

  const add = (entry: Pick<Entry, 'attachment' | 'text'>) =>
    setEntries((before) => [...before, { ...entry, id: Date.now(), date: now, isMine: true }]);
  const send = async (picked: PickedFile) => {
    setSending((count) => count + 1);
    const key = await upload(picked);
    const { file, height, width } = picked;
    add({ attachment: { ...file, height, width, mime: file.type, url: `/storage/${key}` } });
    setSending((count) => count - 1);
  };
  const renderLink = (label: string) => <ActionLinkPrimary href="/suite/7">{label}</ActionLinkPrimary>;

  return (
    <>
      {entries.map(({ id, date, attachment, isMine, ...entry }) => (
        <ActivityCommentSwipeable
          key={id}
          actions={
            <>
              <ActivityCommentAction isActive label="3 likes" onPress={() => console.info('liked')} />
              <ActivityCommentAction label="Reply" onPress={() => setText('@ada ')} />
            </>
          }
          date={date}
          now={now}
          media={attachment && <Attachment radius={8} {...{ attachment, onImageOpenPress }} />}
          renderHashtag={({ value }) => renderLink(value)}
          renderMention={({ mention }) => renderLink(mention === '7' ? 'Ada Lind' : `@${mention}`)}
          text={entry.text}
          user={isMine ? ada : boris}
          onCommentDelete={
            isMine ? () => setEntries((before) => before.filter((one) => one.id !== id)) : undefined
          }
        />
      ))}
      <ActivityCommentNewForm
        isHashtagSupported
        button={<AttachMenu isDisabled={sending > 0} onPick={(file) => void send(file)} />}
        isLoading={sending > 0}
        isMentionValid={(mention) => mention === 'ada'}
        placeholder="Add a comment..."
        renderPhoto={({ size }) => (
          <UserPhoto diameter={size} userFullName="Ada Lind" userPhotoUrl={portrait} />
        )}
        text={text}
        onCommentNewChange={setText}
        onCommentNewSubmit={() => {
          add({ text: text.replace('@ada', '@7') });
          setText('');
        }}
      />
    </>
  );
});

function Composer({ text: initial, isLoading }: { text: string; isLoading?: boolean }) {
  const [text, setText] = useState(initial);
  return (
    <ActivityCommentNewForm
      isLoading={isLoading}
      placeholder="Message"
      text={text}
      onCommentNewChange={setText}
      onCommentNewSubmit={() => console.info('sent')}
    />
  );
}

const Attachments = withImageViewer(function Attachments({ onImageOpenPress }) {
  const attachments: Omit<ChatAttachment, 'key'>[] = [
    { name: 'Mountains', mime: 'image/svg+xml', url: picture, width: 800, height: 400 },
    { name: 'Portrait', mime: 'image/svg+xml', url: portrait, width: 100, height: 100 },
    { name: 'Tower', mime: 'image/svg+xml', url: portrait, width: 1, height: 1_000_000 },
    { name: 'Clip', mime: 'video/webm', url: clip, width: 160, height: 120 },
    { name: 'Nothing', mime: 'image/png', url: picture, width: 0, height: 0, size: 3_000_000 },
    { name: 'Not sent.pdf', mime: 'application/pdf', size: 12 },
  ];
  return attachments.map((attachment) => (
    <TextWrapper key={attachment.name}>
      <Attachment radius={16} {...{ attachment, onImageOpenPress }} />
    </TextWrapper>
  ));
});
