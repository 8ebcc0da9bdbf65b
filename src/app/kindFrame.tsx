import { type RefObject, useState } from 'react';
import { tellOtherTabs } from '../api/otherTabs';
import type { Me } from '../api/signIn';
import * as business from '../core/businessScreens';
import { SyncBanner } from '../core/offline/syncBanner';
import { type ChoicesProps, join, may, type ScreenTable } from '../kit';
import { AppFrame } from '../kit/frame/appFrame';
import type { Stay } from '../kit/frame/navigation';
import { firstFor } from '../kit/frame/screens';
import { KindHere } from '../kit/kindHere';
import { brandTheme, makeTheme, ThemeProvider } from '../kit/theme';
import { codeCall, Fetched } from './fetched';
import { TILL } from './lastKind';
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
  return { app: { ...app, screens, theme }, more: app.together };
});

/** One kind of business, in the kit's frame. */
export function KindFrame(props: KindFrameProps) {
  const { vertical, onSignOut } = props;
  // Nobody gets past the PIN of a till while it is being fetched.
  const kinds = vertical.module === TILL ? undefined : props.kinds;
  return (
    <Fetched code={appCode} params={{ vertical }} kinds={kinds} onSignOut={onSignOut}>
      {parts => <KindApp {...props} {...parts} />}
    </Fetched>
  );
}

type KindAppProps = KindFrameProps & Awaited<ReturnType<typeof appCode>>;

function KindApp({ app, more, vertical, me, kinds, onSignOut, ...props }: KindAppProps) {
  const [mode, setMode] = useState('light');
  const screens: ScreenTable = kinds ? { ...app.screens, ...more } : app.screens;
  const open = screens[props.open?.screen ?? ''] && props.open;
  const frame = (person?: Me, switchPerson?: () => void) => {
    const handOver = () => {
      tellOtherTabs('nobody');
      switchPerson?.();
    };
    const wanted = typeof app.start === 'function' ? app.start(person) : app.start;
    const tabs = (app.tabs ?? []).map(({ key }) => key);
    const { name, location } = person?.business ?? {};
    return (
      <AppFrame
        {...app}
        key={person?.user_id}
        screens={screens}
        start={open?.screen ?? firstFor(person, screens, [wanted, ...tabs]) ?? wanted}
        startParams={open?.params}
        // At the till of an owner or a manager nobody else gets to the other kinds.
        kinds={switchPerson && may('business', me) && !may('business', person) ? undefined : kinds}
        // What one person looked at is not there for the next who comes through the gate.
        kept={switchPerson ? undefined : props.kept}
        me={person}
        // Among several apps it says which one this is.
        name={(!kinds && name) || vertical.title}
        line={join(kinds ? name : location, person?.name)}
        banner={go => <SyncBanner go={go} screens={screens} />}
        onSignOut={onSignOut}
        onSwitch={switchPerson ? () => leave(handOver) : props.onSwitch}
        shared={Boolean(switchPerson)}
        onToggleTheme={app.darkMode ? () => setMode(mode === 'dark' ? 'light' : 'dark') : undefined}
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
}
