import { useEditCompany } from '#/billing/queries';
import { fillPath } from '#/rules/paths';
import type {
  CompanyPaymentPermissions,
  PaymentGateway,
  PaymentMethodSetup,
  SavedPaymentMethod,
} from '#/rules/records/payment-methods';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import { useQuery } from '#/shell/request-cache';

/** Whose payment methods they are: where they are listed, and with what a new one is asked for. */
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

/** What the gateways keep for somebody, and every change of it. */
export function usePaymentMethods({ defaultPath, listPath, setup }: MethodsOwner) {
  const { data, error, isValidating, mutate } = useQuery<MethodsAnswer>(listPath);
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();
  const { editAnswer } = useEditRecords();

  const editMethods = (edit: (methods: SavedPaymentMethod[]) => SavedPaymentMethod[]) =>
    editAnswer<MethodsAnswer>(listPath, (answer) => ({
      ...answer,
      paymentMethods: edit(answer.paymentMethods ?? []),
    }));

  return {
    methods: data?.paymentMethods ?? [],
    setups: data?.paymentMethodSetups ?? [],
    error,
    isLoading: isValidating,
    /** Asks again, also when the screen is gone by now. */
    async refetch(): Promise<SavedPaymentMethod[]> {
      const answer = await mutate(fetchNetworkGet<MethodsAnswer>(listPath), { revalidate: false });
      return answer?.paymentMethods ?? [];
    },
    /** Shows at once, and goes back when the platform refuses it. */
    async setDefault(paymentMethod: SavedPaymentMethod) {
      let before: string | undefined;
      const show = (defaultId: string | undefined) =>
        editMethods((methods) => {
          before = methods.find(({ isDefault }) => isDefault)?.id;
          return methods.map((method) => ({ ...method, isDefault: method.id === defaultId }));
        });
      show(paymentMethod.id);
      try {
        await fetchNetworkPut(defaultPath, { paymentMethod });
      } catch (failure) {
        show(before);
        throw failure;
      }
    },
    showChanged(changed: SavedPaymentMethod) {
      editMethods((methods) => methods.map((method) => (method.id === changed.id ? changed : method)));
    },
    async removeMethod({ id, pgType }: SavedPaymentMethod) {
      await fetchNetworkDelete(getFetchUrl(pgType, id));
      editMethods((methods) => methods.filter((method) => method.id !== id));
    },
    async removeSetup({ id }: PaymentMethodSetup) {
      await fetchNetworkDelete(fillPath('/integrations/stripe/v1.0/setups/:id', { id }));
      editAnswer<MethodsAnswer>(listPath, (answer) => ({
        ...answer,
        paymentMethodSetups: answer.paymentMethodSetups?.filter((other) => other.id !== id),
      }));
    },
    /** Gives the path of the gateway's page on which a new method is typed in. */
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

/** Who of a company may pay with what. */
export function usePermissionChanges() {
  const { fetchNetworkPatch, fetchNetworkPut } = useNetworkFetchers();
  const editCompany = useEditCompany();
  return {
    async saveCompanyPermissions(
      companyId: string,
      means: keyof CompanyPaymentPermissions,
      permissions: object,
    ) {
      await fetchNetworkPatch(fillPath('/companies/v1.0/:companyId', { companyId }), {
        company: { [means]: permissions },
      });
      editCompany(companyId, (company) => ({ ...company, [means]: { ...company[means], ...permissions } }));
    },
    /** Answers with the method as the platform has it now. */
    async saveMethod(paymentMethod: SavedPaymentMethod): Promise<SavedPaymentMethod> {
      const answer = await fetchNetworkPut<{ paymentMethod?: SavedPaymentMethod } | undefined>(
        getFetchUrl(paymentMethod.pgType, paymentMethod.id),
        { paymentMethod },
      );
      return answer?.paymentMethod ?? paymentMethod;
    },
  };
}

const gateways: PaymentGateway[] = ['fondy', 'plata', 'stripe', 'wayforpay'];

/** The path of a saved method. */
function getFetchUrl(pgType: PaymentGateway, paymentMethodId: string): string {
  if (!gateways.includes(pgType)) throw new Error('Unexpected payment gateway type');
  return fillPath('/integrations/:pgType/v1.0/payment_methods/:paymentMethodId', { pgType, paymentMethodId });
}
