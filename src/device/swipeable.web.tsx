import { useEffect, useState, type ComponentProps, type ComponentRef } from 'react';
import { View } from 'react-native';
import LibrarySwipeable from 'react-native-gesture-handler/ReanimatedSwipeable';

import { isRightToLeft } from './direction';
import { ignoreClicksOfDrags } from './drag-clicks';

/** The library doesn't support right-to-left pages: the row is left-to-right, but not its content. */
export function Swipeable({ children, ...props }: ComponentProps<typeof LibrarySwipeable>) {
  const [content, setContent] = useState<ComponentRef<typeof View> | null>(null);
  useEffect(() => (content ? ignoreClicksOfDrags(content as unknown as HTMLElement) : undefined), [content]);
  const rowProps = { dataSet: { swipeable: '' }, dir: 'ltr' };
  const contentProps = { dir: isRightToLeft() ? 'rtl' : 'ltr' };
  return (
    <View {...rowProps}>
      <LibrarySwipeable {...props}>
        <View ref={setContent} {...contentProps}>
          {children}
        </View>
      </LibrarySwipeable>
    </View>
  );
}

// Otherwise a touch that begins on a row couldn't scroll the page.
const style = document.createElement('style');
style.textContent = '[data-swipeable] * { touch-action: pan-y !important }';
document.head.append(style);
