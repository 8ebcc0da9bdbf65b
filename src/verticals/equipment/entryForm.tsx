import type { ReactNode } from 'react';
import type { Call } from '../../api/call';
import {
  ask,
  Button,
  ButtonRow,
  type FormProps,
  notice,
  SectionLabel,
  said,
  useDraft,
  useSave,
} from '../../kit';

type Words = [title: string, text: string];

interface EntryFormProps<T extends object, P, A> extends FormProps {
  title?: string;
  /** What the fields begin with. */
  start: T;
  /** The record that it is about; a new one has none. */
  id?: number;
  call: Call<P, A>;
  /** What will be sent, or in words what it still needs. */
  entry: (typed: T) => P | string;
  /** Asked before it is sent. */
  question?: (entry: P) => [...Words, yes: string] | undefined;
  /** The button, and what it says while it sends. */
  button: [label: string, busyLabel?: string];
  refused?: string;
  /** Said once it is done. */
  done: (answer: A, entry: P) => Words;
  children: (form: ReturnType<typeof useDraft<T>>) => ReactNode;
}

/** A form in a list: for a new record, or for the one that was tapped. */
export function EntryForm<T extends object, P, A>(props: EntryFormProps<T, P, A>) {
  const { title, start, id, call, entry, question, refused = 'Save failed', done } = props;
  const { button, reload, onClose, children } = props;
  const form = useDraft(start, id);
  const save = useSave(call, {
    refused,
    reload,
    done: (answer, sent) => {
      said(...done(answer, sent));
      onClose();
    },
  });
  const submit = async () => {
    const ready = entry(form.entry);
    if (typeof ready === 'string') return notice('Error', ready);
    const asked = question?.(ready);
    if (!asked || (await ask(...asked))) save.send(ready, id);
  };
  const busy = save.sending();
  return (
    <>
      {title ? <SectionLabel>{title}</SectionLabel> : null}
      {children(form)}
      <ButtonRow>
        <Button label="Cancel" secondary disabled={busy} onPress={onClose} />
        <Button label={button[0]} busyLabel={button[1]} busy={busy} onPress={submit} />
      </ButtonRow>
    </>
  );
}
