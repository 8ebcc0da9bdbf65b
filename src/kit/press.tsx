import {
  type GestureResponderEvent,
  // biome-ignore lint/style/noRestrictedImports: here it becomes the kit's
  Pressable as PlainPressable,
  type PressableProps,
} from 'react-native';
import { isWeb } from '../api/settings';
import { makeListeners } from './listeners';

/** For this long, another press at the same place is taken for the second half of a double one. */
const DOUBLE_MS = 500;
/** So long somebody may read what came of the last press. */
const READING_MS = 60_000;
/** Two fingertips this near to each other are at the same place. */
const NEAR = 30;

const last = { x: 0, y: 0, time: Number.NEGATIVE_INFINITY, thing: undefined as unknown };

let usedAt = 0;
const used = () => {
  usedAt = Date.now();
};

/** Nobody has pressed, typed or been answered for a while. */
export const isIdle = () => Date.now() - usedAt > READING_MS;

/**
 * What a press did has only now come into view, and may lie under the finger: the press counts as just
 * made, or an impatient one more would hit the next row.
 */
export const pressLasts = () => {
  last.time = performance.now();
  used();
};

/** Who types has taken the finger off what was pressed before. */
export const typing = () => {
  last.x = Number.POSITIVE_INFINITY;
  used();
};

/** What a finger or a mouse says of its press. A keyboard, a screen reader and a test press no place. */
export interface Place {
  pageX?: number;
  pageY?: number;
  /** Browsers only: 0 for a press that no pointer made. */
  detail?: number;
  /** When the finger came down, in a browser and on a phone. */
  timeStamp?: number;
  timestamp?: number;
}

function isDouble(event: GestureResponderEvent | undefined, repeats = false) {
  const { pageX: x, pageY: y, detail, timeStamp, timestamp }: Place = event?.nativeEvent ?? {};
  if (x === undefined || y === undefined || detail === 0) return false;
  // A slow phone may come to a press long after the finger did.
  const time = timeStamp ?? timestamp ?? performance.now();
  const thing = event?.currentTarget;
  // An iPhone's touches go by a clock of their own, which stands still while it sleeps.
  const again = Math.abs(time - last.time) < DOUBLE_MS && Math.hypot(x - last.x, y - last.y) < NEAR;
  const isSlip = again && !(repeats && thing === last.thing);
  Object.assign(last, { x, y, time });
  // Whatever has moved under a quick finger is not what it means, also at the press after this.
  if (!isSlip) last.thing = thing;
  return isSlip;
}

/** What is done at each press, before anything else. A tap on a field is one, too. */
export const atPress = makeListeners();
atPress.listen(used);

export const pressed = atPress.tellAll;

let row = '';
/** Whose row it is that is pressed just now: what that opens or sends is about them. */
export const pressedRow = () => row;

interface Props extends PressableProps {
  /** Meant to be pressed quickly and often: a key, a plus. */
  repeats?: boolean;
  /** Whose row it stands in. */
  whose?: string;
}

/**
 * Everything that can be pressed is one of these. The second half of a double press counts for nothing,
 * whatever has appeared under the finger in between.
 */
export function Pressable({ repeats, whose = '', onPress, ...props }: Props) {
  if (!onPress) return <PlainPressable {...props} />;
  const press = (event: GestureResponderEvent) => {
    if (isDouble(event, repeats)) return;
    pressed();
    row = whose;
    onPress(event);
    row = '';
  };
  const isChosen = isWeb && ['radio', 'checkbox', 'tab'].includes(props.role ?? '');
  return <PlainPressable {...props} {...(isChosen && spaceBar(press))} onPress={press} />;
}

/** In a browser the space bar presses buttons only; this lets it choose and tick as well. */
const spaceBar = (press: (event: GestureResponderEvent) => void) => ({
  onKeyDown: (event: GestureResponderEvent & { key: string }) => {
    if (event.key !== ' ') return;
    event.preventDefault();
    press(event);
  },
});
