import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { TouchableNativeFeedbackMaterial } from './buttons';
import { fontMaterialStyles } from './fonts';
import { ProgressiveImage } from './images';
import { getScreenMobileMaxWidth, MaterialCard } from './layout';
import { usePress } from './press';
import { useThemeNative } from './theme';

const bodySmall = fontMaterialStyles.textAppearanceBodySmall;
const titleMedium = fontMaterialStyles.textAppearanceTitleMedium;

// The texts stand in the lower half of a square card, in a card that is as high as they need, or below the card. A
// width is a share of a phone's, and a fixed one on wider screens.
const kinds = {
  product: { texts: 'half', title: bodySmall, margins: [4, 4], phoneWidth: 1 / 2, wideWidth: 200 },
  productFeatured: { texts: 'half', title: titleMedium, margins: [4, 8], phoneWidth: 0.7, wideWidth: 280 },
  benefit: { texts: 'below', title: bodySmall, margins: [4, 8], phoneWidth: 3 / 4, wideWidth: 300 },
  benefitFeatured: { texts: 'inside', title: titleMedium, margins: [4, 16], phoneWidth: 1, wideWidth: 400 },
  benefitInGrid: { texts: 'inside', title: titleMedium, margins: [8, 8], phoneWidth: 1, wideWidth: 424 },
} as const;

type Kind = keyof typeof kinds;

/** What a row of these cards takes. On phones the featured ones come to rest at a card. */
export function getCardRow(kind: Kind, safeAreaWidth: number): { itemWidth: number; isSnap: boolean } {
  const { phoneWidth, wideWidth } = kinds[kind];
  const isPhone = safeAreaWidth <= getScreenMobileMaxWidth();
  return {
    itemWidth: isPhone ? (safeAreaWidth - 24) * phoneWidth : wideWidth,
    isSnap: isPhone && kind.endsWith('Featured'),
  };
}

/** What a grid of these cards takes. */
export function getCardGrid(
  kind: 'product' | 'benefitInGrid',
  safeAreaWidth: number,
): { columns: number; inset: number } {
  const { phoneWidth, wideWidth } = kinds[kind];
  const inset = kind === 'product' ? 12 : 8;
  const isPhone = safeAreaWidth <= getScreenMobileMaxWidth();
  return { columns: isPhone ? 1 / phoneWidth : Math.ceil((safeAreaWidth - 2 * inset) / wideWidth), inset };
}

export type PictureCardProps = {
  /** A path of the app. */
  href: string;
  imageUrl?: string | null;
  title: string;
  subtitle?: string;
  /** What a screen reader says for the picture, where it shows more than the title says. */
  alt?: string;
};

/** A product or benefit of a catalogue. */
export const PictureCard = memo(function PictureCard({
  kind,
  href,
  imageUrl,
  title,
  subtitle,
  alt,
}: PictureCardProps & { kind: Kind }) {
  const { onBackground, onSurfaceVariant } = useThemeNative();
  const press = usePress({ href });
  const { margins, texts, title: titleStyle } = kinds[kind];
  const [marginHorizontal, marginVertical] = margins;
  const isHalf = texts === 'half';
  const line = { numberOfLines: isHalf ? 2 : 1, maxFontSizeMultiplier: 1.1 };

  const picture = <ProgressiveImage alt={alt} styleAspectRatio={2} url={imageUrl} />;
  const content = (
    <View style={styles[texts]}>
      <Text {...line} style={[titleStyle, isHalf && styles.centred, { color: onBackground }]}>
        {title}
      </Text>
      <Text {...line} style={[bodySmall, isHalf && styles.centred, { color: onSurfaceVariant }]}>
        {subtitle}
      </Text>
    </View>
  );
  return (
    <View style={{ marginHorizontal, marginVertical }}>
      {texts === 'below' ? (
        <Pressable role="link" onPress={press}>
          <MaterialCard>{picture}</MaterialCard>
          {content}
        </Pressable>
      ) : (
        <MaterialCard style={isHalf && styles.square}>
          {isHalf ? (
            <Pressable role="link" onPress={press} style={styles.fill}>
              {picture}
              {content}
            </Pressable>
          ) : (
            <TouchableNativeFeedbackMaterial role="link" useForeground onPress={press}>
              {picture}
              {content}
            </TouchableNativeFeedbackMaterial>
          )}
        </MaterialCard>
      )}
    </View>
  );
});

export const ButtonProductWithMargin = makeCard('product');
export const ButtonProductFeatured = makeCard('productFeatured');
export const ButtonBenefitForListSmall = makeCard('benefit');
export const ButtonBenefitForListBig = makeCard('benefitFeatured');
export const ButtonBenefitForGrid = makeCard('benefitInGrid');

function makeCard(kind: Kind) {
  return (card: PictureCardProps) => <PictureCard {...card} kind={kind} />;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  square: { aspectRatio: 1, borderRadius: 8 },
  half: { flex: 1, justifyContent: 'center', padding: 4 },
  inside: { height: 64, justifyContent: 'space-between', padding: 8 },
  below: { height: 48, justifyContent: 'space-between', paddingVertical: 4 },
  centred: { textAlign: 'center' },
});
