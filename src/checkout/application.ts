import { useCloseModal, useCloseModalAndOpen } from '#/components/headers';
import { useTask } from '#/components/task';
import { hasMembershipRoleSupportAccess } from '#/rules/access';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';
import type { SupportTicketType } from '#/rules/records/support';
import { useSWRMembershipRoleTypeInOrganization } from '#/shell/queries';
import { usePostTicket } from '#/support/public';

/** Applies by support ticket for what can't be bought in the app. */
export function useApplication({
  organization,
  prepare,
  type,
}: {
  organization: Organization;
  prepare?: () => Promise<unknown>;
  type: SupportTicketType;
}) {
  const close = useCloseModal();
  const closeAndOpen = useCloseModalAndOpen();
  const { roleType } = useSWRMembershipRoleTypeInOrganization({ organizationId: organization.id });
  const postTicket = usePostTicket();
  const { isRunning, run } = useTask('The application was not sent:');
  return {
    isApplying: isRunning,
    apply: (text: string) =>
      run(async () => {
        await prepare?.();
        const ticket = await postTicket({ locationRef: organization.id, text, type });
        if (!hasMembershipRoleSupportAccess(roleType, organization)) return void close();
        closeAndOpen(
          fillPath('/suite/organizations/:organizationId/support/:ticketId', {
            organizationId: organization.id,
            ticketId: ticket.id,
          }),
        );
      }),
  };
}
