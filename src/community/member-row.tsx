import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';

import { MaterialIconPrimary } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { ButtonFullWithPhoto } from '#/components/list-buttons';
import { getUserLabel } from '#/rules/names';
import type { Membership } from '#/rules/records/memberships';

import { getMemberHref } from './paths';

export function MemberRow({
  description,
  isAdminMarked = false,
  membership: { id, roleType, user },
  organizationId,
}: {
  description?: string | null;
  isAdminMarked?: boolean;
  membership: Membership;
  organizationId: string;
}) {
  const intl = useIntl();
  const isMarked = isAdminMarked && roleType === 'ADMIN_ROLE_TYPE';
  return (
    <ButtonFullWithPhoto
      href={getMemberHref(organizationId, id)}
      {...getUserLabel({ intl, user })}
      description={description}
      renderLabel={isMarked ? (label) => <ButtonLabelWithBadges label={label} /> : undefined}
    />
  );
}

function ButtonLabelWithBadges({ label }: { label: ReactElement }) {
  return (
    <>
      {label}
      <IconAdminWithMarginLeft size={16} />
    </>
  );
}

export function IconAdminWithMarginLeft({ size = 22 }: { size?: number }) {
  return <MaterialIconPrimary name="security" size={size} style={styles.adminIcon} />;
}

const styles = StyleSheet.create({
  adminIcon: { flexShrink: 0, marginStart: 4 },
});
