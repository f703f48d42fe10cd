import { useState } from 'react';
import { Keyboard } from 'react-native';

import { ActivityCommentNewForm } from '#/components/comment-composer';
import { useIntl } from '#/components/intl';
import { UserPhoto } from '#/components/list-buttons';
import { useTask } from '#/components/task';
import { getUserFullNameOrDeleted } from '#/rules/names';
import { AttachMenu } from '#/shell/attach-menu';
import { useUserLoggedIn } from '#/shell/login-required';
import type { PickedFile } from '#/shell/uploads';

export function TicketActivityNewCommentForm({
  sendFile,
  sendText,
}: {
  sendFile: (file: PickedFile) => Promise<void>;
  sendText: (text: string) => Promise<void>;
}) {
  const intl = useIntl();
  const user = useUserLoggedIn();
  const [text, setText] = useState('');
  const comment = useTask('The comment was not sent:', {}, { isSilent: true });
  const attachment = useTask('The file was not sent:');
  const isSending = comment.isRunning || attachment.isRunning;

  const send = async () => {
    Keyboard.dismiss();
    // Keeps text typed during the request.
    if (await comment.run(() => sendText(text))) setText((now) => (now === text ? '' : now));
  };
  return (
    <ActivityCommentNewForm
      isLoading={isSending}
      placeholder={intl.formatMessage({
        id: 'suite-page-organization-stream-activity-main-comment-placeholder',
        defaultMessage: 'Add a comment...',
      })}
      renderPhoto={({ size }) => (
        <UserPhoto
          diameter={size}
          userFullName={getUserFullNameOrDeleted({ intl, user })}
          userPhotoUrl={user.photoUrl}
        />
      )}
      button={
        <AttachMenu isDisabled={isSending} onPick={(file) => void attachment.run(() => sendFile(file))} />
      }
      text={text}
      onCommentNewChange={setText}
      onCommentNewSubmit={() => void send()}
    />
  );
}
