import { getQueue } from '../core/offline/queue';
import { ask, plural } from '../kit';
import { isSaving, savesDone } from '../kit/useSave';

/** Long enough for an answer, or for an entry to be put where it waits. Then the person is asked. */
const WAIT_MS = 3500;

let looking = false;

/** Lets a person go when all that they entered is saved, or when they say so. */
export async function leave(go: () => void) {
  if (looking) return;
  looking = true;
  const doubt = await whatIsNotSaved();
  looking = false;
  if (!doubt || (await ask('Not everything is saved', doubt, 'Leave now', 'Stay'))) go();
}

async function whatIsNotSaved(): Promise<string | undefined> {
  const pause = () => new Promise<void>(resolve => setTimeout(resolve, WAIT_MS));
  const saves = isSaving() ? await Promise.race([savesDone(), pause()]) : [];
  if (!saves)
    return 'Something is still on its way. If you leave now, look later whether it has arrived.';
  const waiting = getQueue().length;
  if (waiting)
    return `${plural(waiting, 'entry waits', 'entries wait')} on this device, to be sent when somebody of this business is signed in here.`;
  if (saves.some(save => save.status === 'rejected' || save.value === undefined))
    return 'The last entry was not saved.';
}
