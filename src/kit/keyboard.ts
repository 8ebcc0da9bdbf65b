import { type RefObject, useEffect } from 'react';
import { Keyboard, type ScrollView, TextInput, type View } from 'react-native';
import { isWeb } from '../api/settings';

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

/** In a browser the space bar presses buttons only; this lets it choose and tick as well. */
export const spacePresses = (press: () => void) =>
  isWeb
    ? {
        onKeyDown: (event: { key: string; preventDefault: () => void }) => {
          if (event.key !== ' ') return;
          event.preventDefault();
          press();
        },
      }
    : undefined;
