import type * as Phone from './keep-focus';

export const keepsFocusOfField = {
  onMouseDown: (event: Event) => event.preventDefault(),
} as typeof Phone.keepsFocusOfField;
