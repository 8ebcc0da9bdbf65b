import { type ReactNode, type RefObject, useRef, useState } from 'react';
import { type ScrollView, View, type ViewStyle } from 'react-native';
import { pressLasts } from './press';

interface OpenedProps {
  list: RefObject<ScrollView | null>;
  style?: ViewStyle;
  children: ReactNode;
}

/** What opens in a list at a tap comes into view, also while it loads, and moves the list no more than that. */
export function Opened({ list, style, children }: OpenedProps) {
  const own = useRef<View>(null);
  const [until] = useState(() => Date.now() + 1000);
  const reveal = () => {
    const page = list.current?.getNativeScrollRef() as View | undefined;
    if (!page || !own.current || Date.now() > until) return;
    const [box, edge] = [own.current, page].map(view => view.getBoundingClientRect()) as DOMRect[];
    if (!box || !edge) return;
    // As much of it as fits, its head first.
    const by = Math.min(box.top - edge.top, Math.max(0, box.bottom - edge.bottom));
    if (!by) return;
    // Something else lies under the finger now.
    pressLasts();
    list.current?.scrollTo({ y: page.scrollTop + by });
  };
  return (
    <View ref={own} onLayout={reveal} style={style}>
      {children}
    </View>
  );
}
