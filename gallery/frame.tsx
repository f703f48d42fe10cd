import { NavigationContainerRefContext } from '@react-navigation/native';
import { useContext, type ReactNode } from 'react';
import { Text, View } from 'react-native';

import { fontMaterialStyles } from '#/components/fonts';
import { PageScrollView } from '#/components/layout';
import { useThemeNative } from '#/components/theme';

export function GalleryPage({ children }: { children: ReactNode }) {
  const { background } = useThemeNative();
  const navigation = useContext(NavigationContainerRefContext);
  // The gallery has none of the app's screens: following a link is only logged.
  const reporter = navigation && { ...navigation, dispatch: () => console.info('followed a link') };
  return (
    <NavigationContainerRefContext value={reporter}>
      <View style={{ flex: 1, backgroundColor: background }}>
        <PageScrollView>{children}</PageScrollView>
      </View>
    </NavigationContainerRefContext>
  );
}

export function Case({ label, children, row }: { label: string; children: ReactNode; row?: boolean }) {
  const { tertiary, surfaceVariant } = useThemeNative();
  return (
    <View style={{ borderTopWidth: 1, borderTopColor: surfaceVariant }}>
      <Text style={[fontMaterialStyles.textAppearanceLabelSmall, { color: tertiary, padding: 4 }]}>
        {label}
      </Text>
      <View
        style={row && { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, padding: 8 }}
      >
        {children}
      </View>
    </View>
  );
}
