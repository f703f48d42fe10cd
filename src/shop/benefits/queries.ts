import { fillPath } from '#/rules/paths';
import type { BenefitApplication } from '#/rules/records/benefits';
import { isSameText } from '#/rules/same-text';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { useAccountUserId } from '#/shell/queries';
import { useQuery } from '#/shell/request-cache';
import { useSendOnce } from '#/shell/sending';

type Applications = ListAnswer<
  'applications',
  Pick<BenefitApplication, 'benefitRef' | 'comment'> & { createDate?: string }
>;

/** The member's applications for a benefit, and a function to apply. */
export function useApplications(benefitRef: string) {
  const userRef = useAccountUserId();
  const { fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  const { doOnce } = useSendOnce();
  const path = fillPath('/benefits/applications/v1', {}, { benefitRef, userRef });
  const { data, isLoading, mutate } = useQuery<Applications>(userRef && path);
  return {
    list: data?.applications ?? [],
    isLoading,
    async apply(comment: string) {
      const application = { comment, benefitId: benefitRef };
      await doOnce({
        what: { application },
        send: () => fetchNetworkPost('/benefits/applications/v1', { application }),
        isDone: async (isNew) =>
          (await fetchNetworkGet<Applications>(path)).applications?.some(
            (other) => isNew(other.createDate) && isSameText(other.comment, comment),
          ),
        moves: ['applications'],
      });
      // Not refetched: the list may be slow or fail.
      void mutate({ applications: [...(data?.applications ?? []), { benefitRef }] }, { revalidate: false });
    },
  };
}
