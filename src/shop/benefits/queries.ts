import { fillPath } from '#/rules/paths';
import type { BenefitApplication } from '#/rules/records/benefits';
import { useRefetchFamilies } from '#/shell/cache-resets';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { useAccountUserId } from '#/shell/queries';
import { useQuery } from '#/shell/request-cache';

/** The member's applications for one benefit, and what sends a further one. */
export function useApplications(benefitRef: string) {
  const userRef = useAccountUserId();
  const { fetchNetworkPost } = useNetworkFetchers();
  const refetchFamilies = useRefetchFamilies();
  const { data, isLoading, mutate } = useQuery<
    ListAnswer<'applications', Pick<BenefitApplication, 'benefitRef'>>
  >(userRef && fillPath('/benefits/applications/v1', {}, { benefitRef, userRef }));
  return {
    list: data?.applications ?? [],
    isLoading,
    async apply(comment: string) {
      try {
        await fetchNetworkPost('/benefits/applications/v1', {
          application: { comment, benefitId: benefitRef },
        });
        // The list may be slow to tell, or not answer at all.
        const applications = [...(data?.applications ?? []), { benefitRef }];
        void mutate({ applications }, { revalidate: false });
      } finally {
        // Also after a refusal: the member may have applied on another device.
        refetchFamilies(['/benefits/applications/']);
      }
    },
  };
}
