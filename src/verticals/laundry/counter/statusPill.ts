import { brand, colors, shell, titled, tw } from '../../../kit';

const GREY = { ink: shell.textMuted, fill: shell.groundAlt2, line: shell.borderMuted };
const UNDER_WAY = { ink: brand.tan, fill: brand.washWarm };
const DONE = { ink: colors.deep, fill: brand.washGreen };

/** Tickets, and the runs that bring them home. */
const STATUS: Record<string, typeof DONE> = {
  processing: UNDER_WAY,
  ready: DONE,
  collected: { ink: tw.blue600, fill: tw.blue50 },
  in_progress: UNDER_WAY,
  completed: DONE,
};

export const statusPill = (status: string) => ({
  text: titled(status),
  ...(STATUS[status] ?? GREY),
});
