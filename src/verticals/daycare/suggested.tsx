import { type Choice, Choices, Field } from '../../kit';

interface SuggestedProps {
  label: string;
  /** What people mostly mean. */
  options: readonly (Choice<string> | string)[];
  /** Names the field for everything else. */
  other: string;
  value: string;
  onChange: (text: string) => void;
}

/** A text that is mostly one of a few: a tap writes it, and any other can be typed. */
export const Suggested = ({ label, options, other, value, onChange }: SuggestedProps) => (
  <>
    {options.length ? (
      <Choices label={label} options={options} value={value} onChange={onChange} />
    ) : null}
    <Field label={other} value={value} onChange={onChange} />
  </>
);
