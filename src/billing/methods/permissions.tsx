import { useState } from 'react';

import { ListItemSelect } from '#/components/fields';
import { getModalSaveButton, HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ModalBodyFields } from '#/components/modal-bodies';
import { useRoute } from '#/components/navigation';
import { useTask } from '#/components/task';
import type { Company } from '#/rules/records/memberships';
import type {
  CompanyPaymentPermissions,
  PaymentPermissionType,
  SavedPaymentMethod,
} from '#/rules/records/payment-methods';
import { withMiddlewareLoginRequired } from '#/shell/login-required';

import {
  cardPurposes,
  creditsPurposes,
  dayPassesPurposes,
  getPermissionTypeLabel,
  listInvoicePurposes,
  type Purpose,
} from './purposes';
import { usePermissionChanges, type Permissions } from './queries';

type CompanyParams = { company: Company };
type MethodParams = {
  paymentMethod: SavedPaymentMethod;
  pageCloseBeforeCallback: (saved: { paymentMethod: SavedPaymentMethod }) => void;
};

declare module '#/components/navigation' {
  interface ModalParams {
    ModalPaymentMethodCompanyCreditsEdit: CompanyParams;
    ModalPaymentMethodCompanyDayPassesEdit: CompanyParams;
    ModalPaymentMethodCompanyInvoiceEdit: CompanyParams;
    ModalPaymentMethodEdit: MethodParams;
  }
}

export const ModalPaymentMethodCompanyCreditsEdit = makeCompanyModal(
  'creditsPermissions',
  () => creditsPurposes,
);
export const ModalPaymentMethodCompanyDayPassesEdit = makeCompanyModal(
  'dayPassesPermissions',
  () => dayPassesPurposes,
);
export const ModalPaymentMethodCompanyInvoiceEdit = makeCompanyModal(
  'invoicePermissions',
  listInvoicePurposes,
);
export const ModalPaymentMethodEdit = withMiddlewareLoginRequired(MethodPermissions);

function makeCompanyModal(
  means: keyof CompanyPaymentPermissions,
  getPurposes: (company: Company) => Purpose[],
) {
  return withMiddlewareLoginRequired(function CompanyPermissions() {
    const { company } = useRoute<CompanyParams>().params;
    const { saveCompanyPermissions } = usePermissionChanges();
    return (
      <PermissionsForm
        purposes={getPurposes(company)}
        values={['companyManagers', 'companyMembers']}
        stored={company[means]}
        save={(permissions) => saveCompanyPermissions(company, means, permissions)}
      />
    );
  });
}

function MethodPermissions() {
  const { pageCloseBeforeCallback, paymentMethod } = useRoute<MethodParams>().params;
  const { saveMethod } = usePermissionChanges();
  return (
    <PermissionsForm
      purposes={cardPurposes}
      values={['companyManagers', 'everyone']}
      stored={paymentMethod.permissions}
      save={async (permissions) =>
        pageCloseBeforeCallback({ paymentMethod: await saveMethod(paymentMethod, permissions) })
      }
    />
  );
}

function PermissionsForm({
  purposes,
  save,
  stored,
  values,
}: {
  purposes: Purpose[];
  save: (permissions: Permissions) => Promise<unknown>;
  stored: Permissions | null | undefined;
  values: PaymentPermissionType[];
}) {
  const intl = useIntl();
  const close = useCloseModal();
  const { isRunning, run } = useTask('The permissions were not saved:');
  const [permissions, setPermissions] = useState<Permissions>(() =>
    Object.fromEntries(purposes.map(({ name }) => [name, stored?.[name]])),
  );
  const submit = () =>
    run(async () => {
      await save(permissions);
      close();
    });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'vyx+/O', defaultMessage: 'Edit payment method' })}
        rightButtons={[getModalSaveButton({ intl, isLoading: isRunning, onPress: () => void submit() })]}
      />
      <ModalBodyFields>
        <SectionGroup
          header={intl.formatMessage({ id: 'SFuk1v', defaultMessage: 'Permissions' })}
          footer={intl.formatMessage({
            id: '3Lrs7i',
            defaultMessage: 'Choose who can use the selected payment method.',
          })}
        >
          {purposes.map(({ label, name }) => (
            <ListItemSelect
              key={name}
              isPaddingLeftAndroid
              label={intl.formatMessage(label)}
              items={values.map((id) => ({
                id,
                label: getPermissionTypeLabel({ intl, permissionType: id }),
              }))}
              selected={permissions[name]}
              onChange={(id) => setPermissions({ ...permissions, [name]: id as PaymentPermissionType })}
            />
          ))}
        </SectionGroup>
      </ModalBodyFields>
    </>
  );
}
