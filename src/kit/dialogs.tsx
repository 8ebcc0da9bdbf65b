import { type RefObject, useEffect, useRef, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useBackStep } from './backStep';
import { useHidden } from './behind';
import { Tip } from './blocks';
import { Button } from './button';
import { makeListeners } from './listeners';
import { Overlay } from './overlay';
import { atPress } from './press';
import { named } from './still';
import { FONT, RADIUS, useTheme } from './theme';
import { Words } from './words';

/** Dialogs that look and work the same on every platform. `<Dialogs/>` draws them once, at the root. */

interface Dialog {
  title: string;
  text?: string;
  yes: string;
  no?: string;
  answer: (yes: boolean) => void;
}

/** A yes after which something is gone looks like it. */
const TAKES_AWAY = /^(Void|Remove|Deactivate|Take back)\b/;

let queue: readonly Dialog[] = [];
/** A phone shows a dialog only from within the panel on top, so the newest host that is in view draws it. */
let hosts: readonly RefObject<boolean>[] = [];
const { listen, tellAll } = makeListeners();

function setQueue(next: readonly Dialog[]) {
  queue = next;
  tellAll();
}

const open = (dialog: Omit<Dialog, 'answer'>) =>
  new Promise<boolean>(resolve => {
    const answer = (yes: boolean) => {
      setQueue(queue.slice(1));
      resolve(yes);
    };
    news = undefined;
    setQueue([...queue, { ...dialog, answer }]);
  });

/** Says something and waits for "OK". */
export function notice(...words: [title: string, text?: string]) {
  const [title, text] = named(...words);
  return open({ title, text, yes: 'OK' });
}

/** Asks before something that can't be undone. */
export type Question = [title: string, text: string, yes?: string, no?: string];

export const ask = async (...[title, text, yes = 'Yes', no = 'Cancel']: Question) =>
  // A slow phone takes two presses before it shows the question: one answer is for one of them.
  !queue.some(one => one.no && one.title === title && one.text === text) &&
  open({ title, text, yes, no });

let news: { title: string; text?: string; tone?: 'warn' } | undefined;

function setNews(next?: typeof news) {
  news = next;
  tellAll();
}

/**
 * Says what a press did, where nothing on the screen shows it. It stands at the foot of the page, in view
 * however far one has scrolled, until the next press: it never stands above the failure of another.
 */
export function said(...[title, text, tone]: [title: string, text?: string, tone?: 'warn']) {
  const [head, more] = named(title, text);
  setNews({ title: head, text: more, tone });
}
/** Takes back what `said` says. */
export const unsaid = () => news && setNews();
atPress.listen(unsaid);

/** Answers "no" for whoever signs out, and takes away what was said to them. */
export function closeDialogs() {
  setNews();
  while (queue[0]) queue[0].answer(false);
}

/** Where `said` is read. */
export function News() {
  const now = useSyncExternalStore(listen, () => news);
  return now ? (
    <View role="status" style={styles.news}>
      <Tip title={now.title} body={now.text} tone={now.tone} />
    </View>
  ) : null;
}

export function Dialogs() {
  const theme = useTheme();
  const hidden = useHidden();
  const host = useRef(hidden);
  useEffect(() => {
    host.current = hidden;
    tellAll();
  }, [hidden]);
  useEffect(() => {
    hosts = [...hosts, host];
    tellAll();
    return () => {
      hosts = hosts.filter(one => one !== host);
      tellAll();
    };
  }, []);
  const dialog = useSyncExternalStore(listen, () =>
    hosts.findLast(({ current: isHidden }) => !isHidden) === host ? queue[0] : undefined,
  );
  useBackStep(Boolean(dialog), () => dialog?.answer(false));
  if (!dialog) return null;
  const { title, text, yes, no, answer } = dialog;
  return (
    <Overlay onClose={() => answer(false)} style={styles.ground}>
      <View
        style={[styles.box, { backgroundColor: theme.surf }]}
        role="alertdialog"
        aria-label={title}
      >
        <Words style={[styles.title, { color: theme.ink }]}>{title}</Words>
        {text ? <Words style={[styles.text, { color: theme.dim }]}>{text}</Words> : null}
        <View style={styles.buttons}>
          {no ? <Button label={no} secondary onPress={() => answer(false)} /> : null}
          <Button label={yes} danger={TAKES_AWAY.test(yes)} onPress={() => answer(true)} />
        </View>
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  ground: {
    flex: 1,
    justifyContent: 'center',
    alignItems: 'center',
    paddingHorizontal: 24,
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  box: { width: '100%', maxWidth: 400, borderRadius: RADIUS['2xl'], padding: 22, gap: 8 },
  title: { fontSize: FONT.xl, fontWeight: '800' },
  text: { fontSize: FONT.lg, lineHeight: 22 },
  news: {
    width: '100%',
    maxWidth: 860,
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 10, marginTop: 12 },
});
