import { ButtonRound, MaterialIconButton } from '#/components/buttons';
import { fontMedium } from '#/components/fonts';
import { IconWarningUniversal, MaterialIconOnSurfaceVariant } from '#/components/icons';
import { ProgressiveImageWithRadius4 } from '#/components/images';
import {
  Button3Lines,
  Button3LinesWithColor,
  ButtonFull,
  ButtonFullWithPhoto,
  UserPhoto,
} from '#/components/list-buttons';

import { Case, GalleryPage } from './frame';
import { picture, portrait } from './pictures';

const press = (...given: unknown[]) => console.info(['pressed', ...given].join(' '));
const long = 'A label that is much too long for one line of a phone, however wide this may be';

export default function GalleryListButtons() {
  return (
    <GalleryPage>
      <Case label="ButtonFull: 56 small, 64 with a value, 64">
        <ButtonFull isSmallAndroid label="Privacy" iconLeftNameAndroid="policy" onPress={press} />
        <ButtonFull isSmallAndroid label="Unpaid" value={0} iconLeftNameAndroid="receipt" onPress={press} />
        <ButtonFull label="No icon, but lined up" isPaddingLeftAndroid onPress={press} />
        <ButtonFull
          label={long}
          value="€ 1,240.00"
          description={long}
          iconLeftNameAndroid="event"
          onPress={press}
        />
        <ButtonFull label="Both" href="/suite/nowhere" onPress={press} />
        <ButtonFull
          isDisabled
          label="Disabled"
          value="12"
          description="Not today"
          iconLeftNameAndroid="lock"
          renderIconCustom={({ size, isDisabled }) => (
            <MaterialIconButton aria-label="More" iconName="more-vert" size={size} isDisabled={isDisabled} />
          )}
          onPress={press}
        />
        <ButtonFull
          label="Charge failed"
          description="Payment method declined"
          descriptionStyleColor="#EE675C"
          renderIconCustom={({ size }) => <IconWarningUniversal size={size} />}
        />
      </Case>
      <Case label="ButtonFullWithPhoto">
        <ButtonFullWithPhoto label="Ada Example" description="Engineer" photoUrl={portrait} onPress={press} />
        <ButtonFullWithPhoto label="Boris Beispiel" onPress={press} />
      </Case>
      <Case row label="UserPhoto: 30, 40, 56">
        <UserPhoto diameter={30} userFullName="Carla" />
        <UserPhoto userFullName="Ada" userPhotoUrl={portrait} href="/suite/users/1" />
        <UserPhoto diameter={56} userFullName="🦊 Fox" />
      </Case>
      <Case label="Button3Lines: 88">
        <Button3Lines
          line1Text="Meeting room Oslo"
          line2Text="Tuesday, March 4, 9:00 – 10:30 AM"
          line3Text="Confirmed"
          value="€ 24.00"
          renderIconLeft={() => (
            <ProgressiveImageWithRadius4 styleWidth={100} styleAspectRatio={2} url={picture} />
          )}
          onPress={press}
        />
        <Button3Lines
          line1Text="Unread chat"
          line1Style={fontMedium}
          line2Text={`${long}. ${long}.`}
          line2NumberOfLines={2}
          value="2"
          valueStyle={{ ...fontMedium, color: '#EE675C' }}
          renderIconLeft={() => <UserPhoto diameter={56} userFullName="Dora" />}
          onPress={press}
        />
        <Button3LinesWithColor
          line3StyleColorIsRed
          isPaddingLeftAndroid
          line1Text="Order 77"
          line2Text="Coffee beans"
          line3Text="Cancelled"
          onPress={press}
        />
        <Button3Lines
          isDisabled
          line1Text="Disabled"
          line2Text="Second"
          line3Text="Third"
          value="1"
          renderIconLeft={({ size }) => <MaterialIconOnSurfaceVariant name="event" size={size} />}
          onPress={press}
        />
        <Button3Lines
          line1Text="Own second part"
          secondaryContainer={<ButtonRound label="Accept" typeAndroid="text" />}
        />
      </Case>
    </GalleryPage>
  );
}
