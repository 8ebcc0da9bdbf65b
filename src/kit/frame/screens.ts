import type { ComponentProps, ComponentType } from 'react';
import type { Call } from '../../api/call';
import { may, type Purpose } from '../../api/rights';
import type { Me } from '../../api/signInCalls';

/** What a screen is opened with: ids above all, so that it can load its own record. */
export type Params = Record<string, unknown>;

/** What every screen is given, beside the ids that its table entry names. */
export interface ScreenProps {
  /** Opens a screen by its key; a screen about one record needs its ids. */
  go: (key: string, params?: Params) => void;
  /** The same as something to press: `onPress: link('buyers')`. Nothing where the screen is not theirs. */
  link: (key: string, params?: Params) => (() => void) | undefined;
  /** Opens a screen in place of this one, so that "back" leads past a form that is done with. */
  goInstead: (key: string, params?: Params) => void;
  /** Leaves for the screen before, or for the parent. */
  back: () => void;
  me?: Me;
  /** Keeps a figure in view in the frame, such as the day's takings. */
  showFigure: (text?: string) => void;
}

// biome-ignore lint/suspicious/noExplicitAny: each screen names its own ids
type Screen = ComponentType<any> & {
  /**
   * The loads that it keeps and can't record without: they are fetched soon after the sign-in. One with
   * params is written `() => keepAhead(call, params)`.
   */
  needs?: readonly (Call<void, unknown> | (() => Promise<unknown>))[];
};

/** One line of a vertical's screen table. */
export interface ScreenEntry {
  title: string;
  screen: Screen;
  /** The menu section that lists it; false where another screen opens it, as all that are about one record. */
  menu?: string | false;
  /** Gives it a back link, which leads here when there is no screen to go back to. */
  parent?: string;
  /** What it is for: who may see it follows from that. */
  for: Purpose;
  /** The params that it needs, handed to it as props. */
  ids?: readonly string[];
  /** The params that it can do without, handed to it in the same way. */
  optional?: readonly string[];
}

export type ScreenTable = Record<string, ScreenEntry>;

type Own<C extends Screen> = Omit<ComponentProps<C>, keyof ScreenProps>;
/** The props that a screen can't do without. */
type Needed<C extends Screen> = {
  [K in keyof Own<C>]-?: undefined extends Own<C>[K] ? never : K;
}[keyof Own<C>];

interface SectionEntry<C extends Screen> extends Omit<ScreenEntry, 'for' | 'screen'> {
  for?: Purpose;
  screen: C;
  ids?: readonly (keyof Own<C> & string)[];
  optional?: readonly Exclude<keyof Own<C> & string, Needed<C>>[];
}

/** The screens of one menu section, and what they are for. */
export const section = <T extends Record<string, Screen>>(
  menu: string,
  purpose: Purpose,
  screens: { [K in keyof T]: SectionEntry<T[K]> },
): ScreenTable =>
  Object.fromEntries(
    Object.entries(screens as Record<string, Omit<ScreenEntry, 'for'>>).map(([key, entry]) => [
      key,
      // A screen about one record opens from it.
      { menu: !entry.ids && menu, for: purpose, ...entry },
    ]),
  );

export const maySee = (entry: Pick<ScreenEntry, 'for'>, me?: Me) => may(entry.for, me);

/** The first of these screens that this person may see; none of them, and it is the first of their menu. */
export const firstFor = (me: Me | undefined, screens: ScreenTable, keys: (string | undefined)[]) =>
  [...keys, ...Object.keys(screens).filter(key => screens[key]?.menu)].find(
    key => key && screens[key] && maySee(screens[key], me),
  );
