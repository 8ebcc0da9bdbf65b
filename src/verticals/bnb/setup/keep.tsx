import type { ReactNode } from 'react';
import type { Call } from '../../../api/call';
import {
  EntryForm,
  type FieldSpec,
  type Load,
  may,
  RecordList,
  type RowItem,
  type ScreenProps,
  useLoad,
} from '../../../kit';

type FieldsOf<R> = { [K in keyof R & string]?: FieldSpec };

interface KeepProps<R> extends Pick<ScreenProps, 'me'> {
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
  /** Under the form of a stored one. */
  below?: (record: R, close: () => void) => ReactNode;
}

/** Records of one sort that the owner keeps: a list, and a form to add or change one. */
export function KeepList<R extends { id: number }>(props: KeepProps<R>) {
  const { title, line, one, heading, load: call, save, fields, row, empty, fixed, me } = props;
  const load = useLoad(call) as Load<R[]>;
  const form = (onClose: () => void, record?: R) => (
    <EntryForm
      title={(record && heading?.(record)) ?? `${record ? 'Edit' : 'New'} ${one}`}
      fields={fields as Record<string, FieldSpec>}
      record={record}
      call={save}
      entry={typed => {
        // Who empties a day means that there is none.
        const sent = Object.entries(typed).map(([name, value]) => [name, value ?? '']);
        return { ...Object.fromEntries(sent), id: record?.id ?? 0 };
      }}
      button="Save"
      lacks="Error"
      onClose={onClose}
    />
  );
  return (
    <RecordList
      title={title}
      line={line}
      add={!fixed && may(save.for, me) && { label: '+ Add', form }}
      load={load}
      empty={empty}
      row={record => ({ key: record.id, ...row(record) })}
      open={(record, close) => (
        <>
          {form(close, record)}
          {props.below?.(record, close)}
        </>
      )}
    />
  );
}
