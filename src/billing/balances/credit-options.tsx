import { StyleSheet, Text } from 'react-native';

import { TouchableNativeFeedbackMaterial } from '#/components/buttons';
import { CardGrid } from '#/components/card-lists';
import { fontMaterialStyles } from '#/components/fonts';
import { useIntl } from '#/components/intl';
import { MaterialCard, SectionGroupTransparent, useSafeAreaWidth } from '#/components/layout';
import { useNavigation } from '#/components/navigation';
import { useThemeNative } from '#/components/theme';
import { formatCredits, formatMoney, getPriceWithTaxes } from '#/rules/prices';
import { compareTexts } from '#/rules/text-order';
import { useOrganization } from '#/shell/location-loader';

import { useCreditOptions, type CreditsOwner } from './queries';

const INSET = 12;
const CARD_WIDTH = 285;

export function CreditOptions({ owner }: { owner: CreditsOwner }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const organization = useOrganization();
  const width = useSafeAreaWidth();
  const options = [...useCreditOptions(organization.id)].sort(
    (a, b) =>
      a.amount - b.amount ||
      a.priceDiscounted - b.priceDiscounted ||
      compareTexts(a.createDate ?? '', b.createDate ?? ''),
  );
  if (options.length === 0) return null;
  return (
    <SectionGroupTransparent header={intl.formatMessage({ id: '3S8xZU', defaultMessage: 'Buy credits' })}>
      <CardGrid
        columns={Math.ceil((width - 2 * INSET) / CARD_WIDTH)}
        inset={INSET}
        items={options}
        renderCard={(creditOption) => (
          <ButtonCreditOption
            title={formatCredits(creditOption.amount)}
            price={getPriceWithTaxes({
              ...organization,
              intl,
              priceLabel: formatMoney(intl, creditOption.priceDiscounted, organization.currencyCode),
            })}
            onPress={() =>
              navigation.navigate('ModalOrganizationCreditOptionPurchase', {
                ...owner,
                creditOption,
                organization,
              })
            }
          />
        )}
      />
    </SectionGroupTransparent>
  );
}

function ButtonCreditOption({
  onPress,
  price,
  title,
}: {
  onPress: () => void;
  price: string;
  title: string;
}) {
  const color = useThemeNative().onBackground;
  return (
    <MaterialCard style={styles.card}>
      <TouchableNativeFeedbackMaterial useForeground onPress={onPress} style={styles.content}>
        <Text numberOfLines={1} style={[fontMaterialStyles.textAppearanceTitleMedium, { color }]}>
          {title}
        </Text>
        <Text numberOfLines={2} style={[fontMaterialStyles.textAppearanceBodySmall, styles.price, { color }]}>
          {price}
        </Text>
      </TouchableNativeFeedbackMaterial>
    </MaterialCard>
  );
}

const styles = StyleSheet.create({
  card: { margin: 4 },
  content: { alignItems: 'center', justifyContent: 'center', minHeight: 80, padding: 12 },
  price: { textAlign: 'center' },
});
