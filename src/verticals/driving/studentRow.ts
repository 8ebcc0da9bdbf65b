import type { RowItem, ScreenProps } from '../../kit';
import type { Student } from './calls';

/** A student in a list: a tap opens all that is known, and `remind` names a button that writes. */
export const studentRow = (
  go: ScreenProps['go'],
  { id, name, class_code }: Pick<Student, 'id' | 'name' | 'class_code'>,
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
