import { useEffect, useState, type ComponentProps, type ComponentRef } from 'react';
import { View } from 'react-native';
import LibrarySwipeable from 'react-native-gesture-handler/ReanimatedSwipeable';

import { isRightToLeft, LeftToRight } from './direction';
import { ignoreClicksOfDrags } from './drag-clicks';

/** The library knows no page that runs from the right: the row runs from the left, and its content as the page. */
export function Swipeable({ children, ...props }: ComponentProps<typeof LibrarySwipeable>) {
  const [content, setContent] = useState<ComponentRef<typeof View> | null>(null);
  useEffect(() => (content ? ignoreClicksOfDrags(content as unknown as HTMLElement) : undefined), [content]);
  const direction = { dir: isRightToLeft() ? 'rtl' : 'ltr' };
  return (
    <LeftToRight>
      <LibrarySwipeable {...props}>
        <View ref={setContent} {...direction}>
          {children}
        </View>
      </LibrarySwipeable>
    </LeftToRight>
  );
}
