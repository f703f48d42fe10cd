import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroupFlatList } from '#/components/lists';
import { useRoute, type ModalParams } from '#/components/navigation';
import { PageBodyError, PageBodyLoading, PageBodyNoData } from '#/components/page-bodies';
import { ButtonProfile } from '#/components/profile-links';
import { BUTTON_FULL_WITH_PHOTO_HEIGHT } from '#/components/row-heights';
import type { FeedPost } from '#/rules/records/feed';

import { useLikes } from './queries';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationFeedActivityLikes: { post: FeedPost };
  }
}

export function ModalOrganizationFeedActivityLikes() {
  const intl = useIntl();
  const { post } = useRoute<ModalParams['ModalOrganizationFeedActivityLikes']>().params;
  const { data, error, isLoading } = useLikes(post.id);
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({
          id: 'suite-modal-organization-stream-activity-likes-title',
          defaultMessage: 'Likes',
        })}
      />
      <SectionGroupFlatList
        items={data?.likes ?? []}
        rowHeight={BUTTON_FULL_WITH_PHOTO_HEIGHT}
        renderRow={({ item }) => <ButtonProfile user={item.membership?.user} />}
        ListEmptyComponent={
          isLoading ? (
            <PageBodyLoading />
          ) : error ? (
            <PageBodyError
              text={intl.formatMessage({
                id: 'suite-modal-organization-stream-activity-get-failure',
                defaultMessage: "Couldn't show likes. Check internet connection.",
              })}
            />
          ) : (
            <PageBodyNoData text={intl.formatMessage({ id: 'uoFrF4', defaultMessage: 'No likes' })} />
          )
        }
      />
    </>
  );
}
