import type { ComponentType, ReactNode } from 'react';
import type { Me } from '../../api/signInCalls';
import type { ChoicesProps } from '../choices';
import type { Theme } from '../theme';
import type { Offer } from './frameProps';
import type { ScreenEntry, ScreenTable } from './screens';

/** What a vertical with a frame of its own hands over: the kit's frame draws the rest from it. */
export interface VerticalApp extends Offer {
  screens: ScreenTable;
  /** More screens, for a business that also runs other kinds. */
  together?: ScreenTable;
  /**
   * Where its menu lists the shared staff screens. For an app with a staff list of its own the key of
   * that, whose people lead to the shared form; `false` where none of this is needed.
   */
  staff?: Partial<Pick<ScreenEntry, 'title' | 'menu'>> | string | false;
  /** Where it opens, which may depend on who comes in. */
  start: string | ((me?: Me) => string);
  /** The vertical's colours; the brand's green when left out. */
  theme?: (mode: string) => Theme;
  /** Offers the switch between light and dark. */
  darkMode?: boolean;
  /**
   * Stands in front of the frame where something has to come first: a PIN pad, a set-up wizard.
   * It may hand another person on to the frame.
   */
  Gate?: ComponentType<GateProps>;
}

export interface GateProps {
  me?: Me;
  onSignOut: () => void;
  /** Leads to the other kinds of a business that runs several. */
  kinds?: ChoicesProps<string>;
  /** Draws the frame for this person; `onSwitch` lets the next one in. */
  children: (me?: Me, onSwitch?: () => void) => ReactNode;
}
