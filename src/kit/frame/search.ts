import { createContext, useContext } from 'react';
import { useDraft } from '../useDraft';

type Text = readonly [string, (text: string) => void];

/** Given to the screen that the frame's search leads to. */
export const FrameSearch = createContext<Text | undefined>(undefined);

/**
 * What a list is searched for: typed above it, or in the frame around it. "Back" finds it as it was. `by` is who
 * searches: the list itself, or the server for it.
 */
export function useSearchText(by: 'list' | 'server'): Text {
  const { entry, bind } = useDraft({ [by]: '' }, { about: by });
  return useContext(FrameSearch) ?? [entry[by] ?? '', bind(by).onChange];
}
