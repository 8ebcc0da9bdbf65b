import { brand, colors, type PillLook, shell, tw } from '../../kit';

/** The fleet's colours: what is in order is green, and the worse it is, the redder. */
export const GOOD = colors.deep;
export const OWED = brand.tan;
export const LATE = tw.orange700;
export const BAD = tw.red700;
export const WORST = tw.red800;

const pill =
  (fill: string, ink: string) =>
  (text: string): PillLook => ({ text, fill, ink });

export const goodPill = pill(tw.green100, GOOD);
export const owedPill = pill(brand.washWarm, OWED);
export const latePill = pill(brand.washWarm, LATE);
export const badPill = pill(tw.red50, BAD);
export const worstPill = pill(tw.red50, WORST);
export const infoPill = pill(tw.blue100, tw.blue700);
export const quietPill = pill(shell.groundAlt2, tw.gray500);
