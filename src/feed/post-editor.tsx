import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Textarea, type TextareaHandle } from '#/components/fields';
import { fontMaterialStyles } from '#/components/fonts';
import { getModalSaveButton, HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { MaterialCard } from '#/components/layout';
import { UserPhoto } from '#/components/list-buttons';
import { ModalBodyFields, ModalBodyWithButton } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { useThemeNative } from '#/components/theme';
import { formatUserName, getUserLabel } from '#/rules/names';
import type { FeedPost } from '#/rules/records/feed';
import { useUserLoggedIn, withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { FeedColumn } from './column';
import { MediaList } from './media-list';
import { usePostDraft } from './post-draft';
import { FeedUrlPreview } from './post-parts';
import { useFeedRequests } from './queries';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationFeedActivityCreate: {
      organizationId: string;
      pageCloseBeforeCallback?: () => void;
    };
    ModalOrganizationFeedActivityEdit: { post: FeedPost };
  }
}

export const ModalOrganizationFeedActivityCreate = withMiddlewareLoginRequired(PostCreate);
export const ModalOrganizationFeedActivityEdit = withMiddlewareLoginRequired(PostEdit);

function PostCreate() {
  const intl = useIntl();
  const close = useCloseModal();
  const user = useUserLoggedIn();
  const { organizationId, pageCloseBeforeCallback } =
    useRoute<ModalParams['ModalOrganizationFeedActivityCreate']>().params;
  const { createPost } = useFeedRequests();
  const draft = usePostDraft({
    async send(content) {
      await createPost(organizationId, content);
      pageCloseBeforeCallback?.();
      close();
    },
  });
  useTrackMixpanelPageViewedEvent({ page: 'Post Create' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'gcQY5l', defaultMessage: 'Create post' })}
      />
      <ModalBodyWithButton
        label={intl.formatMessage({
          id: 'suite-modal-organization-stream-activity-create-button-create',
          defaultMessage: 'Post',
        })}
        isDisabled={draft.isDisabled}
        isLoading={draft.isSending}
        onPress={draft.submit}
      >
        <PostFields hasFocus draft={draft} userFullName={formatUserName(user)} userPhotoUrl={user.photoUrl} />
      </ModalBodyWithButton>
    </>
  );
}

function PostEdit() {
  const intl = useIntl();
  const close = useCloseModal();
  const { post } = useRoute<ModalParams['ModalOrganizationFeedActivityEdit']>().params;
  const { label, photoUrl } = getUserLabel({ intl, user: post.user });
  const { editPost } = useFeedRequests();
  const draft = usePostDraft({
    post,
    async send(content) {
      await editPost(post, content);
      close();
    },
  });
  useTrackMixpanelPageViewedEvent({ page: 'Post Edit' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'ra1cq+', defaultMessage: 'Edit feed post' })}
        rightButtons={[
          getModalSaveButton({
            intl,
            isDisabled: draft.isDisabled,
            isLoading: draft.isSending,
            onPress: draft.submit,
          }),
        ]}
      />
      <ModalBodyFields>
        <PostFields draft={draft} userFullName={label} userPhotoUrl={photoUrl} />
      </ModalBodyFields>
    </>
  );
}

type AuthorProps = { userFullName?: string; userPhotoUrl?: string | null };

function PostFields({
  draft: { addMedia, closePreview, media, preview, removeMedia, text, write },
  hasFocus = false,
  ...author
}: AuthorProps & {
  draft: ReturnType<typeof usePostDraft>;
  hasFocus?: boolean;
}) {
  const intl = useIntl();
  const fieldRef = useRef<TextareaHandle>(null);
  useEffect(() => {
    if (hasFocus) fieldRef.current?.focus();
  }, [hasFocus]);
  const placeholder = intl.formatMessage({
    id: 'suite-modal-organization-stream-activity-create-text-placeholder',
    defaultMessage: "What's on your mind?",
  });
  return (
    <FeedColumn>
      <MaterialCard style={styles.card}>
        <FeedTitleUserPhotoWithName {...author} />
        <Textarea
          ref={fieldRef}
          aria-label={placeholder}
          placeholder={placeholder}
          value={text}
          onChange={write}
        />
      </MaterialCard>
      {preview && (
        <FeedUrlPreview
          image={preview.image}
          title={preview.title}
          url={preview.url}
          onClose={closePreview}
        />
      )}
      <MediaList media={media} onMediaDelete={removeMedia} onMediaSelect={addMedia} />
    </FeedColumn>
  );
}

function FeedTitleUserPhotoWithName({ userFullName, userPhotoUrl }: AuthorProps) {
  const { onBackground } = useThemeNative();
  return (
    <View style={styles.author}>
      <UserPhoto userFullName={userFullName} userPhotoUrl={userPhotoUrl} />
      <Text
        numberOfLines={1}
        style={[fontMaterialStyles.textAppearanceBodyLarge, styles.name, { color: onBackground }]}
      >
        {userFullName}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 16, marginVertical: 8, paddingTop: 8 },
  author: { height: 40, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  name: { flexShrink: 1 },
});
