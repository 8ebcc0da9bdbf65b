import type { ReactNode } from 'react';
import type { Call } from '../../../api/call';
import { Button, Page, said, useDraft, useSave } from '../../../kit';

interface EntryPageProps<T extends object, P extends object, A> {
  title: string;
  line?: string;
  start: T;
  fields: (bind: ReturnType<typeof useDraft<T>>['bind']) => ReactNode;
  /** What to send, or in words what is missing first. */
  read: (entry: T) => P | string;
  call: Call<P, A>;
  button: string;
  busyLabel?: string;
  refused?: string;
  done: (sent: P, answer: A) => [title: string, text: string];
  about?: keyof T;
  /** What goes once it is saved; the rest stays for the next entry. */
  clears: (keyof T)[];
}

/** A page that records one thing, and is ready for the next at once. */
export function EntryPage<T extends object, P extends object, A>(props: EntryPageProps<T, P, A>) {
  const { title, line, start, fields, read, call, button, busyLabel, done, clears } = props;
  const { entry, bind, clear } = useDraft(start, { about: props.about });
  const save = useSave(call, {
    refused: props.refused ?? 'Failed',
    done: (answer, sent) => {
      said(...done(sent, answer));
      clear(...clears);
    },
  });
  const wanted = read(entry);
  const isReady = typeof wanted !== 'string';
  return (
    <Page
      title={title}
      line={line}
      footer={
        <Button
          label={isReady ? button : wanted}
          busyLabel={busyLabel}
          {...save.button(isReady && wanted)}
        />
      }
    >
      {fields(bind)}
    </Page>
  );
}
