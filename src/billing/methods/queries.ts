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

export function usePaymentMethods({ defaultPath, listPath, setup }: MethodsOwner) {
  const { data, error, isLoading, mutate } = useQuery<MethodsAnswer>(listPath);
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();
  const { editAnswer, removeRecord, replaceRecord } = useEditRecords();
  const showDefault = (id: string | undefined) =>
    editAnswer<MethodsAnswer>(listPath, (answer) => ({
      ...answer,
      paymentMethods: answer.paymentMethods?.map((method) => ({ ...method, isDefault: method.id === id })),
    }));
  return {
    methods: data?.paymentMethods ?? [],
    setups: data?.paymentMethodSetups ?? [],
    error,
    isLoading,
    /** Not a plain `mutate()`: after an unmount it would refetch nothing. */
    async refetch() {
      const answer = await mutate(fetchNetworkGet<MethodsAnswer>(listPath), { revalidate: false });
      return answer?.paymentMethods ?? [];
    },
    async setDefault(paymentMethod: SavedPaymentMethod) {
      showDefault(paymentMethod.id);
      try {
        await fetchNetworkPut(defaultPath, { paymentMethod });
        // A refetch during the request may have brought the old default back.
        showDefault(paymentMethod.id);
      } catch (error) {
        showDefault(data?.paymentMethods?.find(({ isDefault }) => isDefault)?.id);
        throw error;
      }
    },
    showChanged: (changed: SavedPaymentMethod) => replaceRecord(listPath, 'paymentMethods', changed),
    async removeMethod({ id, pgType }: SavedPaymentMethod) {
      await fetchNetworkDelete(getMethodPath(pgType, id));
      removeRecord(listPath, 'paymentMethods', id);
    },
    async removeSetup({ id }: PaymentMethodSetup) {
      await fetchNetworkDelete(fillPath('/integrations/stripe/v1.0/setups/:id', { id }));
      removeRecord(listPath, 'paymentMethodSetups', id);
    },
    async createSetup(gateway: PaymentGateway) {
      const path = fillPath('/integrations/:gateway/v1.0/setups', { gateway });
      return (await fetchNetworkPost<{ paymentSetupUrl: string }>(path, setup)).paymentSetupUrl;
    },
  };
}

export type Permissions = Partial<Record<string, PaymentPermissionType | null>>;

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
    /** The platform expects the whole method, although the demo network accepts less. */
    async saveMethod(method: SavedPaymentMethod, permissions: Permissions) {
      const answer = await fetchNetworkPut<{ paymentMethod: SavedPaymentMethod }>(
        getMethodPath(method.pgType, method.id),
        { paymentMethod: { ...method, permissions: { ...method.permissions, ...permissions } } },
      );
      return answer.paymentMethod;
    },
  };
}

const gateways: PaymentGateway[] = ['fondy', 'plata', 'stripe', 'wayforpay'];

function getMethodPath(pgType: PaymentGateway, paymentMethodId: string): string {
  if (!gateways.includes(pgType)) throw new Error('Unexpected payment gateway type');
  return fillPath('/integrations/:pgType/v1.0/payment_methods/:paymentMethodId', { pgType, paymentMethodId });
}
