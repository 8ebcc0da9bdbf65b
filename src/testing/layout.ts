/*
 * Lays the rendered tree out again with Yoga, to find what a small phone would squeeze or push out
 * of view. The tree from the test renderer becomes Yoga nodes from the top down: each gets its
 * styles, and texts get a function that measures them. Every node comes with a closure for its
 * faults, which reads computed positions and so may run only after the root is calculated and
 * before the nodes are freed. The engine is a global that must be there first.
 */
import { screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import type { Yoga } from 'yoga-layout/load';

/** The layout engine of phones, which wraps and shrinks things where browsers don't. */
declare const yoga: Yoga & Record<string, number | undefined>;

type Style = Record<string, unknown>;
type Drawn = { type: string; props: Record<string, unknown>; children: (Drawn | string)[] | null };
type Edges = Record<'left' | 'top' | 'right' | 'bottom', number>;

interface Laid {
  node: ReturnType<Yoga['Node']['create']>;
  /** What is wrong with it, when its parent stands at x and y and one can see or scroll to this much. */
  faults: (x: number, y: number, seen: Edges) => string[];
}

const SCREEN: Edges = { left: 0, top: 0, right: 360, bottom: 640 };
/** Many people set larger letters. What fits with them fits without. */
const LETTERS = 1.3;

/** What takes none. */
const NO_ROOM = ['RCTRefreshControl', 'Mark'];

/**
 * Begins the name of the Yoga constant for styles whose values are words. Styles not listed here
 * hand their value to the setter as it is.
 */
const CONSTANTS: Record<string, string> = {
  alignContent: 'ALIGN',
  alignItems: 'ALIGN',
  alignSelf: 'ALIGN',
  display: 'DISPLAY',
  flexDirection: 'FLEX_DIRECTION',
  flexWrap: 'WRAP',
  justifyContent: 'JUSTIFY',
  overflow: 'OVERFLOW',
  position: 'POSITION_TYPE',
};

function dress(node: Laid['node'], style: Style) {
  // Seen as a plain table, so that a style without a setter in Yoga, such as a color, is skipped.
  const set = node as unknown as Record<string, ((...values: unknown[]) => void) | undefined>;
  for (const [name, value] of Object.entries(style)) {
    if (value === undefined) continue;
    const title = name.charAt(0).toUpperCase() + name.slice(1);
    // "marginTop" gives setMargin with EDGE_TOP, and "padding" has an empty side, which becomes
    // EDGE_ALL. "left" doesn't match and falls back to setPosition with EDGE_LEFT.
    const [, kind = 'Position', side = title] =
      /^(Margin|Padding|Border)(.*?)(?:Width)?$/.exec(title) ?? [];
    const edge = yoga[`EDGE_${side.toUpperCase() || 'ALL'}`];
    // "space-between" for justifyContent becomes JUSTIFY_SPACE_BETWEEN.
    const constant = `${CONSTANTS[name]}_${String(value).replace('-', '_').toUpperCase()}`;
    if (edge !== undefined) set[`set${kind}`]?.(edge, value);
    else if (name === 'gap') set.setGap?.(yoga.GUTTER_ALL, value);
    else if (name === 'position') set.setPositionType?.(yoga[constant]);
    else set[`set${title}`]?.(CONSTANTS[name] ? yoga[constant] : value);
  }
}

/** Rather too narrow, in parts of the font size: what breaks here breaks on every phone. */
const widthOf = (letter: string) =>
  (/[ijlI.,:;'|! ]/.test(letter) && 0.23) ||
  (/[frt()/-]/.test(letter) && 0.34) ||
  (/[A-Zmw]/.test(letter) && 0.62) ||
  0.53;

const textOf = (drawn: Drawn | string): string =>
  typeof drawn === 'string' ? drawn : (drawn.children ?? []).map(textOf).join('');

/** Lets a text take the room that it needs, and gives the width of its longest piece without a break. */
function write(node: Laid['node'], text: string, style: Style, most = Number.POSITIVE_INFINITY) {
  // Without a fontSize this is 1.3 × 14 = 18.2, and a row is then 21.84 high.
  const size = LETTERS * Number(style.fontSize ?? 14);
  const height = style.lineHeight ? LETTERS * Number(style.lineHeight) : size * 1.2;
  const spacing = LETTERS * Number(style.letterSpacing ?? 0);
  const written = style.textTransform === 'uppercase' ? text.toUpperCase() : text;
  const measure = (part: string) =>
    [...part].reduce((width, letter) => width + widthOf(letter) * size + spacing, 0);
  const lines = written
    .split('\n')
    // An address or a code may break at its signs.
    .map(line =>
      line.split(/(?<=[\s/-])|(?=[@._])/).map(part => [measure(part), measure(part.trim())]),
    );
  // Yoga asks this while it calculates. Each piece counts without its trailing space when it is
  // tested against the room, but with it for where the next one starts.
  node.setMeasureFunc((width, mode) => {
    const room = mode === yoga.MEASURE_MODE_UNDEFINED ? Number.POSITIVE_INFINITY : width;
    let [rows, widest] = [0, 0];
    for (const line of lines) {
      let at = 0;
      rows += 1;
      for (const [full = 0, bare = 0] of line) {
        // A piece at the start of a row stays there even if it is too wide; the width returned at
        // the end reveals it.
        if (at && at + bare > room) {
          rows += 1;
          at = 0;
        }
        widest = Math.max(widest, at + bare);
        at += full;
      }
    }
    return { width: Math.min(room, widest), height: Math.min(rows, most) * height };
  });
  return Math.max(...lines.flat().map(([, bare = 0]) => bare));
}

function lay({ type, props, children }: Drawn, content?: unknown): Laid {
  const node = yoga.Node.create();
  const style = { ...StyleSheet.flatten([props.style, content] as object[]) } as Style;
  const scrolls = type === 'RCTScrollView';
  const flexDirection = props.horizontal ? 'row' : 'column';
  // Set before the element's own style, which can therefore override it.
  if (scrolls) dress(node, { flexGrow: 1, flexShrink: 1, flexDirection, overflow: 'scroll' });
  if (type === 'Modal') dress(node, { position: 'absolute', width: '100%', height: '100%' });
  dress(node, style);

  const text = /^Text/.test(type) ? textOf({ type, props, children }) : undefined;
  const piece = text === undefined ? 0 : write(node, text, style, props.numberOfLines as number);
  // Texts stay leaves, because a Yoga node with a measure function can't have children.
  const parts = (text === undefined && !type.startsWith('RNSVG') ? (children ?? []) : [])
    .filter(part => typeof part !== 'string' && !NO_ROOM.includes(part.type))
    .map(part => lay(part as Drawn, scrolls && [{ flexDirection }, props.contentContainerStyle]));
  parts.forEach((part, i) => {
    node.insertChild(part.node, i);
  });

  const faults: Laid['faults'] = (x, y, seen) => {
    // Yoga's left and top are relative to the parent, hence the sums below.
    const { width, height, ...at } = node.getComputedLayout();
    const [left, top] = [x + at.left, y + at.top];
    const [right, bottom] = [left + width, top + height];
    if (!width || !height || style.display === 'none') return [];
    // One unit is forgiven for rounding. A text with numberOfLines may be cut off.
    if (piece > width + 1 && !props.numberOfLines) return [`"${text}" breaks within a word`];
    // Only leaves are checked against the visible area: a right edge at 365 of 360 is a fault, one
    // at 361 is not.
    if (!parts.length) {
      const over = [seen.left - left, seen.top - top, right - seen.right, bottom - seen.bottom];
      return Math.max(...over) > 1 ? [`${text ? `"${text}"` : type} lies outside`] : [];
    }
    // Scrolling lifts the limits along its own direction only, while hidden overflow narrows them
    // to the overlap.
    let inside = seen;
    if (scrolls && props.horizontal) inside = { ...seen, left: -Infinity, right: Infinity };
    else if (scrolls) inside = { ...seen, top: -Infinity, bottom: Infinity };
    else if (style.overflow === 'hidden')
      inside = {
        left: Math.max(left, seen.left),
        top: Math.max(top, seen.top),
        right: Math.min(right, seen.right),
        bottom: Math.min(bottom, seen.bottom),
      };
    return parts.flatMap(part => part.faults(left, top, inside));
  };
  return { node, faults };
}

/** What doesn't fit on the screen of a small phone: texts squeezed within a word, and what lies outside. */
export function misfits(): string[] {
  const { node, faults } = lay(screen.toJSON() as unknown as Drawn);
  node.calculateLayout(SCREEN.right, SCREEN.bottom);
  const found = faults(0, 0, SCREEN);
  // Yoga's nodes live in WebAssembly memory, which the garbage collector doesn't clear.
  node.freeRecursive();
  return found;
}
