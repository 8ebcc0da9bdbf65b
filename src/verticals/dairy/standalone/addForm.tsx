import type { ReactNode } from 'react';
import type { Call } from '../../../api/call';
import {
  Button,
  ButtonRow,
  type FieldSpecs,
  SectionLabel,
  said,
  type Typed,
  useDraft,
  useFields,
  useSave,
} from '../../../kit';

/** Whom or what a record is about, picked from a list that loads. */
const ABOUT = {
  farmer_id: undefined as number | undefined,
  product_id: undefined as number | undefined,
  collection_id: undefined as number | undefined,
};
type About = typeof ABOUT;

interface AddFormProps<F extends FieldSpecs, P extends object, A> {
  title: string;
  /** The pickers above the fields. */
  about?: (bind: ReturnType<typeof useDraft<About>>['bind']) => ReactNode;
  fields: F;
  /** What to send; nothing while something is missing. */
  read: (typed: Typed<F>, about: About) => P | undefined | false | '' | 0;
  call: Call<P, A>;
  /** What the button says: ready, while something is missing, and while it sends. */
  button: [ready: string, missing: string, busy: string];
  refused: string;
  done: (sent: P, answer: A) => [title: string, text: string];
  reload?: () => Promise<boolean>;
  /** Left out for a form that stays open for the next one. */
  onClose?: () => void;
}

/** Without the texts that are empty. */
const filled = <P extends object>(params: P) =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value !== '')) as P;

/** A small form for a new record, whose button says what is still missing. */
export function AddForm<const F extends FieldSpecs, P extends object, A>(
  props: AddFormProps<F, P, A>,
) {
  const { title, read, call, refused, done, reload, onClose } = props;
  const [ready, missing, busyLabel] = props.button;
  const about = useDraft(ABOUT);
  const { fields, typed, isReadable, clear } = useFields(props.fields);
  const save = useSave(call, {
    refused,
    reload,
    done: (answer, sent) => {
      said(...done(sent, answer));
      about.clear();
      clear();
      onClose?.();
    },
  });
  /** Another farmer's entry begins empty. */
  const bind: typeof about.bind = field => {
    const { value, onChange } = about.bind(field);
    return {
      value,
      onChange: (...next) => {
        if (value) clear();
        onChange(...next);
      },
    };
  };
  const wanted = isReadable && read(typed, about.entry);
  return (
    <>
      <SectionLabel>{title}</SectionLabel>
      {props.about?.(bind)}
      {fields}
      <ButtonRow>
        {onClose ? (
          <Button label="Cancel" secondary disabled={save.sending()} onPress={onClose} />
        ) : null}
        <Button
          label={wanted ? ready : missing}
          busyLabel={busyLabel}
          {...save.button(wanted && filled(wanted))}
        />
      </ButtonRow>
    </>
  );
}
