import { NoAnswer } from '../api/client';
import { checkSession } from '../api/signIn';
import { getQueue } from '../core/offline/queue';
import { ask, plural } from '../kit';
import { isEntering, mayHaveArrived, visits } from '../kit/drafts/visits';
import { within } from '../kit/failure';
import { isSaving, savesDone } from '../kit/writes';

/** Long enough for an answer, or for an entry to be put where it waits. Then the person is asked. */
const WAIT_MS = 3500;

let looking = false;

/** Lets a person go when all that they entered is saved, or when they say so. */
export async function leave(go: () => void) {
  if (looking) return;
  looking = true;
  const [doubt, noWayBack] = await Promise.all([whatIsNotSaved(), whyNoWayBack()]);
  looking = false;
  const title = doubt ? 'Not everything is saved' : 'There is no network';
  const text = [doubt, noWayBack].filter(Boolean).join(' ');
  if (!text || (await ask(title, text, 'Leave now', 'Stay'))) go();
}

/** Says what this device still has to send, if anything. */
export function whatWaits(): string | undefined {
  const waiting = getQueue().length;
  return waiting
    ? `${plural(waiting, 'entry waits', 'entries wait')} on this device, to be sent when somebody of this business is signed in here.`
    : undefined;
}

/** Phones don't say whether there is a network. Without one a call fails at once. */
async function whyNoWayBack(): Promise<string | undefined> {
  try {
    await within(1, checkSession);
  } catch (error) {
    if (error instanceof NoAnswer) return 'Nobody can sign in here until there is a network.';
  }
}

async function whatIsNotSaved(): Promise<string | undefined> {
  const pause = () => new Promise<void>(resolve => setTimeout(resolve, WAIT_MS));
  const saves = isSaving() ? await Promise.race([savesDone(), pause()]) : [];
  if (!saves)
    return 'Something is still on its way. If you leave now, look later whether it has arrived.';
  const waits = whatWaits();
  if (waits) return waits;
  // Also what is only offered any more: nobody finds it after this.
  const unsent = visits.filter(isEntering);
  if (unsent.some(mayHaveArrived))
    return 'What you have entered here may have arrived. Look for it before you enter it again.';
  if (saves.some(save => save.status === 'rejected' || save.value === undefined))
    return 'The last entry was not saved.';
  if (unsent.length) return 'What you have entered here is not sent, and will be gone.';
}
