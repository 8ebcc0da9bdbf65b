/*
 * Loads a vertical's app together with the shared staff screens and draws it in the kit's frame.
 * The loader builds one screen table from both, and Fetched hands the result to a render function
 * that picks the theme. From there an app with a Gate gets `frame` as a function to call with the
 * person it settles on, while an app without one is framed at once for the signed-in person.
 */
import { useState } from 'react';
import { session } from '../api/client';
import type { Me } from '../api/signIn';
import { SyncBanner } from '../core/offline/syncBanner';
import { join, type ScreenTable, useBackStep, useLoad } from '../kit';
import { AppFrame } from '../kit/frame/appFrame';
import { firstFor, personIn } from '../kit/frame/screens';
import { makeTheme, ThemeProvider } from '../kit/theme';
import { codeCall, Fetched } from './fetched';
import { leave } from './leave';
import type { Link } from './link';
import type { Vertical } from './registry';

interface OwnFrameProps {
  vertical: Vertical;
  me?: Me;
  /** A screen that a link asked for, if the app has it. */
  open?: Pick<Link, 'screen' | 'params'>;
  onSignOut: () => void;
  onSwitch?: () => void;
  /** Leads back to the host shell, for a business that runs several kinds. */
  onLeave?: () => void;
}

const appCode = codeCall('app', async ({ vertical }: { vertical: Vertical }) => {
  const [own, { rejected, staffIn }] = await Promise.all([
    vertical.app?.(),
    import('../core/businessScreens'),
  ]);
  const app = own?.app;
  if (!app) return {};
  // Later spreads win on equal keys: an app may replace `rejected` with its own screen, but a key
  // from `staffIn` replaces the app's.
  const screens: ScreenTable = { rejected, ...app.screens, ...staffIn(app) };
  return { app: { ...app, screens } };
});

/** A vertical's own app, in the kit's frame. */
export function OwnFrame(props: OwnFrameProps) {
  const { vertical, me, open, onSignOut, onSwitch, onLeave } = props;
  // Held above AppFrame, whose key changes with the person, so the chosen mode outlives a change
  // of person. It starts light on each mount.
  const [mode, setMode] = useState('light');
  useBackStep(Boolean(onLeave), () => onLeave?.());
  const code = useLoad(appCode, { vertical });
  return (
    <Fetched code={code} onSignOut={onSignOut}>
      {({ app }) => {
        if (!app) return null;
        const frame = (somebody?: Me, switchPerson?: () => void) => {
          // Whoever came in through the gate has the role that it gave them.
          const person = somebody === me ? personIn(vertical.module, me) : somebody;
          // The start screen may depend on the person, so it is worked out after `person` is
          // settled. It leads the candidates for `firstFor`, ahead of the tabs in their order, and
          // is also the fallback when none of them fits.
          const wanted = typeof app.start === 'function' ? app.start(person) : app.start;
          const tabs = (app.tabs ?? []).map(({ key }) => key);
          const start = firstFor(person, app.screens, [wanted, ...tabs]) ?? wanted;
          // A link to a screen outside the table counts as no link: its params are dropped too, so
          // they never reach the ordinary start screen.
          const isLinked = Boolean(app.screens[open?.screen ?? '']);
          // With `user_id` as its key, React mounts a new frame for another person, and state
          // inside it does not carry over.
          return (
            <AppFrame
              {...app}
              key={person?.user_id}
              start={(isLinked && open?.screen) || start}
              startParams={isLinked ? open?.params : undefined}
              me={person}
              // Among several apps it says which one this is.
              name={(!onLeave && person?.business?.name) || vertical.title}
              line={join(
                onLeave ? person?.business?.name : person?.business?.location,
                person?.name,
              )}
              banner={go => <SyncBanner go={go} screens={app.screens} />}
              onLeave={onLeave}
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
            {app.Gate ? (
              <app.Gate me={me} onSignOut={onSignOut} onLeave={onLeave}>
                {frame}
              </app.Gate>
            ) : (
              frame(me)
            )}
          </ThemeProvider>
        );
      }}
    </Fetched>
  );
}
