import { Text, View } from 'react-native';

import { ButtonBigPrimary, ButtonBigWrapperWithPadding8, MaterialIconButton } from '#/components/buttons';
import { fontMaterialStyles } from '#/components/fonts';
import {
  FlexboxBox4,
  FlexboxBox8,
  FlexboxRowWrapperWithPadding,
  MaterialCard,
  SafeAreaView,
  SectionFooterCenter,
  SectionGroup,
  SectionGroupTransparent,
  SectionMaxWidth,
  SectionSeparator,
  TextWrapper,
  useSafeAreaWidth,
  ViewStickyBottom,
} from '#/components/layout';
import { ButtonFull } from '#/components/list-buttons';
import { useThemeNative } from '#/components/theme';

import { Case, GalleryPage } from './frame';

const press = (...given: unknown[]) => console.info(['pressed', ...given].join(' '));

export default function GalleryLayout() {
  const theme = useThemeNative();
  const safeAreaWidth = useSafeAreaWidth();
  const text = (
    <Text style={[fontMaterialStyles.textAppearanceBodyMedium, { color: theme.onBackground }]}>Tile</Text>
  );
  return (
    <SafeAreaView edges={['right', 'left']}>
      <GalleryPage>
        <Case label="SectionGroup: texts start at 72">
          <SectionGroup
            header="Payment"
            footerWarning="Only two seats are left."
            footerError="The card was declined."
            footer="You can cancel for free until Monday."
          >
            <ButtonFull iconLeftNameAndroid="credit-card" label="Card" value="€ 24.00" onPress={press} />
          </SectionGroup>
        </Case>
        <Case label="SectionGroup: card with padding, large header, loading, no indent">
          <SectionGroup
            isCardView
            contentIsPadding
            isLoading
            headerIsLarge
            header="Invoices"
            isPaddingLeftAndroid={false}
          >
            <ButtonFull label="Invoice 1042" description="Paid" onPress={press} />
          </SectionGroup>
        </Case>
        <Case label="SectionGroup: nothing in it but a header">
          <SectionGroup isCardView header="Empty">
            {false}
            {null}
          </SectionGroup>
        </Case>
        <Case label="SectionGroupTransparent: header with buttons">
          <SectionGroupTransparent
            header="Events"
            headerIsLargeAndroid
            buttonRight={
              <MaterialIconButton aria-label="All events" iconName="keyboard-arrow-right" onPress={press} />
            }
            headerButtons={
              <MaterialIconButton aria-label="About" iconName="info" size={18} stylePadding={4} />
            }
          >
            <TextWrapper iconLeftNameAndroid="place">{text}</TextWrapper>
            <TextWrapper>{text}</TextWrapper>
            <SectionFooterCenter isPaddingLeftAndroid>Version 1.0.0</SectionFooterCenter>
          </SectionGroupTransparent>
        </Case>
        <Case label="SectionSeparator: inset 16 and 0">
          <SectionSeparator />
          <SectionSeparator styleInsetHorizontal={0} />
        </Case>
        <Case label={`Grids at a safe width of ${safeAreaWidth}`}>
          <FlexboxRowWrapperWithPadding stylePaddingHorizontal={12}>
            {[1, 2, 3, 4].map((tile) => (
              <FlexboxBox4 key={tile} safeAreaWidth={safeAreaWidth}>
                <MaterialCard testID="small-tile" isDisabled={tile === 2} style={{ margin: 4, padding: 16 }}>
                  {text}
                </MaterialCard>
              </FlexboxBox4>
            ))}
          </FlexboxRowWrapperWithPadding>
          <FlexboxRowWrapperWithPadding>
            {[1, 2, 3].map((tile) => (
              <FlexboxBox8 key={tile} safeAreaWidth={safeAreaWidth}>
                <MaterialCard testID="large-tile" style={{ margin: 8, padding: 16 }}>
                  {text}
                </MaterialCard>
              </FlexboxBox8>
            ))}
          </FlexboxRowWrapperWithPadding>
        </Case>
        <View style={{ height: 24 }} />
      </GalleryPage>
      <ViewStickyBottom>
        <SectionMaxWidth>
          <ButtonBigWrapperWithPadding8>
            <ButtonBigPrimary label="Join event" onPress={press} />
          </ButtonBigWrapperWithPadding8>
        </SectionMaxWidth>
      </ViewStickyBottom>
    </SafeAreaView>
  );
}
