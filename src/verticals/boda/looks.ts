import { brand, type PillLook, tw } from '../../kit';

/** The fleet's colours: what is in order is green, and the worse it is, the redder. */
export const OWED = brand.tan;
export const LATE = tw.orange700;
export const WORST = tw.red800;

const pill =
  (ink?: string) =>
  (text: string): PillLook => ({ text, ink });

export const goodPill = pill('good');
export const owedPill = pill(OWED);
export const latePill = pill(LATE);
export const badPill = pill('bad');
export const worstPill = pill(WORST);
export const infoPill = pill(tw.blue700);
export const quietPill = pill();

export const BIKE_STATUS = {
  earning: goodPill('Earning'),
  idle: owedPill('Idle'),
  repair: latePill('Repair'),
  stolen: badPill('Stolen'),
};
