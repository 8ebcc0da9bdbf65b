import type { ReactNode } from 'react';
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
  children?: ReactNode;
}

/** A text that is mostly one of a few: a tap writes it, and any other can be typed. */
export function Suggested(props: SuggestedProps) {
  const { label, options, other, value, onChange, children } = props;
  const write = (text: string) => onChange(text, text);
  return (
    <>
      <Choices optional label={label} options={options} value={value} onChange={write} />
      {children}
      <Field label={other} value={value} onChange={write} />
    </>
  );
}
