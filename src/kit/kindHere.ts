import { createContext } from 'react';

/** The kind of business that a screen belongs to, where the person works in several. */
export const KindHere = createContext<string | undefined>(undefined);
