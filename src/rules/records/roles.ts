export type RoleType = 'ADMIN_ROLE_TYPE' | 'MEMBER_ROLE_TYPE' | 'MEMBER_NETWORK_ROLE_TYPE';

export type VisibilityType = 'admins' | 'company' | 'members' | 'networkMembers' | 'public';
