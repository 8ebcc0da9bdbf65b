import { session } from '../api/client';
import { modulesOf } from '../api/signIn';
import { useAutoSync } from '../core/offline/useSync';
import { KindFrame } from './kindFrame';
import { Kinds, NoAccess } from './kinds';
import { TILL } from './lastKind';
import { type Link, wantsCommunity } from './link';
import { community, demoApp, onlyKind } from './registry';
import type { Opened } from './useStage';

interface WindowProps {
  stage: Opened;
  onRetry: () => void;
  onSignOut: () => void;
  onSwitch?: () => void;
}

/** What fills the window once the app knows who is there. */
export function Window({ stage, onRetry, ...leaving }: WindowProps) {
  if (stage.shows === 'demo') return <DemoWindow link={stage.link} onSignOut={leaving.onSignOut} />;
  const { me, business } = stage;
  const modules = modulesOf(me);
  // At a till the address bar is open to everybody.
  const isFree = !onlyKind(modules, session.guestApp) && !modules.includes(TILL);
  if (!me || (wantsCommunity() && isFree))
    return <KindFrame vertical={community} me={me} onSignOut={leaving.onSignOut} />;
  if (me?.role === 'none') return <NoAccess me={me} onRetry={onRetry} {...leaving} />;
  return <Kinds key={[business, me.user_id, ...modules].join()} me={me} {...leaving} />;
}

/** A demo link opens its app for nobody in particular, and perhaps at a screen of it. */
function DemoWindow({ link, onSignOut }: { link: Link; onSignOut: () => void }) {
  useAutoSync();
  return <KindFrame vertical={demoApp(link.business ?? '')} open={link} onSignOut={onSignOut} />;
}
