import { useState } from 'react';
import { session } from '../api/client';
import { type Me, modulesOf } from '../api/signIn';
import { SyncBanner } from '../core/offline/syncBanner';
import { Button, join, Page, Plain, Rows, type ScreenTable, useLoad } from '../kit';
import { Behind } from '../kit/behind';
import { AppFrame } from '../kit/frame/appFrame';
import { firstFor } from '../kit/frame/screens';
import { hostTheme, ThemeProvider } from '../kit/theme';
import { codeCall, Fetched } from './fetched';
import { OwnFrame } from './ownFrame';
import { hostKinds, type Vertical } from './registry';

interface HostShellProps {
  me?: Me;
  onSignOut: () => void;
  onSwitch?: () => void;
}

/** The screens of every kind that the business runs, fetched together. */
const screenCode = codeCall('screens', async ({ kinds }: { kinds: readonly Vertical[] }) => {
  const tables = await Promise.all(
    kinds.map(async kind => {
      const table = (await kind.screens?.())?.screens ?? {};
      return marked(table, kind, kinds.length > 1);
    }),
  );
  const business = await import('../core/businessScreens');
  return { screens: Object.assign({}, ...tables, business.screens) as ScreenTable };
});

/** Says whose screens these are: several kinds have their "Money", and a person has a role in each. */
const marked = (table: ScreenTable, { module, title }: Vertical, amongOthers: boolean) =>
  Object.fromEntries(
    Object.entries(table).map(([key, entry]) => [
      key,
      { ...entry, module, kind: amongOthers ? title : undefined },
    ]),
  );

/** Said to somebody who is on the staff list, but was given no app yet. */
export const NoAccess = ({ me, onRetry, onSignOut }: HostShellProps & { onRetry?: () => void }) => (
  <Plain
    title="Nothing is open to you yet"
    text={`Ask the owner of ${me?.business?.name || 'the business'} to give you an app: under Staff, at your name.`}
  >
    {onRetry ? <Button label="Look again" onPress={onRetry} /> : null}
    <Button label="Log out" secondary onPress={onSignOut} />
  </Plain>
);

/** The shared frame of the kinds that have no app of their own, and of businesses with several. */
export function HostShell({ me, onSignOut, onSwitch }: HostShellProps) {
  const [own, setOwn] = useState<Vertical>();
  const kinds = hostKinds(modulesOf(me));
  const code = useLoad(screenCode, { kinds });
  const shell = kinds[0]?.shell;
  const apps = kinds
    .filter(kind => kind.app && !kind.shell)
    .map(kind => ({ kind, label: kind.title, onPress: () => setOwn(kind) }));
  /** What a kind has here is a part of it: beside that stands the way to the rest. */
  const [whole, alone] = [
    apps.filter(one => one.kind.screens),
    apps.filter(one => !one.kind.screens),
  ];
  /** Where a business lands that runs only kinds with apps of their own. */
  const [home] = useState<ScreenTable>(() => ({
    apps: {
      title: 'Your apps',
      menu: 'Business',
      for: 'all',
      screen: () => (
        <Page title="Your apps">
          <Rows rows={apps.map(({ label, onPress }) => ({ title: label, onPress }))} />
        </Page>
      ),
    },
  }));
  return (
    <>
      {own ? (
        <OwnFrame
          vertical={own}
          me={me}
          onSignOut={onSignOut}
          onSwitch={onSwitch}
          onLeave={() => setOwn(undefined)}
        />
      ) : null}
      <Behind hidden={Boolean(own)}>
        <ThemeProvider theme={hostTheme}>
          <Fetched code={code} onSignOut={onSignOut}>
            {({ screens: fetched = {} }) => {
              const screens = shell ? fetched : { ...home, ...fetched };
              const tabs = (shell?.tabs ?? []).map(({ key }) => key);
              const landing = firstFor(me, screens, [shell?.landing, ...tabs]);
              if (!landing && !apps.length) return <NoAccess me={me} onSignOut={onSignOut} />;
              return (
                <AppFrame
                  screens={screens}
                  start={landing ?? 'apps'}
                  me={me}
                  name={me?.business?.name || 'Car Wash'}
                  line={join(me?.business?.location, me?.name)}
                  offers={Object.fromEntries(kinds.map(kind => [kind.module, kind.shell]))}
                  banner={go => <SyncBanner go={go} screens={screens} />}
                  more={[
                    ...whole.map(({ label, onPress }) => ({
                      kind: label,
                      title: 'Everything else',
                      items: [{ label: `Open the ${label} app`, onPress }],
                    })),
                    ...(alone.length ? [{ title: 'More apps', items: alone }] : []),
                  ]}
                  onSignOut={onSignOut}
                  onSwitch={onSwitch}
                  shared={session.byPin}
                />
              );
            }}
          </Fetched>
        </ThemeProvider>
      </Behind>
    </>
  );
}
