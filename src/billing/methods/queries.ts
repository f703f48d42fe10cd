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
  const { editAnswer } = useEditRecords();

  const editMethods = (edit: (methods: SavedPaymentMethod[]) => SavedPaymentMethod[]) =>
    editAnswer<MethodsAnswer>(listPath, (answer) => ({
      ...answer,
      paymentMethods: edit(answer.paymentMethods ?? []),
    }));
  /** Refetches, even after an unmount. */
  const refetch = async () => {
    const answer = await mutate(fetchNetworkGet<MethodsAnswer>(listPath), { revalidate: false });
    return { methods: answer?.paymentMethods ?? [], setups: answer?.paymentMethodSetups ?? [] };
  };
  /** Deletes a saved method or a setup. */
  const remove = async (path: string, id: string) => {
    await fetchNetworkDelete(path);
    const isOther = (method: { id: string }) => method.id !== id;
    editAnswer<MethodsAnswer>(listPath, ({ paymentMethods, paymentMethodSetups }) => ({
      paymentMethods: paymentMethods?.filter(isOther),
      paymentMethodSetups: paymentMethodSetups?.filter(isOther),
    }));
  };

  return {
    methods: data?.paymentMethods ?? [],
    setups: data?.paymentMethodSetups ?? [],
    error,
    isLoading,
    retry,
    refetch,
    /** Optimistic: undone if the request fails. */
    async setDefault(paymentMethod: SavedPaymentMethod) {
      const { id } = paymentMethod;
      const before = data?.paymentMethods?.find(({ isDefault }) => isDefault);
      const show = (defaultId: string | undefined) =>
        editMethods((methods) =>
          methods.map((method) => ({ ...method, isDefault: method.id === defaultId })),
        );
      show(id);
      try {
        await fetchNetworkPut(defaultPath, { paymentMethod });
        // A refetch may have restored the old default.
        show(id);
      } catch (failure) {
        show(before?.id);
        throw failure;
      }
    },
    showChanged(changed: SavedPaymentMethod) {
      editMethods((methods) => methods.map((method) => (method.id === changed.id ? changed : method)));
    },
    removeMethod: ({ id, pgType }: SavedPaymentMethod) => remove(getFetchUrl(pgType, id), id),
    removeSetup: ({ id }: PaymentMethodSetup) =>
      remove(fillPath('/integrations/stripe/v1.0/setups/:id', { id }), id),
    /** Returns the path of the gateway's page for a new method. */
    async createSetup(gateway: PaymentGateway): Promise<string> {
      const answer = await fetchNetworkPost<{ paymentSetupUrl?: string | null } | undefined>(
        fillPath('/integrations/:gateway/v1.0/setups', { gateway }),
        setup,
      );
      if (!answer?.paymentSetupUrl) throw new Error('The answer holds no page.');
      return answer.paymentSetupUrl;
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
