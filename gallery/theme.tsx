import { Text, View } from 'react-native';

import { fontMaterialStyles } from '#/components/fonts';
import {
  IconFailureUniversal,
  IconPendingUniversal,
  IconSuccessUniversal,
  IconWarningUniversal,
  MaterialIcon,
  MaterialIconOnSurfaceVariant,
  MaterialIconPrimary,
} from '#/components/icons';
import { fixedColors, useThemeNative } from '#/components/theme';

import { Case, GalleryPage } from './frame';

export default function GalleryTheme() {
  const theme = useThemeNative();
  return (
    <GalleryPage>
      <Case row label="Icons: 24, 18, forced colours, results at 60, a name without a glyph">
        <MaterialIcon name="check-circle" color={theme.onBackground} />
        <MaterialIcon name="person-add-alt" color={theme.onBackground} size={18} />
        <MaterialIconPrimary name="group" color="#ff0000" />
        <MaterialIconOnSurfaceVariant name="place" />
        <IconWarningUniversal size={24} />
        <IconSuccessUniversal />
        <IconFailureUniversal />
        <IconPendingUniversal />
        <MaterialIcon name="no-such-icon" />
      </Case>
      <Case label="Type scale">
        {Object.entries(fontMaterialStyles).map(([name, style]) => (
          <Text key={name} style={[style, { color: theme.onBackground, paddingHorizontal: 16 }]}>
            {name.replace('textAppearance', '')} {style.fontSize}/{style.lineHeight}
          </Text>
        ))}
      </Case>
      <Case row label="Colour roles and fixed colours">
        {Object.entries({ ...theme, ...fixedColors }).map(([role, color]) => (
          <View key={role} style={{ width: 120 }}>
            <View
              style={{
                height: 28,
                borderRadius: 4,
                borderWidth: 1,
                borderColor: theme.outline,
                backgroundColor: color,
              }}
            />
            <Text style={[fontMaterialStyles.textAppearanceLabelSmall, { color: theme.onBackground }]}>
              {role}
            </Text>
          </View>
        ))}
      </Case>
    </GalleryPage>
  );
}
