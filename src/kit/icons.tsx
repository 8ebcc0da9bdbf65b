/*
 * Draws a line icon by its name. The table holds the strokes of each icon, its keys are the names
 * that can be asked for, and `Icon` draws the strokes in one colour.
 */
import { Path, Svg } from './drawing';

/** Line icons on a 24 by 24 grid. */
const PATHS = {
  plus: ['M12 5v14', 'M5 12h14'],
  list: ['M8 6h13', 'M8 12h13', 'M8 18h13', 'M3 6h.01', 'M3 12h.01', 'M3 18h.01'],
  calendar: [
    'M3 7h18v12a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V7z',
    'M3 7V5a2 2 0 0 1 2-2h14a2 2 0 0 1 2 2v2',
    'M8 2v4',
    'M16 2v4',
  ],
  cash: ['M2 7h20v10H2z', 'M6 12h.01', 'M18 12h.01'],
  wallet: ['M3 7h18v10a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2z', 'M16 12h3'],
  shield: ['M12 3l8 4v6c0 4-3.5 7-8 8-4.5-1-8-4-8-8V7z'],
  chart: ['M4 20V10', 'M10 20V4', 'M16 20v-7', 'M22 20H2'],
  cog: ['M12 8a4 4 0 1 0 0 8 4 4 0 0 0 0-8', 'M12 2v3', 'M12 19v3', 'M2 12h3', 'M19 12h3'],
  caret: ['M6 9l6 6 6-6'],
  menu: ['M3 6h18', 'M3 12h18', 'M3 18h18'],
  refresh: ['M20 11a8 8 0 1 0-2.3 6.7', 'M20 5v6h-6'],
  tick: ['M5 12.5l4.5 4.5L19 7.5'],
  close: ['M18 6 6 18', 'm6 6 12 12'],
  erase: ['M21 5H9l-6 7 6 7h12z', 'M17 9.5l-5 5', 'M12 9.5l5 5'],
};

/**
 * Taken from the table, so a new entry is a valid name at once and a misspelt one does not
 * compile.
 */
export type IconName = keyof typeof PATHS;

interface IconProps {
  name: IconName;
  color: string;
  size?: number;
  weight?: number;
}

export function Icon({ name, color, size = 16, weight = 2 }: IconProps) {
  // The view box stays the same at each size, so the line scales too: weight 2 at size 16 comes
  // out about 1.33 wide. A stroke is its own React key, so no icon may list one twice.
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke={color}
      strokeWidth={weight}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      {PATHS[name].map(d => (
        <Path key={d} d={d} />
      ))}
    </Svg>
  );
}
