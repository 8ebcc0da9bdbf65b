import { createContext, type ReactNode, type RefObject, useContext, useRef, useState } from 'react';
import { type ScrollView, View, type ViewStyle } from 'react-native';
import { pressLasts } from './press';

/** What scrolls the page. */
export const Scrolls = createContext<RefObject<ScrollView | null>>({ current: null });

interface OpenedProps {
  style?: ViewStyle;
  children: ReactNode;
}

/** What opens at a tap, such as the answer under a form, comes into view, and moves the page no more than that. */
export function Opened({ style, children }: OpenedProps) {
  const list = useContext(Scrolls);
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
    <View ref={own} onLayout={reveal} style={[{ gap: 18 }, style]}>
      {children}
    </View>
  );
}
