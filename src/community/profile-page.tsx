import { askToConfirm } from '#/components/confirmation';
import { HeaderForPages, type HeaderButtonItem } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { useRoute } from '#/components/navigation';
import { useTask } from '#/components/task';
import { TextUniversalCenterSmall } from '#/components/texts';
import { alertSuccess } from '#/device/alerts';
import type { Message } from '#/rules/intl';
import { getUserFullNameOrDeleted } from '#/rules/names';
import type { User } from '#/rules/records/users';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { PageBodyRecord } from '#/shell/record-page';
import { useSession } from '#/shell/session';

import { PersonDetails, PersonPage } from './person';
import { useProfile, useProfileActions } from './queries';

export function PageProfileUserMain() {
  const { userId } = useRoute<{ userId: string }>().params;
  const query = useProfile(userId);
  const member = useSession();
  useTrackMixpanelPageViewedEvent({ page: 'Profile' });
  return (
    <>
      {member && query.record && member.id !== query.record.id ? (
        <HeaderWithActions user={query.record} />
      ) : (
        <HeaderForPages />
      )}
      <PageBodyRecord
        canRetry={false}
        query={query}
        errorText={{ id: 'HWgwU3', defaultMessage: "Couldn't show user." }}
        notFound={<NoUser />}
      >
        {(user) => (
          <PersonPage user={user}>
            <PersonDetails user={user} />
          </PersonPage>
        )}
      </PageBodyRecord>
    </>
  );
}

function NoUser() {
  const intl = useIntl();
  return (
    <PersonPage user={undefined}>
      <TextUniversalCenterSmall>
        {intl.formatMessage({ id: 'YqeObp', defaultMessage: 'The user does not exist or was deleted.' })}
      </TextUniversalCenterSmall>
    </PersonPage>
  );
}

function HeaderWithActions({ user }: { user: User }) {
  const intl = useIntl();
  const { isRunning, run } = useTask('The request about a user failed:');
  const { block, report, unblock } = useProfileActions(user.id);

  const act = (action: () => Promise<unknown>, successText: Message) =>
    void run(async () => {
      await action();
      alertSuccess({ text: intl.formatMessage(successText) });
    });

  const blockItem: HeaderButtonItem = user.blocked
    ? {
        label: intl.formatMessage({ id: 'nDejmx', defaultMessage: 'Unblock' }),
        onPress: () => act(unblock, { id: 'hHxExz', defaultMessage: 'Unblocked successfully.' }),
      }
    : {
        label: intl.formatMessage({ id: 'Up5U7K', defaultMessage: 'Block' }),
        onPress: () =>
          askToConfirm({
            intl,
            title: intl.formatMessage({ id: 'WLTizY', defaultMessage: 'Block user' }),
            text: intl.formatMessage({
              id: 'SQvhoj',
              defaultMessage:
                'The blocked user will not be able to see your profile or send you chat messages.',
            }),
            onConfirm: () => act(block, { id: 'eJNNPq', defaultMessage: 'Blocked successfully.' }),
          }),
      };
  const reportItem: HeaderButtonItem = {
    label: intl.formatMessage({ id: 'x5Tz6M', defaultMessage: 'Report' }),
    onPress: () =>
      askToConfirm({
        intl,
        title: intl.formatMessage(
          { id: 'FJKk/C', defaultMessage: 'Report {userName}' },
          { userName: getUserFullNameOrDeleted({ intl, user }) },
        ),
        text: intl.formatMessage({
          id: '0xykCH',
          defaultMessage: 'Your report will be sent to administrators. The reported user won’t be notified.',
        }),
        onConfirm: () => act(report, { id: 'olYvBm', defaultMessage: 'Reported successfully.' }),
      }),
  };
  return (
    <HeaderForPages
      rightButtons={[blockItem, reportItem].map((item) => ({
        ...item,
        showInContextMenu: true,
        isLoading: isRunning,
      }))}
    />
  );
}
