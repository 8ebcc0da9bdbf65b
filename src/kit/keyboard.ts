import { type RefObject, useEffect } from 'react';
import { Keyboard, type ScrollView, TextInput, type View } from 'react-native';

/** Room under the field that somebody types in. */
const GAP = 12;

/** An iPhone does not scroll by itself to the field that its keyboard has just covered. */
export function useFieldInView(scroll: RefObject<ScrollView | null>) {
  useEffect(() => {
    const keyboard = Keyboard.addListener('keyboardDidShow', () => {
      const page = scroll.current?.getNativeScrollRef() as View | undefined;
      const field = TextInput.State.currentlyFocusedInput();
      if (!page || !field || !page.contains(field)) return;
      const below = field.getBoundingClientRect().bottom - page.getBoundingClientRect().bottom;
      if (below > -GAP) scroll.current?.scrollTo({ y: page.scrollTop + below + GAP });
    });
    return () => keyboard.remove();
  }, [scroll]);
}
