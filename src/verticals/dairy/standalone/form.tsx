import type { ReactNode } from 'react';
import type { Call } from '../../../api/call';
import { Button, ButtonRow, SectionLabel, said, useDraft, useSave } from '../../../kit';

interface EntryFormProps<T extends object, P extends object, A> {
  title: string;
  start: T;
  fields: (bind: ReturnType<typeof useDraft<T>>['bind']) => ReactNode;
  /** What to send; nothing while something is missing. */
  read: (entry: T) => P | undefined | false | '' | 0;
  call: Call<P, A>;
  /** What the button says: ready, while something is missing, and while it sends. */
  button: [ready: string, missing: string, busy: string];
  refused: string;
  done: (sent: P, answer: A) => [title: string, text: string];
  reload?: () => Promise<boolean>;
  /** Left out for a form that stays open for the next one. */
  onClose?: () => void;
}

/** Texts without the blanks around them, and none that is empty. */
const tidy = <P extends object>(params: P) =>
  Object.fromEntries(
    Object.entries(params)
      .map(([name, value]) => [name, typeof value === 'string' ? value.trim() : value])
      .filter(([, value]) => value !== ''),
  ) as P;

/** A small form for a new record, whose button says what is still missing. */
export function EntryForm<T extends object, P extends object, A>(props: EntryFormProps<T, P, A>) {
  const { title, start, fields, read, call, refused, done, reload, onClose } = props;
  const [ready, missing, busyLabel] = props.button;
  const { entry, bind, clear } = useDraft(start);
  const save = useSave(call, {
    refused,
    reload,
    done: (answer, sent) => {
      said(...done(sent, answer));
      clear();
      onClose?.();
    },
  });
  const wanted = read(entry);
  return (
    <>
      <SectionLabel>{title}</SectionLabel>
      {fields(bind)}
      <ButtonRow>
        {onClose ? (
          <Button label="Cancel" secondary disabled={save.sending()} onPress={onClose} />
        ) : null}
        <Button
          label={wanted ? ready : missing}
          busyLabel={busyLabel}
          {...save.button(wanted && tidy(wanted))}
        />
      </ButtonRow>
    </>
  );
}
