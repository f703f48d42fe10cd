import { View } from 'react-native';

import {
  ButtonBigPrimary,
  ButtonBigWrapperWithPadding8,
  ButtonFAB,
  ButtonFlat,
  ButtonRound,
  ButtonRoundUniversal,
  ButtonsRowColumn,
  FAB,
  MaterialIconButton,
  type ButtonRoundType,
} from '#/components/buttons';
import { SectionRowCenter, TitleLabelDescription } from '#/components/page-heads';

import { Case, GalleryPage } from './frame';

const types: ButtonRoundType[] = ['filled', 'filled-tonal', 'outlined', 'text'];
const longLabel = 'Zahlungsmethode für künftige Buchungen und Abonnements hinterlegen';
// A button must not pass its event on: the log would show it.
const press = (...given: unknown[]) => console.info(['pressed', ...given].join(' '));

export default function GalleryButtons() {
  return (
    <GalleryPage>
      {types.map((typeAndroid) => (
        <Case row key={typeAndroid} label={`ButtonRound ${typeAndroid}: 40 high, outlined 38`}>
          <ButtonRound typeAndroid={typeAndroid} label="Book" onPress={press} />
          <ButtonRound typeAndroid={typeAndroid} label="Add" iconName="add" onPress={press} />
          <ButtonRound typeAndroid={typeAndroid} label="Off" isDisabled onPress={press} />
          <ButtonRound typeAndroid={typeAndroid} label="Loading" isLoading onPress={press} />
        </Case>
      ))}
      <Case label="ButtonRoundUniversal in ButtonsRowColumn">
        <ButtonsRowColumn isPaddingLeftAndroid>
          <ButtonRoundUniversal
            label="Invite"
            typeAndroid="filled-tonal"
            iconLeftNameAndroid="person-add-alt"
          />
          <ButtonRoundUniversal label="Cancel booking" isDestructive />
          <ButtonRoundUniversal label="Delete" typeAndroid="outlined" isDestructive />
          <ButtonRoundUniversal label="Sign out" typeAndroid="text" isDestructive />
        </ButtonsRowColumn>
      </Case>
      <Case label="Labels longer than their row end with an ellipsis">
        <ButtonsRowColumn isPaddingLeftAndroid>
          <ButtonRoundUniversal label="Hinzufügen" typeAndroid="filled-tonal" iconLeftNameAndroid="add" />
          <ButtonRoundUniversal label="Abbrechen" typeAndroid="outlined" />
          <ButtonRoundUniversal label={longLabel} typeAndroid="outlined" iconLeftNameAndroid="add" />
        </ButtonsRowColumn>
        <ButtonBigWrapperWithPadding8>
          <ButtonBigPrimary label={longLabel} onPress={press} />
          <ButtonFlat isLoading label={longLabel} onPress={press} />
        </ButtonBigWrapperWithPadding8>
      </Case>
      <Case row label="MaterialIconButton: 40, 26, disabled, coloured, mirrored arrow, loading">
        <MaterialIconButton aria-label="Clear" iconName="clear" onPress={press} />
        <MaterialIconButton aria-label="Info" iconName="info" size={18} stylePadding={4} onPress={press} />
        <MaterialIconButton aria-label="Edit" iconName="edit" isDisabled onPress={press} />
        <MaterialIconButton aria-label="Like" iconName="favorite" color="#EE675C" onPress={press} />
        <MaterialIconButton aria-label="Back" iconName="keyboard-arrow-left" onPress={press} />
        <MaterialIconButton aria-label="Save" iconName="done" isLoading onPress={press} />
      </Case>
      <Case label="ButtonBigWrapperWithPadding8: padding 16, gap 16">
        <ButtonBigWrapperWithPadding8>
          <ButtonBigPrimary label="Continue" onPress={press} />
          <ButtonFlat label="Not now" onPress={press} />
        </ButtonBigWrapperWithPadding8>
      </Case>
      <Case row label="ButtonBigPrimary with onPress and href">
        <ButtonBigPrimary label="Both" href="/suite/nowhere" onPress={press} />
      </Case>
      <Case label="TitleLabelDescription, SectionRowCenter">
        <TitleLabelDescription label="Alexandra Montgomery" description="alexandra.montgomery@example.com" />
        <TitleLabelDescription label="No description" description="" />
        <SectionRowCenter hideMarginBottom={false}>
          <ButtonFlat label="Edit profile" onPress={press} />
        </SectionRowCenter>
      </Case>
      <Case label="FAB: 56, margin 16">
        <View style={{ height: 88 }}>
          <FAB icon="create" aria-label="New post" onPress={press} />
        </View>
        <ButtonFAB icon="add" aria-label="Register a visit" onPress={press} />
      </Case>
    </GalleryPage>
  );
}
