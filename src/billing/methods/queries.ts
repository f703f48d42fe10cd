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
import { useSendOnce } from '#/shell/sending';

/** The owner of payment methods: their paths, and the body that creates a new one. */
export type MethodsOwner = {
  listPath: string;
  defaultPath: string;
  setup: { companyRef?: string; organizationRef: string };
};

const getCompanyMethodsPath = (companyRef: string) =>
  fillPath('/companies/v1.1/:companyRef/payment_methods', { companyRef });

export function getCompanyMethods(companyRef: string, organizationRef: string): MethodsOwner {
  return {
    listPath: getCompanyMethodsPath(companyRef),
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
  const { doOnce } = useSendOnce();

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
    await doOnce({
      what: ['delete', path],
      send: () => fetchNetworkDelete(path),
      async isDone() {
        const { methods, setups } = await refetch();
        return ![...methods, ...setups].some((other) => other.id === id);
      },
      moves: [],
    });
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
      const show = () =>
        editMethods((methods) => methods.map((method) => ({ ...method, isDefault: method.id === id })));
      show();
      try {
        await doOnce({
          what: ['default', defaultPath, id],
          send: () => fetchNetworkPut(defaultPath, { paymentMethod }),
          isDone: async () =>
            (await refetch()).methods.some((method) => method.isDefault && method.id === id),
          moves: [],
        });
        // A refetch may have restored the old default.
        show();
      } catch (failure) {
        void mutate();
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

type Permissions = Partial<Record<string, PaymentPermissionType | null>>;

/** Saves a company's permissions. */
export function usePermissionChanges(companyId: string) {
  const { fetchNetworkGet, fetchNetworkPatch, fetchNetworkPut } = useNetworkFetchers();
  const { changeInOwnAnswer } = useEditRecords();
  const { sendOnce } = useSendOnce();
  return {
    /** Merges the changes into the current permissions: the platform takes all `purposes` together. */
    async saveCompanyPermissions(
      means: keyof CompanyPaymentPermissions,
      changes: Permissions,
      purposes: string[],
    ) {
      const read = async (): Promise<Permissions> => {
        const { company } = await fetchNetworkGet<{ company?: Company }>(getCompanyPath(companyId));
        return Object.fromEntries(
          purposes.map((purpose) => [purpose, (company?.[means] as Permissions)?.[purpose]]),
        );
      };
      const permissions = await sendOnce({
        what: [means, companyId, changes],
        prepare: read,
        async send(stored) {
          const path = fillPath('/companies/v1.0/:companyId', { companyId });
          await fetchNetworkPatch(path, { company: { [means]: { ...stored, ...changes } } });
          return { ...stored, ...changes };
        },
        async find() {
          const stored = await read();
          return hasPermissions(stored, changes) ? stored : undefined;
        },
        moves: [],
      });
      changeInOwnAnswer<Company>(getCompanyPath(companyId), 'company', (company) => ({
        ...company,
        [means]: { ...company[means], ...permissions },
      }));
    },
    /** Sends the whole method, and returns the saved one. */
    saveMethod(paymentMethod: SavedPaymentMethod, permissions: Permissions) {
      const read = async () => {
        const { paymentMethods } = await fetchNetworkGet<MethodsAnswer>(getCompanyMethodsPath(companyId));
        return paymentMethods?.find(({ id }) => id === paymentMethod.id);
      };
      return sendOnce({
        what: ['permissions', paymentMethod.id, permissions],
        prepare: read,
        async send(stored = paymentMethod) {
          const answer = await fetchNetworkPut<{ paymentMethod?: SavedPaymentMethod } | undefined>(
            getFetchUrl(paymentMethod.pgType, paymentMethod.id),
            { paymentMethod: { ...stored, permissions: { ...stored.permissions, ...permissions } } },
          );
          return answer?.paymentMethod;
        },
        async find() {
          const stored = await read();
          return stored && hasPermissions(stored.permissions, permissions) ? stored : undefined;
        },
        moves: [],
      });
    },
  };
}

function hasPermissions(stored: Permissions | null | undefined, wanted: Permissions): boolean {
  return Object.entries(wanted).every(([purpose, who]) => (stored?.[purpose] ?? null) === (who ?? null));
}

const gateways: PaymentGateway[] = ['fondy', 'plata', 'stripe', 'wayforpay'];

/** The path of a saved method. */
function getFetchUrl(pgType: PaymentGateway, paymentMethodId: string): string {
  if (!gateways.includes(pgType)) throw new Error('Unexpected payment gateway type');
  return fillPath('/integrations/:pgType/v1.0/payment_methods/:paymentMethodId', { pgType, paymentMethodId });
}
