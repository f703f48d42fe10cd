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

// `widths`: a share of a phone's width, and the width on larger screens (in a grid, its maximum).
const kinds = {
  product: { texts: 'half', title: bodySmall, margins: [4, 4], widths: [1 / 2, 200], snaps: false },
  productFeatured: { texts: 'half', title: titleMedium, margins: [4, 8], widths: [0.7, 280], snaps: true },
  benefit: { texts: 'below', title: bodySmall, margins: [4, 8], widths: [3 / 4, 300], snaps: false },
  benefitFeatured: { texts: 'inside', title: titleMedium, margins: [4, 16], widths: [1, 400], snaps: true },
  benefitInGrid: { texts: 'inside', title: titleMedium, margins: [8, 8], widths: [1, 424], snaps: false },
} as const;

type Kind = keyof typeof kinds;

export function getCardRowLayout(kind: Kind, safeAreaWidth: number): { itemWidth: number; isSnap: boolean } {
  const { snaps, widths } = kinds[kind];
  const [share, width] = widths;
  return safeAreaWidth <= getScreenMobileMaxWidth()
    ? { itemWidth: (safeAreaWidth - 24) * share, isSnap: snaps }
    : { itemWidth: width, isSnap: false };
}

export function getCardGridLayout(kind: Kind, safeAreaWidth: number): { columns: number; inset: number } {
  const { margins, widths } = kinds[kind];
  const [share, width] = widths;
  const inset = 16 - margins[0];
  const isPhone = safeAreaWidth <= getScreenMobileMaxWidth();
  return { columns: isPhone ? 1 / share : Math.ceil((safeAreaWidth - 2 * inset) / width), inset };
}

type PictureCardProps = {
  href: string;
  imageUrl?: string | null;
  title: string;
  subtitle?: string;
  alt?: string;
};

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
  const margin = { marginHorizontal: margins[0], marginVertical: margins[1] };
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
  if (texts === 'inside') {
    return (
      <MaterialCard style={margin}>
        <TouchableNativeFeedbackMaterial useForeground role="link" onPress={press}>
          {picture}
          {content}
        </TouchableNativeFeedbackMaterial>
      </MaterialCard>
    );
  }
  return (
    <Pressable role="link" onPress={press} style={margin}>
      <MaterialCard style={isHalf && styles.square}>
        {picture}
        {isHalf && content}
      </MaterialCard>
      {!isHalf && content}
    </Pressable>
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
  square: { aspectRatio: 1, borderRadius: 8 },
  half: { flex: 1, justifyContent: 'center', padding: 4 },
  inside: { height: 64, justifyContent: 'space-between', padding: 8 },
  below: { height: 48, justifyContent: 'space-between', paddingVertical: 4 },
  centred: { textAlign: 'center' },
});
