import { fillPath } from '#/rules/paths';
import type { BenefitApplication } from '#/rules/records/benefits';
import { useRefetchMoved } from '#/shell/families';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { useAccountUserId } from '#/shell/queries';
import { useQuery } from '#/shell/request-cache';

type Applications = ListAnswer<'applications', Pick<BenefitApplication, 'benefitRef'>>;

export function useApplications(benefitRef: string) {
  const userRef = useAccountUserId();
  const { fetchNetworkPost } = useNetworkFetchers();
  const refetchMoved = useRefetchMoved();
  const path = fillPath('/benefits/applications/v1', {}, { benefitRef, userRef });
  const { data, isLoading, mutate } = useQuery<Applications>(userRef && path);
  return {
    list: data?.applications ?? [],
    isLoading,
    async apply(comment: string) {
      await fetchNetworkPost('/benefits/applications/v1', {
        application: { comment, benefitId: benefitRef },
      });
      refetchMoved(['applications']);
      // Some benefits allow only one application.
      void mutate({ applications: [...(data?.applications ?? []), { benefitRef }] }, { revalidate: false });
    },
  };
}
