import { type Choice, Choices, Field } from '../../kit';

interface SuggestedProps {
  label: string;
  /** What people mostly mean. */
  options: readonly (Choice<string> | string)[];
  /** Names the field for everything else. */
  other: string;
  value: string;
  /** With what to call the entry by, where it is about this person. */
  onChange: (text: string, name: string) => void;
}

/** A text that is mostly one of a few: a tap writes it, and any other can be typed. */
export function Suggested({ label, options, other, value, onChange }: SuggestedProps) {
  const write = (text: string) => onChange(text, text);
  return (
    <>
      {options.length ? (
        <Choices label={label} options={options} value={value} onChange={write} />
      ) : null}
      <Field label={other} value={value} onChange={write} />
    </>
  );
}
