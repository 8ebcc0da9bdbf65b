import { Field, isValid } from '../../kit';
import { formatHours, readHours } from './hours';

interface TimeFieldProps {
  label: string;
  value: string;
  onChange: (time: string) => void;
}

/** A time of day, with how it is understood under it: "2:30" is said to be in the night. */
export function TimeField(props: TimeFieldProps) {
  const hours = readHours(props.value);
  const wrong = hours === 'unreadable' ? 'Type a time such as 10:00 or 2:30 PM' : undefined;
  return <Field hint="e.g. 10:00" note={isValid(hours) ? formatHours(hours) : wrong} {...props} />;
}
