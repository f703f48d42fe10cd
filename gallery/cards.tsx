import { View } from 'react-native';

import { CardGrid, CardRow } from '#/components/card-lists';
import { useSafeAreaWidth } from '#/components/layout';
import { getCardGridLayout, getCardRowLayout, PictureCard } from '#/components/picture-cards';

import { Case, GalleryPage } from './frame';
import { picture } from './pictures';

const items = Array.from({ length: 50 }, (_, index) => ({
  id: String(index),
  href: `/suite/${index}`,
  imageUrl: index % 3 === 1 ? undefined : picture,
  title: index % 4 === 2 ? `A longer title, of which no more than two lines show, ${index}` : `Item ${index}`,
  subtitle: index % 5 === 3 ? undefined : '€ 12.00 or 3 credits',
}));

const rows = ['productFeatured', 'product', 'benefitFeatured', 'benefit'] as const;
const grids = ['product', 'benefitInGrid'] as const;

export default function GalleryCards() {
  const width = useSafeAreaWidth();
  return (
    <GalleryPage>
      {rows.map((kind) => (
        <Case key={kind} label={`CardRow: ${kind}`}>
          <View testID="cards">
            <CardRow
              items={items}
              {...getCardRowLayout(kind, width)}
              renderCard={(card) => <PictureCard kind={kind} {...card} />}
            />
          </View>
        </Case>
      ))}
      {grids.map((kind) => (
        <Case key={kind} label={`CardGrid: ${kind}`}>
          <View testID="cards">
            <CardGrid
              items={items.slice(0, 5)}
              {...getCardGridLayout(kind, width)}
              renderCard={(card) => <PictureCard kind={kind} {...card} />}
            />
          </View>
        </Case>
      ))}
    </GalleryPage>
  );
}
