import { useRef } from 'react';
import { ScrollView, StyleSheet, View, type FlatList } from 'react-native';

import { ButtonRound, FAB } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { ChipAndroid } from '#/components/list-items';
import { useLinkTo, useNavigation, useRoute } from '#/components/navigation';
import { PageBodyNoData } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { hasMembershipRoleFeedPostPermission } from '#/rules/access';
import { fillPath } from '#/rules/paths';
import type { FeedPost } from '#/rules/records/feed';
import { useMarkSeen } from '#/shell/badges';
import { useHasAccess, useOrganization, useRoleType } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useMemberAction } from '#/shell/member-action';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { FeedColumn } from './column';
import { FeedList } from './feed-list';
import { getHashtagHref } from './paths';
import { getFeedUrl, useFeed, useHashtags } from './queries';

export function PageOrganizationFeedMain() {
  const intl = useIntl();
  const navigation = useNavigation();
  const organization = useOrganization();
  const organizationId = organization.id;
  const mayPost = hasMembershipRoleFeedPostPermission(useRoleType(), organization);
  const hasAccess = useHasAccess();
  const feed = useFeed(hasAccess ? getFeedUrl({ locationRef: organizationId }) : null);
  const {
    hashtags,
    isLoading: areHashtagsLoading,
    mutate: refetchHashtags,
  } = useHashtags({ hasAccess, organizationId });
  const listRef = useRef<FlatList<FeedPost>>(null);
  useTrackMixpanelPageViewedEvent({ page: 'Feed' });

  useMarkSeen(
    feed.answerCount > 0
      ? fillPath('/notifications/badges/v1.0/feed', {}, { organizationRef: organizationId })
      : null,
    ({ organizationRef, type }) => type === 'activity' && organizationRef === organizationId,
  );

  const refresh = () => {
    feed.onRefresh();
    void refetchHashtags();
  };
  const createPost = useMemberAction(() =>
    navigation.navigate('ModalOrganizationFeedActivityCreate', {
      organizationId,
      pageCloseBeforeCallback: () => listRef.current?.scrollToOffset({ offset: 0 }),
    }),
  );
  const createLabel = intl.formatMessage({ id: 'gcQY5l', defaultMessage: 'Create post' });
  return (
    <>
      <LocationPage titleText={intl.formatMessage({ id: 'eW/Bj9', defaultMessage: 'Feed' })}>
        <FeedList
          ref={listRef}
          feed={feed}
          contentContainerStyle={mayPost && styles.aboveButton}
          ListHeaderComponent={
            areHashtagsLoading ? (
              <View style={styles.hashtagsToCome} />
            ) : (
              <Hashtags hashtags={hashtags.slice(0, HASHTAGS_MAX)} organizationId={organizationId} />
            )
          }
          ListEmptyComponent={
            <PageBodyQuery query={{ ...feed, isLoading: feed.isLoading || feed.refreshing, retry: refresh }}>
              <PageBodyNoData
                title={intl.formatMessage({ id: '1t1V5t', defaultMessage: 'No posts' })}
                text={
                  mayPost
                    ? intl.formatMessage({
                        id: 'hADdiW',
                        defaultMessage: 'Share something with your community.',
                      })
                    : intl.formatMessage(
                        {
                          id: 'CVZ3G0',
                          defaultMessage: 'You’ll see announcements and updates from {locationName} here.',
                        },
                        { locationName: organization.title },
                      )
                }
                button={mayPost && <ButtonRound label={createLabel} onPress={createPost} />}
              />
            </PageBodyQuery>
          }
          onRefresh={refresh}
        />
      </LocationPage>
      {mayPost && <FAB aria-label={createLabel} icon="create" onPress={createPost} />}
    </>
  );
}

export function PageOrganizationFeedHashtag() {
  const intl = useIntl();
  const { hashtag } = useRoute<{ hashtag: string }>().params;
  const { id: locationRef } = useOrganization();
  const feed = useFeed(useHasAccess() ? getFeedUrl({ hashtag, locationRef }) : null);
  useTrackMixpanelPageViewedEvent({ page: 'Feed Hashtag' });
  return (
    <LocationPage titleText={`#${hashtag}`}>
      <FeedList
        feed={feed}
        ListEmptyComponent={
          <PageBodyQuery query={feed}>
            <PageBodyNoData
              title={intl.formatMessage({ id: '1t1V5t', defaultMessage: 'No posts' })}
              text={intl.formatMessage({
                id: 'ZDFqD7',
                defaultMessage: 'All posts with the selected hashtag will show up here.',
              })}
            />
          </PageBodyQuery>
        }
        onRefresh={feed.onRefresh}
      />
    </LocationPage>
  );
}

const HASHTAGS_MAX = 5;

function Hashtags({ hashtags, organizationId }: { hashtags: string[]; organizationId: string }) {
  const linkTo = useLinkTo();
  if (hashtags.length === 0) return null;
  return (
    <FeedColumn>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.hashtags}>
        {hashtags.map((hashtag) => (
          <ChipAndroid
            key={hashtag}
            label={hashtag}
            onPress={() => linkTo(getHashtagHref(organizationId, hashtag.slice(1)))}
          />
        ))}
      </ScrollView>
    </FeedColumn>
  );
}

const styles = StyleSheet.create({
  aboveButton: { paddingBottom: 80 },
  hashtags: { gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
  hashtagsToCome: { height: 48 },
});
