/**
 * Named colours. Screens take theirs through the theme; what a vertical marks by itself (a status, a
 * threshold) it takes from here: `tw` has the hues by shade, `colors`, `shell` and `brand` are the
 * brand's, `md` a second palette that some kinds use.
 */

const BRAND_ACCENT = '#22C55E';

export const colors = {
  ink: '#0B1F16',
  deep: '#12703F',
  primary: BRAND_ACCENT,
  mint: '#7BE8AC',
  bg1: '#FFFFFF',
};

export const shell = {
  accentSoft: '#A7EBC4',
  accentPale: '#D6F5E2',
  groundAlt2: '#F7F9F8',
  hairline: '#EEF2F0',
  borderMuted: '#DDE4E0',
  textMuted: '#6F7D76',
  textFaint: '#94A29B',
  textBody: '#53605A',
  textStrong: '#33403A',
  warnInk: '#92400E',
  warnFill: '#FEF3C7',
  warnBorder: '#FDE68A',
  lockFill: '#F1F5F9',
};

export const tw = {
  amber500: '#F59E0B',
  amber600: '#D97706',
  amber700: '#B45309',
  blue50: '#EFF6FF',
  blue100: '#DBEAFE',
  blue500: '#3B82F6',
  blue600: '#2563EB',
  blue700: '#1D4ED8',
  blue800: '#1E40AF',
  emerald800: '#065F46',
  gray200: '#E5E7EB',
  gray400: '#9CA3AF',
  gray500: '#6B7280',
  gray700: '#374151',
  green100: '#DCFCE7',
  green600: '#16A34A',
  indigo100: '#E0E7FF',
  indigo500: '#6366F1',
  indigo600: '#4F46E5',
  orange500: '#F97316',
  orange600: '#EA580C',
  orange700: '#C2410C',
  orange800: '#9A3412',
  red50: '#FEF2F2',
  red200: '#FECACA',
  red300: '#FCA5A5',
  red500: '#EF4444',
  red600: '#DC2626',
  red700: '#B91C1C',
  red800: '#991B1B',
  slate400: '#94A3B8',
  sky500: '#0EA5E9',
  purple500: '#A855F7',
  violet100: '#EDE9FE',
  violet600: '#7C3AED',
  violet800: '#5B21B6',
  yellow800: '#854D0E',
};

export const md = {
  blue800: '#1565C0',
  orange900: '#E65100',
  yellow900: '#F57F17',
  pink900: '#880E4F',
};

export const brand = {
  washGreen: '#EEFBF3',
  washYellow: '#FEF9C3',
  tan: '#B2622D',
  amberInk: '#92600A',
};
