import type { Call } from '../../../api/call';
import {
  EntryForm,
  type FieldSpec,
  type Load,
  Loaded,
  Page,
  RecordList,
  type RowItem,
  useLoad,
} from '../../../kit';

type FieldsOf<R> = { [K in keyof R & string]?: FieldSpec };

interface KeepProps<R> {
  title: string;
  line?: string;
  /** What one record is called: "Season". */
  one: string;
  /** Over the form of a stored one, in place of "Edit Season". */
  heading?: (record: R) => string;
  load: Call<void, R[]>;
  save: Call<R, object>;
  fields: FieldsOf<R>;
  row: (record: R) => RowItem;
  empty: string;
  /** New ones come from elsewhere. */
  fixed?: boolean;
}

/** Records of one sort that the owner keeps: a list, and a form to add or change one. */
export function KeepList<R extends { id: number }>(props: KeepProps<R>) {
  const { title, line, one, heading, load: call, save, fields, row, empty, fixed } = props;
  const load = useLoad(call) as Load<R[]>;
  const form = (onClose: () => void, record?: R) => (
    <EntryForm
      title={(record && heading?.(record)) ?? `${record ? 'Edit' : 'New'} ${one}`}
      fields={fields as Record<string, FieldSpec>}
      record={record}
      call={save}
      entry={typed => ({ ...typed, id: record?.id ?? 0 }) as unknown as R}
      button="Save"
      reload={load.reload}
      onClose={onClose}
    />
  );
  return (
    <RecordList
      title={title}
      line={line}
      add={fixed ? undefined : { label: '+ Add', form }}
      load={load}
      empty={empty}
      row={record => ({ key: record.id, ...row(record) })}
      open={(record, close) => form(close, record)}
    />
  );
}

interface FormPageProps<R, A> {
  title: string;
  line?: string;
  load: Call<void, A>;
  /** The stored record in the answer; there may be none yet. */
  record: (answer: Partial<A>) => Partial<R> | undefined;
  fields: FieldsOf<R>;
  save: Call<R, object>;
  button: string;
  done: string;
}

/** One record that there is once, such as the settings. */
export function FormPage<R extends object, A>(props: FormPageProps<R, A>) {
  const { title, line, fields, save, button, done } = props;
  const load = useLoad(props.load);
  return (
    <Page title={title} line={line}>
      <Loaded load={load}>
        {answer => {
          const record = props.record(answer as Partial<A>) as { id?: number } | undefined;
          return (
            <EntryForm
              fields={fields as Record<string, FieldSpec>}
              record={record}
              call={save}
              entry={typed => ({ id: record?.id, ...typed }) as R}
              button={button}
              reload={load.reload}
              done={() => ['Saved', done]}
            />
          );
        }}
      </Loaded>
    </Page>
  );
}
