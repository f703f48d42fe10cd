import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { ButtonFullWithPhoto } from '#/components/list-buttons';
import { SectionGroupFlatList } from '#/components/lists';
import { useRoute, type ModalParams } from '#/components/navigation';
import { PageBodyError, PageBodyLoading, PageBodyNoData } from '#/components/page-bodies';
import { BUTTON_FULL_WITH_PHOTO_HEIGHT } from '#/components/row-heights';
import { getUserLabel } from '#/rules/names';
import type { FeedLike, FeedPost } from '#/rules/records/feed';

import { getProfileHref } from './paths';
import { useLikes } from './queries';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationFeedActivityLikes: { post: FeedPost };
  }
}

export function ModalOrganizationFeedActivityLikes() {
  const intl = useIntl();
  const { post } = useRoute<ModalParams['ModalOrganizationFeedActivityLikes']>().params;
  const { data, error, isLoading, retry } = useLikes(post.id);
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
        renderRow={({ item }) => <ButtonLiker like={item} />}
        ListEmptyComponent={
          isLoading ? (
            <PageBodyLoading />
          ) : error ? (
            <PageBodyError
              text={intl.formatMessage({
                id: 'suite-modal-organization-stream-activity-get-failure',
                defaultMessage: "Couldn't show likes. Check internet connection.",
              })}
              onRetry={retry}
            />
          ) : (
            <PageBodyNoData text={intl.formatMessage({ id: 'uoFrF4', defaultMessage: 'No likes' })} />
          )
        }
      />
    </>
  );
}

function ButtonLiker({ like: { membership } }: { like: FeedLike }) {
  const intl = useIntl();
  const user = membership?.user;
  return (
    <ButtonFullWithPhoto
      href={user ? getProfileHref(user.id) : undefined}
      {...getUserLabel({ intl, user })}
    />
  );
}
