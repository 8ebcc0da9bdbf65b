import type { ReactNode, RefObject } from 'react';
import type { Me } from '../../api/signInCalls';
import type { ChoicesProps } from '../choices';
import type { Stay } from './navigation';
import type { Params, ScreenTable } from './screens';

export interface Tab {
  key: string;
  label: string;
}

/** What the frame offers beside each screen. */
export interface Offer {
  tabs?: readonly Tab[];
  /** The one thing that people come here to do. */
  cta?: { label: string; target: string };
  /** What people look for most, and the list where they find it. */
  search?: { label: string; target: string };
  /** The sections of a long menu that stand open at first. */
  open?: readonly string[];
  /** One sentence on who sees what. */
  roleNote?: string;
}

export interface AppFrameProps extends Offer {
  screens: ScreenTable;
  /** The screen that opens first. */
  start: string;
  startParams?: Params;
  me?: Me;
  /** The business name, and under it where and who. */
  name: string;
  line?: string;
  /** Stands between the header and the page. */
  banner?: (go: (key: string) => void) => ReactNode;
  /** Leads to the other kinds of a business that runs several. */
  kinds?: ChoicesProps<string>;
  /** Keeps where the person is in here, for when they come back to this frame. */
  kept?: RefObject<Stay | undefined>;
  onSignOut: () => void;
  /** Lets another business, or another person, in. */
  onSwitch?: () => void;
  /** People take turns on this phone: signing it out is for the menu alone. */
  shared?: boolean;
  onToggleTheme?: () => void;
}
