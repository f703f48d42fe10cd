import { useCloseModal, useCloseModalAndOpen } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { useTask } from '#/components/task';
import { alertSuccess } from '#/device/alerts';
import { hasMembershipRoleSupportAccess } from '#/rules/access';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';
import type { SupportTicketType } from '#/rules/records/support';
import { useUserLoggedIn } from '#/shell/login-required';
import { useSWRMembershipRoleTypeInOrganization } from '#/shell/queries';

import { useTicketRequest } from './queries';

/** Asks the staff for what the member can't buy, and leads from the modal to the ticket. */
export function useApplication({
  organization,
  type,
}: {
  organization: Organization;
  type: SupportTicketType;
}) {
  const intl = useIntl();
  const close = useCloseModal();
  const closeAndOpen = useCloseModalAndOpen();
  const user = useUserLoggedIn();
  const { roleType } = useSWRMembershipRoleTypeInOrganization({ organizationId: organization.id });
  const requestTicket = useTicketRequest();
  const { isRunning, run } = useTask('The application was not sent:');
  return {
    isApplying: isRunning,
    apply: (text: string) =>
      run(async () => {
        const ticket = await requestTicket({
          locationRef: organization.id,
          text,
          type,
          userRefRequester: user.id,
        });
        alertSuccess({
          text: intl.formatMessage({ id: 'UuvJ7J', defaultMessage: 'Thank you for your submission!' }),
        });
        if (!ticket || !hasMembershipRoleSupportAccess(roleType, organization)) return void close();
        closeAndOpen(
          fillPath('/suite/organizations/:organizationId/support/:ticketId', {
            organizationId: organization.id,
            ticketId: ticket.id,
          }),
        );
      }),
  };
}
