import { createContext, useContext, useState } from 'react';

type Text = readonly [string, (text: string) => void];

/** Given to the screen that the frame's search leads to. */
export const FrameSearch = createContext<Text | undefined>(undefined);

/** What a list is searched for: typed above it, or in the frame around it. */
export function useSearchText(): Text {
  const own = useState('');
  return useContext(FrameSearch) ?? own;
}
