import { StyleSheet, View } from 'react-native';
import { Toggle } from '../../kit';
import type { Student } from './calls';

interface StudentTicksProps {
  students: readonly Student[];
  /** Ids, in the order of ticking. */
  ticked: readonly number[];
  onChange: (ticked: number[]) => void;
}

/** The ticked students that the list still has: nobody else is counted or sent. */
export const shownOf = (ticked: readonly number[], students: readonly Student[] = []) =>
  ticked.filter(id => students.some(student => student.id === id));

/** Students to tick, for what concerns several at once. */
export function StudentTicks({ students, ticked, onChange }: StudentTicksProps) {
  return (
    <View style={styles.list}>
      {students.map(({ id, name, class_code, phone }) => (
        <Toggle
          key={id}
          label={`${name} . ${class_code} . ${phone}`}
          value={ticked.includes(id)}
          onChange={on => onChange(on ? [...ticked, id] : ticked.filter(one => one !== id))}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: 8 } });
