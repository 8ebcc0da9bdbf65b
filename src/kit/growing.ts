import { useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  useWindowDimensions,
} from 'react-native';

/** No row is lower than this. */
const LOWEST_ROW = 32;

/**
 * A list of thousands opens as fast as one of fifty: it begins with what fills the window, and twice as
 * much is there whenever the person nears the end.
 */
export function useGrowing() {
  const { height } = useWindowDimensions();
  const [windows, setWindows] = useState(1);
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const left = contentSize.height - contentOffset.y - layoutMeasurement.height;
    if (left < layoutMeasurement.height) setWindows(windows * 2);
  };
  return { count: Math.ceil((height * windows) / LOWEST_ROW), onScroll };
}
