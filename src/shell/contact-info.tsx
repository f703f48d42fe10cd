import type { ComponentProps } from 'react';

import {
  ButtonChat,
  ButtonEmail,
  ButtonPhoneNumber,
  SectionGroupContactInfo,
} from '#/components/contact-actions';

import { useNetwork } from './queries';

export function SectionGroupContactInfoUser({
  chat,
  email,
  phoneNumber,
}: {
  chat?: ComponentProps<typeof ButtonChat>;
  email?: string | null;
  phoneNumber?: string | null;
}) {
  const { chatsEnabled } = useNetwork();
  return (
    <SectionGroupContactInfo>
      {chat && chatsEnabled ? <ButtonChat {...chat} /> : null}
      <ButtonPhoneNumber value={phoneNumber} />
      <ButtonEmail value={email} />
    </SectionGroupContactInfo>
  );
}
