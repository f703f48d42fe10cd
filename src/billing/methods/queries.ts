import { fillPath } from '#/rules/paths';
import type { Company } from '#/rules/records/memberships';
import type {
  CompanyPaymentPermissions,
  PaymentGateway,
  PaymentMethodSetup,
  PaymentPermissionType,
  SavedPaymentMethod,
} from '#/rules/records/payment-methods';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import { getCompanyPath } from '#/shell/queries';
import { useQuery } from '#/shell/request-cache';

/** The owner of payment methods: their paths, and the body that creates a new one. */
export type MethodsOwner = {
  listPath: string;
  defaultPath: string;
  setup: { companyRef?: string; organizationRef: string };
};

export function getCompanyMethods(companyRef: string, organizationRef: string): MethodsOwner {
  return {
    listPath: fillPath('/companies/v1.1/:companyRef/payment_methods', { companyRef }),
    defaultPath: fillPath('/companies/v1.1/:companyRef/payment_methods/default', { companyRef }),
    setup: { companyRef, organizationRef },
  };
}

export function getMemberMethods({
  membershipId,
  organizationRef,
  userRef,
}: {
  membershipId: string;
  organizationRef: string;
  userRef: string;
}): MethodsOwner {
  return {
    listPath: fillPath('/users/v1.1/:userRef/payment_methods', { userRef }, { organizationRef }),
    defaultPath: fillPath('/memberships/v1.4/:membershipId/payment_methods/default', { membershipId }),
    setup: { organizationRef },
  };
}

type MethodsAnswer = {
  paymentMethods?: SavedPaymentMethod[] | null;
  paymentMethodSetups?: PaymentMethodSetup[] | null;
};

/** An owner's saved payment methods, with their changes. */
export function usePaymentMethods({ defaultPath, listPath, setup }: MethodsOwner) {
  const { data, error, isLoading, mutate, retry } = useQuery<MethodsAnswer>(listPath);
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();
  const { removeRecord, replaceRecord } = useEditRecords();
  return {
    methods: data?.paymentMethods ?? [],
    setups: data?.paymentMethodSetups ?? [],
    error,
    isLoading,
    retry,
    /** Refetches, even after an unmount. */
    async refetch() {
      const answer = await mutate(fetchNetworkGet<MethodsAnswer>(listPath), { revalidate: false });
      return answer?.paymentMethods ?? [];
    },
    /** Optimistic: undone if the request fails. */
    setDefault: (paymentMethod: SavedPaymentMethod) =>
      mutate(fetchNetworkPut(defaultPath, { paymentMethod }), {
        optimisticData: (answer) => ({
          ...answer,
          paymentMethods: answer?.paymentMethods?.map((method) => ({
            ...method,
            isDefault: method.id === paymentMethod.id,
          })),
        }),
        populateCache: false,
        revalidate: false,
      }),
    showChanged: (changed: SavedPaymentMethod) => replaceRecord(listPath, 'paymentMethods', changed),
    async removeMethod({ id, pgType }: SavedPaymentMethod) {
      await fetchNetworkDelete(getFetchUrl(pgType, id));
      removeRecord(listPath, 'paymentMethods', id);
    },
    async removeSetup({ id }: PaymentMethodSetup) {
      await fetchNetworkDelete(fillPath('/integrations/stripe/v1.0/setups/:id', { id }));
      removeRecord(listPath, 'paymentMethodSetups', id);
    },
    /** Returns the path of the gateway's page for a new method. */
    async createSetup(gateway: PaymentGateway) {
      const path = fillPath('/integrations/:gateway/v1.0/setups', { gateway });
      return (await fetchNetworkPost<{ paymentSetupUrl: string }>(path, setup)).paymentSetupUrl;
    },
  };
}

export type Permissions = Partial<Record<string, PaymentPermissionType | null>>;

/** Saves who in a company may use which method. */
export function usePermissionChanges() {
  const { fetchNetworkPatch, fetchNetworkPut } = useNetworkFetchers();
  const { changeInOwnAnswer } = useEditRecords();
  return {
    async saveCompanyPermissions(
      { id }: Company,
      means: keyof CompanyPaymentPermissions,
      permissions: Permissions,
    ) {
      await fetchNetworkPatch(fillPath('/companies/v1.0/:id', { id }), { company: { [means]: permissions } });
      changeInOwnAnswer<Company>(getCompanyPath(id), 'company', (company) => ({
        ...company,
        [means]: { ...company[means], ...permissions },
      }));
    },
    /** Sends the whole method, and returns the saved one. */
    async saveMethod(method: SavedPaymentMethod, permissions: Permissions) {
      const answer = await fetchNetworkPut<{ paymentMethod: SavedPaymentMethod }>(
        getFetchUrl(method.pgType, method.id),
        { paymentMethod: { ...method, permissions: { ...method.permissions, ...permissions } } },
      );
      return answer.paymentMethod;
    },
  };
}

const gateways: PaymentGateway[] = ['fondy', 'plata', 'stripe', 'wayforpay'];

/** The path of a saved method. */
function getFetchUrl(pgType: PaymentGateway, paymentMethodId: string): string {
  if (!gateways.includes(pgType)) throw new Error('Unexpected payment gateway type');
  return fillPath('/integrations/:pgType/v1.0/payment_methods/:paymentMethodId', { pgType, paymentMethodId });
}
