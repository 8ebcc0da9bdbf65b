import { type ReactNode, useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  useWindowDimensions,
  View,
} from 'react-native';

/** No row is lower than this. */
const LOWEST_ROW = 32;
/** Rows come and go in stretches of so many. */
const STRETCH = 12;

/**
 * A list of thousands is as fast as one of fifty: `Growing` draws only the rows around the view, and those
 * above it leave their room. It begins with what fills the window, again for each text in the search.
 * While a form is open in one of them, none goes.
 */
export function useGrowing(query: string, isOpen = false) {
  const fill = Math.ceil(useWindowDimensions().height / LOWEST_ROW / STRETCH);
  const head = useRef(0);
  const heights = useRef<number[]>([]);
  const [scrolled, setScrolled] = useState({ query, from: 0, to: 0, room: 0 });
  const { from, to, room } =
    scrolled.query === query && scrolled.to ? scrolled : { from: 0, to: fill, room: 0 };

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const ends: number[] = [];
    for (const height of heights.current) ends.push((ends.at(-1) ?? 0) + height);
    const top = nativeEvent.contentOffset.y - head.current;
    const around = Math.max(0, ends.filter(end => end < top).length - fill);
    const first = isOpen ? Math.min(from, around) : around;
    const last = Math.max(isOpen ? to : 0, around + 3 * fill);
    if (first !== from || last !== to)
      setScrolled({ query, from: first, to: last, room: ends[first - 1] ?? 0 });
  };
  return {
    onScroll,
    /** For what stands above the rows. */
    onHead: ({ nativeEvent }: LayoutChangeEvent) => {
      head.current = nativeEvent.layout.height;
    },
    shown: {
      from,
      to,
      room,
      measure: (stretch: number, height: number) => {
        heights.current[stretch] = height;
      },
    },
  };
}

interface GrowingProps {
  shown: ReturnType<typeof useGrowing>['shown'];
  /** How many rows there are. */
  count: number;
  row: (index: number) => ReactNode;
}

export function Growing({ shown, count, row }: GrowingProps) {
  const { to, room, measure } = shown;
  // What was scrolled to may be gone.
  const from = shown.from * STRETCH < count ? shown.from : 0;
  const last = Math.min(to, Math.ceil(count / STRETCH));
  const places = Array.from({ length: last - from }, (_, i) => from + i);
  return (
    <>
      <View style={{ height: from && room }} />
      {places.map(place => (
        <Stretch key={place} {...{ place, count, row, measure }} />
      ))}
    </>
  );
}

interface StretchProps extends Omit<GrowingProps, 'shown'> {
  place: number;
  measure: (stretch: number, height: number) => void;
}

/** A component of its own: its rows are not drawn again when others come and go. */
function Stretch({ place, count, row, measure }: StretchProps) {
  const from = place * STRETCH;
  return (
    <View onLayout={({ nativeEvent }) => measure(place, nativeEvent.layout.height)}>
      {Array.from({ length: Math.min(STRETCH, count - from) }, (_, i) => row(from + i))}
    </View>
  );
}
