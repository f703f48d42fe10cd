import { MaterialSymbolsOutlined_400Regular } from '@expo-google-fonts/material-symbols-outlined/400Regular';
import { loadAsync } from 'expo-font';

export const iconFontFamily = 'MaterialSymbolsOutlined';
export const filledIconFontFamily = 'MaterialIcons';
const filledIconFont =
  require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/MaterialIcons.ttf') as number;

export function loadIconFont(): Promise<void> {
  return loadAsync({ [iconFontFamily]: MaterialSymbolsOutlined_400Regular });
}

export function loadFilledIconFont(): Promise<void> {
  return loadAsync({ [filledIconFontFamily]: filledIconFont });
}
