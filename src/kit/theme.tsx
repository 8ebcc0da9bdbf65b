/*
 * Builds the palettes and hands the current one down by context. `makeTheme` derives a whole
 * `Theme` from one accent, with `mix` for the shades, while `brandTheme` is fixed and serves
 * wherever no `ThemeProvider` stands above. Pieces read colours with `useTheme`; `tone` and
 * `shadow` take the theme as an argument, so they also work outside of a component.
 */
import { createContext, type ReactNode, use } from 'react';
import { StatusBar, type ViewStyle } from 'react-native';
import { colors, shell, tw } from './tokens';

/** One record of colours that every piece of the kit draws with. It travels by context. */
export interface Theme {
  /**
   * Compared with 'dark' only: any other word counts as light, here, in the status bar and in
   * `shadow`.
   */
  mode: string;
  bg: string;
  surf: string;
  surf2: string;
  line: string;
  lineSoft: string;
  track: string;
  ink: string;
  dim: string;
  faint: string;
  /**
   * The accent in steps, from a faint fill to a strong ink. In a dark palette p700 is lighter than
   * the accent, in a light one darker, so that it stands out from the surface either way.
   */
  p50: string;
  p100: string;
  p200: string;
  p300: string;
  p500: string;
  p600: string;
  p700: string;
  good: string;
  goodBg: string;
  goodLine: string;
  bad: string;
  badBg: string;
  badLine: string;
  warn: string;
  warnBg: string;
  warnLine: string;
  warnInk: string;
  head: string;
  onPrimary: string;
}

const NEUTRAL = {
  s0: '#FCFCFC',
  s50: '#F9FAFB',
  s100: '#F3F4F6',
  s200: '#E4E7EB',
  s300: '#D1D5DA',
  s400: '#9CA3AF',
  s500: '#6B7280',
  s600: '#4B5563',
  s700: '#374151',
  s800: '#1F2937',
  s900: '#111827',
  s950: '#171717',
};
const NAVY = {
  page: '#0B1220',
  card: '#111B2E',
  control: '#1A2438',
  raised: '#22304A',
  ink: '#E8EDF6',
};
export const RADIUS = { sm: 4, md: 6, lg: 8, xl: 12, '2xl': 16, '3xl': 24, full: 999 };
/**
 * The key times four is the size: 5 gives 20.
 */
export const SPACE = { 1: 4, 2: 8, 3: 12, 4: 16, 5: 20, 6: 24, 8: 32, 10: 40 };
export const FONT = {
  xs: 11,
  sm: 12.5,
  md: 14,
  lg: 15.5,
  xl: 17,
  '2xl': 20,
  '3xl': 27,
  '4xl': 34,
};

/** Blends `percent` of a colour into a base; both are six-digit "#" colours. */
export function mix(color: string, percent: number, base: string): string {
  const w = percent / 100;
  const channel = (text: string, at: number) => Number.parseInt(text.slice(at, at + 2), 16);
  // Starts at 1 to skip the "#" and takes two digits per channel. 7% of #22C55E on white: red is
  // 34 * 0.07 + 255 * 0.93 = 239.53, so 240 or F0, and the whole is #F0FBF4. Without the padding a
  // channel below 16 would lose its zero and shorten the colour.
  const blended = [1, 3, 5].map(at =>
    Math.round(channel(color, at) * w + channel(base, at) * (1 - w))
      .toString(16)
      .padStart(2, '0'),
  );
  return `#${blended.join('').toUpperCase()}`;
}

/** What a dark palette is built on. The car wash is grey where the others are navy. */
const DARK = {
  navy: {
    bg: NAVY.page,
    surf: NAVY.card,
    surf2: NAVY.control,
    line: 'rgba(148,163,184,0.18)',
    lineSoft: 'rgba(148,163,184,0.10)',
    track: 'rgba(148,163,184,0.16)',
    ink: NAVY.ink,
    dim: 'rgba(226,232,240,0.74)',
    faint: 'rgba(226,232,240,0.54)',
    accents: { base: NAVY.card, p50: 15, p100: 24, p200: 40, p300: 56, p700: 52 },
    good: '#8CE1AB',
    goodBg: '#143535',
    goodLine: '#185F41',
    bad: tw.red300,
    badBg: mix(tw.red500, 16, NAVY.card),
    badLine: 'rgba(239,68,68,0.40)',
    warnBg: mix('#FBBF24', 14, NAVY.card),
    warnLine: 'rgba(251,191,36,0.34)',
    head: NAVY.page,
  },
  grey: {
    bg: NEUTRAL.s950,
    surf: NEUTRAL.s900,
    surf2: NEUTRAL.s800,
    line: 'rgba(255,255,255,0.10)',
    lineSoft: 'rgba(255,255,255,0.06)',
    track: 'rgba(255,255,255,0.10)',
    ink: NEUTRAL.s50,
    dim: 'rgba(249,250,251,0.72)',
    faint: 'rgba(249,250,251,0.52)',
    accents: { base: '#09090B', p50: 12, p100: 18, p200: 30, p300: 42, p700: 62 },
    good: '#76DB9B',
    goodBg: '#0C2015',
    goodLine: '#114124',
    bad: tw.red300,
    badBg: 'rgba(239,68,68,0.14)',
    badLine: 'rgba(239,68,68,0.36)',
    warnBg: 'rgba(251,191,36,0.12)',
    warnLine: 'rgba(251,191,36,0.30)',
    head: 'rgba(23,23,23,0.94)',
  },
};

/**
 * `night` picks between the dark grounds and does nothing in a light theme.
 */
export function makeTheme(
  mode = 'light',
  accent = '#22C55E',
  night: keyof typeof DARK = 'navy',
): Theme {
  if (mode === 'dark') {
    // `accents` holds percentages and a base for `mix`, not colours, so it is taken out before the
    // rest is spread into the theme.
    const { accents, ...surfaces } = DARK[night];
    return {
      mode,
      ...surfaces,
      p50: mix(accent, accents.p50, accents.base),
      p100: mix(accent, accents.p100, accents.base),
      p200: mix(accent, accents.p200, accents.base),
      p300: mix(accent, accents.p300, accents.base),
      p500: accent,
      p600: accent,
      p700: mix(accent, accents.p700, '#FFFFFF'),
      warn: '#FBBF24',
      warnInk: '#FCD34D',
      onPrimary: '#FFFFFF',
    };
  }
  // Here the tints blend into white and p700 into black: 82% of the default accent gives #1CA24D,
  // the same as `good`. The accent must be a six-digit colour, as `mix` reads nothing else.
  return {
    mode,
    bg: NEUTRAL.s50,
    surf: '#FFFFFF',
    surf2: NEUTRAL.s100,
    line: NEUTRAL.s200,
    lineSoft: NEUTRAL.s100,
    track: NEUTRAL.s200,
    ink: NEUTRAL.s900,
    dim: NEUTRAL.s600,
    faint: NEUTRAL.s500,
    p50: mix(accent, 7, '#FFFFFF'),
    p100: mix(accent, 15, '#FFFFFF'),
    p200: mix(accent, 28, '#FFFFFF'),
    p300: mix(accent, 45, '#FFFFFF'),
    p500: mix(accent, 88, '#FFFFFF'),
    p600: accent,
    p700: mix(accent, 82, '#000000'),
    good: '#1CA24D',
    goodBg: '#F0FBF4',
    goodLine: '#C1EFD2',
    bad: tw.red700,
    badBg: tw.red50,
    badLine: tw.red200,
    warn: '#D97706',
    warnBg: '#FFFBEB',
    warnLine: '#FDE68A',
    warnInk: '#92400E',
    head: 'rgba(255,255,255,0.96)',
    onPrimary: '#FFFFFF',
  };
}

/** Pelivox's own colours. */
export const brandTheme: Theme = {
  mode: 'light',
  bg: colors.bg1,
  surf: colors.bg1,
  surf2: shell.groundAlt2,
  line: shell.borderMuted,
  lineSoft: shell.hairline,
  track: shell.hairline,
  ink: colors.ink,
  dim: shell.textBody,
  faint: shell.textMuted,
  p50: '#EEFBF3',
  p100: shell.accentPale,
  p200: shell.accentSoft,
  p300: colors.mint,
  p500: colors.primary,
  p600: colors.primary,
  p700: colors.deep,
  good: colors.deep,
  goodBg: '#EEFBF3',
  goodLine: shell.accentSoft,
  bad: tw.red700,
  badBg: tw.red50,
  badLine: tw.red200,
  warn: tw.amber700,
  warnBg: shell.warnFill,
  warnLine: shell.warnBorder,
  warnInk: shell.warnInk,
  head: colors.bg1,
  onPrimary: '#FFFFFF',
};

const ThemeContext = createContext<Theme>(brandTheme);

export const useTheme = () => use(ThemeContext);

export function ThemeProvider({ theme, children }: { theme: Theme; children: ReactNode }) {
  return (
    <ThemeContext value={theme}>
      <StatusBar barStyle={theme.mode === 'dark' ? 'light-content' : 'dark-content'} />
      {children}
    </ThemeContext>
  );
}

/**
 * Functions and not colours, since the same word means another colour in each theme.
 */
const TONES: Record<string, (t: Theme) => string> = {
  ink: t => t.ink,
  dim: t => t.dim,
  faint: t => t.faint,
  primary: t => t.p600,
  good: t => t.good,
  warn: t => t.warn,
  bad: t => t.bad,
};

/** A colour word ("good", "warn", "bad") or a colour, as a colour of this theme. */
export function tone(theme: Theme, name?: string): string | undefined {
  // No name, or an empty one, gives undefined and leaves the choice to the caller. An unknown word
  // is passed on as it is: that is how "#B2622D" gets through, and a misspelt tone too.
  return name ? (TONES[name]?.(theme) ?? name) : undefined;
}

/** The soft shadow under a card. */
export function shadow(theme: Theme): ViewStyle {
  // Both dark palettes have the same `mode`, so the grey one is known by its ground. Give it
  // another `bg` in `DARK` and it falls through to the navy shadow unless this changes too.
  if (theme.mode !== 'dark') return { boxShadow: '0 1px 3px rgba(17,24,39,0.06)' };
  return theme.bg === NEUTRAL.s950
    ? { boxShadow: '0 1px 2px rgba(0,0,0,0.5)' }
    : { boxShadow: '0 2px 6px rgba(0,0,0,0.34)' };
}
