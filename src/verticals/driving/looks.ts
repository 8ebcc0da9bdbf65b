import { colors, type PillLook, type RowItem, type ScreenProps, tw } from '../../kit';
import type { ListedStudent } from './students/calls';

const COLOURS: Record<string, string> = {
  scheduled: tw.blue500,
  attended: colors.primary,
  absent: tw.red500,
  cancelled: tw.slate400,
};

export const lessonPill = (status: string, other = 'ink'): PillLook => ({
  text: status,
  ink: COLOURS[status] ?? other,
});

/** The parts that are there. */
export const dotted = (...parts: unknown[]) => parts.filter(Boolean).join(' . ');

/** A student in a list: a tap opens all that is known, and `remind` names a button that writes. */
export const studentRow = (
  go: ScreenProps['go'],
  { id, name, class_code }: ListedStudent,
  about: string,
  remind?: string,
): RowItem => ({
  key: id,
  title: name,
  lines: [`${class_code} . ${about}`],
  onPress: () => go('StudentProfile', { id }),
  actions: remind
    ? [{ label: remind, onPress: () => go('SendReminder', { student_ids: [id] }) }]
    : [],
});
