import type { ReactNode } from 'react';
import type { Call } from '../../../api/call';
import {
  Button,
  FormButtons,
  type FormProps,
  type Load,
  Loaded,
  notice,
  Page,
  RecordList,
  type RowItem,
  SectionLabel,
  said,
  useLoad,
  useSave,
} from '../../../kit';
import { type Spec, useRecord } from './fields';

interface KeepProps<R> {
  title: string;
  line?: string;
  /** What one record is called: "Season". */
  one: string;
  load: Call<void, R[]>;
  save: Call<R, object>;
  fields: readonly Spec<R>[];
  row: (record: R) => RowItem;
  empty: string;
  /** New ones come from elsewhere. */
  fixed?: boolean;
  /** What else can be done with a record, under its form. */
  more?: (record: R, form: FormProps) => ReactNode;
}

/** Records of one sort that the owner keeps: a list, and a form to add or change one. */
export function KeepList<R extends { id: number }>(props: KeepProps<R>) {
  const { title, line, load: call, row, empty, fixed, more } = props;
  const load = useLoad(call) as Load<R[]>;
  const form = (onClose: () => void, record?: R) => (
    <RecordForm {...props} record={record} reload={load.reload} onClose={onClose} />
  );
  return (
    <RecordList
      title={title}
      line={line}
      add={fixed ? undefined : { label: '+ Add', form: close => form(close) }}
      load={load}
      empty={empty}
      row={record => ({ key: record.id, ...row(record) })}
      open={(record, close) => (
        <>
          {form(close, record)}
          {more?.(record, { reload: load.reload, onClose: close })}
        </>
      )}
    />
  );
}

type RecordFormProps<R> = FormProps &
  Pick<KeepProps<R>, 'one' | 'fields' | 'save'> & { record?: R };

function RecordForm<R extends { id: number }>(props: RecordFormProps<R>) {
  const { one, fields: specs, save: call, record, reload, onClose } = props;
  const { fields, values } = useRecord(specs, record);
  const save = useSave(call, { reload, done: onClose });
  const submit = () => {
    if (!values) return;
    if ('name' in values && !values.name) notice('Error', 'Name is required');
    else save.send({ ...values, id: record?.id ?? 0 } as R, record?.id);
  };
  return (
    <>
      <SectionLabel>{`${record ? 'Edit' : 'New'} ${one}`}</SectionLabel>
      {fields}
      <FormButtons
        label="Save"
        disabled={!values}
        busy={save.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}

interface FormPageProps<R, A> {
  title: string;
  line?: string;
  load: Call<void, A>;
  /** The stored record in the answer; there may be none yet. */
  record: (answer: Partial<A>) => Partial<R> | undefined;
  fields: readonly Spec<R>[];
  save: Call<R, object>;
  button: string;
  /** Said when the name is missing. */
  nameless?: string;
  done: string;
}

/** One record that there is once, such as the settings. */
export function FormPage<R extends { id?: number }, A>(props: FormPageProps<R, A>) {
  const load = useLoad(props.load);
  return (
    <Page title={props.title} line={props.line}>
      <Loaded load={load}>
        {answer => (
          <PageForm {...props} stored={props.record(answer as Partial<A>)} reload={load.reload} />
        )}
      </Loaded>
    </Page>
  );
}

function PageForm<R extends { id?: number }, A>(
  props: FormPageProps<R, A> & { stored?: Partial<R>; reload: () => Promise<boolean> },
) {
  const { stored, fields: specs, save: call, button, nameless, done, reload } = props;
  const { fields, values } = useRecord(specs, stored);
  const save = useSave(call, { reload, done: () => said('Saved', done) });
  const submit = () => {
    if (!values) return;
    if (nameless && !(values as { name?: string }).name) notice('Error', nameless);
    else save.send((nameless ? { ...values, id: stored?.id ?? 0 } : values) as R);
  };
  return (
    <>
      {fields}
      <Button label={button} disabled={!values} busy={save.sending()} onPress={submit} />
    </>
  );
}
