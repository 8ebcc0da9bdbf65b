import { guestApp } from '../api/device';
import { hasNoAccess, type Me, modulesOf } from '../api/signIn';
import { useAutoSync } from '../core/offline/useSync';
import { readOpen } from '../kit';
import { HostShell, NoAccess } from './hostShell';
import { type Link, wantsCommunity } from './link';
import { OwnFrame } from './ownFrame';
import { community, demoApp, ownApp, type Vertical } from './registry';
import type { Opened } from './useStage';

interface Leaving {
  onSignOut: () => void;
  onSwitch?: () => void;
}

export interface WindowProps extends Leaving {
  stage: Opened;
  onRetry: () => void;
}

/** What fills the window once the app knows who is there. */
export function Window({ stage, onRetry, ...leaving }: WindowProps) {
  if (stage.shows === 'demo') return <DemoWindow link={stage.link} onSignOut={leaving.onSignOut} />;
  const { me, business } = stage;
  const own = me && ownApp(modulesOf(me), guestApp());
  if (!me || (!own && wantsCommunity()))
    return <OwnFrame vertical={community} me={me} onSignOut={leaving.onSignOut} />;
  if (hasNoAccess(me)) return <NoAccess me={me} onRetry={onRetry} {...leaving} />;
  return <AppWindow key={`${business} ${me.user_id}`} me={me} own={own} {...leaving} />;
}

function AppWindow({ own, ...props }: Leaving & { me: Me; own?: Vertical }) {
  useAutoSync(readOpen);
  return own ? <OwnFrame vertical={own} {...props} /> : <HostShell {...props} />;
}

/** A demo link opens its app for nobody in particular, and perhaps at a screen of it. */
function DemoWindow({ link, onSignOut }: { link: Link; onSignOut: () => void }) {
  useAutoSync(readOpen);
  return <OwnFrame vertical={demoApp(link.business ?? '')} open={link} onSignOut={onSignOut} />;
}
