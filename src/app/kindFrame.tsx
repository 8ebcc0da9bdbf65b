import { type RefObject, useState } from 'react';
import { session } from '../api/client';
import type { Me } from '../api/signIn';
import * as business from '../core/businessScreens';
import { SyncBanner } from '../core/offline/syncBanner';
import { type ChoicesProps, join, type ScreenTable, useLoad } from '../kit';
import { AppFrame } from '../kit/frame/appFrame';
import type { Stay } from '../kit/frame/navigation';
import { firstFor, personIn } from '../kit/frame/screens';
import { KindHere } from '../kit/kindHere';
import { brandTheme, makeTheme, ThemeProvider } from '../kit/theme';
import { codeCall, Fetched } from './fetched';
import { leave } from './leave';
import type { Link } from './link';
import type { Vertical } from './registry';

interface KindFrameProps {
  vertical: Vertical;
  me?: Me;
  /** A screen that a link asked for, if the app has it. */
  open?: Pick<Link, 'screen' | 'params'>;
  /** Leads to the other kinds of a business that runs several. */
  kinds?: ChoicesProps<string>;
  /** Where the person was in here, for when they come back. */
  kept?: RefObject<Stay | undefined>;
  onSignOut: () => void;
  onSwitch?: () => void;
}

/** The app of a kind, with what all kinds share, and `more` for a business that runs several. */
export const appCode = codeCall('app', async ({ vertical }: { vertical: Vertical }) => {
  const { app } = await vertical.load();
  const screens: ScreenTable = {
    rejected: business.rejected,
    ...app.screens,
    ...business.staffIn(app),
    ...(vertical.branded && { export: business.exporting }),
  };
  const theme = vertical.branded ? () => brandTheme : app.theme;
  return { app: { ...app, screens, theme }, more: { ...app.together, ...business.together } };
});

/** One kind of business, in the kit's frame. */
export function KindFrame(props: KindFrameProps) {
  const { vertical, me, open, kinds, kept, onSignOut, onSwitch } = props;
  const [mode, setMode] = useState('light');
  const code = useLoad(appCode, { vertical }, { keep: true });
  return (
    <Fetched code={code} kinds={kinds} onSignOut={onSignOut}>
      {({ app, more }) => {
        if (!app) return null;
        const screens: ScreenTable = kinds ? { ...app.screens, ...more } : app.screens;
        const frame = (somebody?: Me, switchPerson?: () => void) => {
          // Whoever came in through the gate has the role that it gave them.
          const person = somebody === me ? personIn(vertical.module, me) : somebody;
          const wanted = typeof app.start === 'function' ? app.start(person) : app.start;
          const tabs = (app.tabs ?? []).map(({ key }) => key);
          const start = firstFor(person, screens, [wanted, ...tabs]) ?? wanted;
          const isLinked = Boolean(screens[open?.screen ?? '']);
          const { name, location } = person?.business ?? {};
          return (
            <AppFrame
              {...app}
              key={person?.user_id}
              screens={screens}
              start={(isLinked && open?.screen) || start}
              startParams={isLinked ? open?.params : undefined}
              kinds={kinds}
              // What one person looked at is not there for the next who comes through the gate.
              kept={app.Gate ? undefined : kept}
              me={person}
              // Among several apps it says which one this is.
              name={(!kinds && name) || vertical.title}
              line={join(kinds ? name : location, person?.name)}
              banner={go => <SyncBanner go={go} screens={screens} />}
              onSignOut={onSignOut}
              onSwitch={switchPerson ? () => leave(switchPerson) : onSwitch}
              shared={session.byPin || Boolean(switchPerson)}
              onToggleTheme={
                app.darkMode ? () => setMode(mode === 'dark' ? 'light' : 'dark') : undefined
              }
            />
          );
        };
        return (
          <ThemeProvider theme={app.theme?.(mode) ?? makeTheme(mode)}>
            <KindHere value={kinds && vertical.title}>
              {app.Gate ? (
                <app.Gate me={me} kinds={kinds} onSignOut={onSignOut}>
                  {frame}
                </app.Gate>
              ) : (
                frame(me)
              )}
            </KindHere>
          </ThemeProvider>
        );
      }}
    </Fetched>
  );
}
