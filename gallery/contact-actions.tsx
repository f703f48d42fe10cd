import {
  ButtonChat,
  ButtonContact,
  ButtonEmail,
  ButtonPhoneNumber,
  SectionGroupContactInfo,
} from '#/components/contact-actions';

import { Case, GalleryPage } from './frame';

export default function GalleryContactActions() {
  return (
    <GalleryPage>
      <Case label="A person">
        <SectionGroupContactInfo>
          <ButtonChat userId="42" />
          <ButtonPhoneNumber value="+1 213 373 4253" />
          <ButtonEmail value="anna@example.com" />
        </SectionGroupContactInfo>
      </Case>
      <Case label="Nothing known">
        <SectionGroupContactInfo>
          <ButtonChat />
          <ButtonPhoneNumber />
          <ButtonEmail value="  " />
        </SectionGroupContactInfo>
      </Case>
      <Case label="A location">
        <SectionGroupContactInfo>
          <ButtonContact iconNameAndroid="place" label="A street name that is too long for two lines" />
          <ButtonPhoneNumber value="+1 213 373 4253" />
          <ButtonEmail value="hello@example.com" />
          <ButtonContact iconNameAndroid="language" label="Website" />
        </SectionGroupContactInfo>
      </Case>
    </GalleryPage>
  );
}
