import { createContext } from 'react';
import type { Me } from '../api/signInCalls';

/** Who works with the screen, with their role in its kind of business. */
export const Who = createContext<Me | undefined>(undefined);
