import { guestApp } from '../api/device';
import { hasNoAccess, type Me, modulesOf } from '../api/signIn';
import { useAutoSync } from '../core/offline/useSync';
import { KindFrame } from './kindFrame';
import { Kinds, NoAccess } from './kinds';
import { type Link, wantsCommunity } from './link';
import { community, demoApp, ownApp } from './registry';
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
  if (!me || (wantsCommunity() && !ownApp(modulesOf(me), guestApp())))
    return <KindFrame vertical={community} me={me} onSignOut={leaving.onSignOut} />;
  if (hasNoAccess(me)) return <NoAccess me={me} onRetry={onRetry} {...leaving} />;
  return <AppWindow key={`${business} ${me.user_id}`} me={me} {...leaving} />;
}

function AppWindow(props: Leaving & { me: Me }) {
  useAutoSync();
  return <Kinds key={modulesOf(props.me).join()} {...props} />;
}

/** A demo link opens its app for nobody in particular, and perhaps at a screen of it. */
function DemoWindow({ link, onSignOut }: { link: Link; onSignOut: () => void }) {
  useAutoSync();
  return <KindFrame vertical={demoApp(link.business ?? '')} open={link} onSignOut={onSignOut} />;
}
