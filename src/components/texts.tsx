import { createContext, useContext, type ReactNode } from 'react';
import { StyleSheet, Text, View, type TextProps, type ViewProps } from 'react-native';

import { fontMaterialStyles } from './fonts';
import { TextWrapper } from './layout';
import { TextRich } from './rich-text/text-rich';
import { useThemeNative } from './theme';

type TextRowProps = ViewProps & { iconLeftNameAndroid?: string; isPaddingLeftAndroid?: boolean };

const SelectableContext = createContext<boolean | undefined>(undefined);

export function TextUniversalSubhead({ styleColor, style, ...props }: TextProps & { styleColor?: string }) {
  const { onBackground } = useThemeNative();
  const selectable = useContext(SelectableContext);
  return (
    <Text
      selectable={selectable}
      {...props}
      style={[fontMaterialStyles.textAppearanceBodyMedium, { color: styleColor || onBackground }, style]}
    />
  );
}

export function TextUniversalSubheadSecondary({ children, ...props }: TextRowProps) {
  const { onSurfaceVariant } = useThemeNative();
  return (
    <TextWrapper {...props}>
      <TextUniversalSubhead styleColor={onSurfaceVariant}>{children}</TextUniversalSubhead>
    </TextWrapper>
  );
}

export function TextUniversalRichMediumWithIcon({
  children,
  iconLeftNameAndroid,
}: {
  children?: string | null;
  iconLeftNameAndroid?: string;
}) {
  return (
    <TextWrapper iconLeftNameAndroid={iconLeftNameAndroid}>
      <TextRich Text={TextUniversalSubhead}>{children}</TextRich>
    </TextWrapper>
  );
}

export function TextUniversalCenterH1({ label, children }: { label: string; children?: ReactNode }) {
  const { onBackground } = useThemeNative();
  return (
    <TextWrapper>
      <View style={styles.centerRow}>
        <Text
          role="heading"
          style={[fontMaterialStyles.textAppearanceHeadlineSmall, styles.headline, { color: onBackground }]}
        >
          {label}
        </Text>
        {children}
      </View>
    </TextWrapper>
  );
}

type TextUniversalCenterSmallProps = TextRowProps & { selectable?: boolean; styleColor?: string };

export function TextUniversalCenterSmall({
  children,
  selectable,
  styleColor,
  ...props
}: TextUniversalCenterSmallProps) {
  const { onBackground } = useThemeNative();
  return (
    <TextWrapper {...props}>
      <Text
        selectable={selectable}
        style={[
          fontMaterialStyles.textAppearanceBodyMedium,
          styles.center,
          { color: styleColor || onBackground },
        ]}
      >
        {children}
      </Text>
    </TextWrapper>
  );
}

export function TextUniversalCenterSmallSecondary(props: TextUniversalCenterSmallProps) {
  return <TextUniversalCenterSmall {...props} styleColor={useThemeNative().onSurfaceVariant} />;
}

export function TextWithOverflow({ children, selectable }: { children: ReactNode; selectable?: boolean }) {
  return (
    <SelectableContext value={selectable}>
      <View style={styles.description}>{children}</View>
    </SelectableContext>
  );
}

const styles = StyleSheet.create({
  centerRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  headline: { flexShrink: 1, minWidth: 0, textAlign: 'center' },
  center: { textAlign: 'center' },
  description: { width: '100%', overflow: 'hidden' },
});
