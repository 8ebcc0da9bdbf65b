/*
 * Turns a lesson's status into the text and colour of its pill; a status that the table lacks gets
 * the plain "ink".
 */
import { colors, type PillLook, tw } from '../../kit';

const COLOURS: Record<string, string> = {
  scheduled: tw.blue500,
  attended: colors.primary,
  absent: tw.red500,
  cancelled: tw.slate400,
};

export function lessonPill(status: string): PillLook {
  return { text: status, ink: COLOURS[status] ?? 'ink' };
}
