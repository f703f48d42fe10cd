import { askToConfirm } from '#/components/confirmation';
import { useIntl } from '#/components/intl';
import { useNavigation } from '#/components/navigation';
import { useTask } from '#/components/task';
import { alertSuccess } from '#/device/alerts';
import { shareLink } from '#/device/share';
import type { FeedPost } from '#/rules/records/feed';
import { useMemberAction } from '#/shell/member-action';
import { useNetworkDomain } from '#/shell/queries';

import { getPostHref } from './paths';
import { useFeedRequests } from './queries';

export function usePostActions({ onDeleted }: { onDeleted?: () => void } = {}) {
  const intl = useIntl();
  const navigation = useNavigation();
  const domain = useNetworkDomain();
  const { deletePost, reportPost } = useFeedRequests();
  const deletion = useTask('The post was not deleted:');
  const report = useTask('The post was not reported:');

  const remove = async ({ id }: FeedPost) => {
    if (await deletion.run(() => deletePost(id))) onDeleted?.();
  };
  const sendReport = useMemberAction(async ({ id }: FeedPost) => {
    if (!(await report.run(() => reportPost(id)))) return;
    alertSuccess({ text: intl.formatMessage({ id: 'olYvBm', defaultMessage: 'Reported successfully.' }) });
  });

  return {
    isDeleting: deletion.isRunning,
    getShareEntry: (post: FeedPost) => ({
      label: intl.formatMessage({ id: 'OKhRC6', defaultMessage: 'Share' }),
      onPress: () =>
        shareLink({
          properties: { postId: post.id, organizationId: post.locationRef },
          url: domain + getPostHref(post),
        }),
    }),
    getEditEntry: (post: FeedPost) => ({
      label: intl.formatMessage({ id: 'wEQDC6', defaultMessage: 'Edit' }),
      onPress: () => navigation.navigate('ModalOrganizationFeedActivityEdit', { post }),
    }),
    getReportEntry: (post: FeedPost) => ({
      label: intl.formatMessage({ id: 'x5Tz6M', defaultMessage: 'Report' }),
      onPress: () =>
        askToConfirm({
          intl,
          title: intl.formatMessage({ id: 'E056sL', defaultMessage: 'Report feed post' }),
          text: intl.formatMessage({
            id: '5Ca46h',
            defaultMessage:
              'We do not tolerate offensive or objectionable content, such as nudity, violence, harassment or discrimination. Do you want to report this content to administrators?',
          }),
          onConfirm: () => void sendReport(post),
        }),
    }),
    getDeleteEntry: (post: FeedPost) => ({
      label: intl.formatMessage({ id: 'K3r6DQ', defaultMessage: 'Delete' }),
      isDestructive: true,
      onPress: () =>
        askToConfirm({
          intl,
          title: intl.formatMessage({ id: 'yPcmjR', defaultMessage: 'Delete post' }),
          text: intl.formatMessage({
            id: 'rAMdeu',
            defaultMessage: 'Your post will be permanently deleted. This action is irreversible.',
          }),
          onConfirm: () => void remove(post),
        }),
    }),
  };
}
