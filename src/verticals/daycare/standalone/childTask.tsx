import type { Call } from '../../../api/call';
import {
  Button,
  Choices,
  Field,
  Note,
  RecordList,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { classOf, daycareAttendanceToday, type ExpectedChild } from '../calls';
import { PicturePicker } from '../care/picture';
import { doorSearch } from '../door/checkin';
import { recordIncident, recordMedication, requestSupply, uploadPhoto } from './calls';

interface Blank {
  label: string;
  hint?: string;
  /** One of these is chosen; without them it is typed. */
  options?: string[];
  kind?: 'note' | 'picture';
  /** What it says before anybody touches it. */
  start?: string;
}

interface Task<F extends string> {
  title: string;
  /** Says on the row what a tap opens. */
  badge: string;
  /** Also for children who are not here. */
  everybody?: boolean;
  fields: Record<F, Blank>;
  needs: NoInfer<F>[];
  note?: string;
  button: string;
  call: Call<{ child_id: number } & Record<NoInfer<F>, string>, object>;
  told: (name: string) => string;
}

/** Something is written down for one of today's children: pick the child, fill the form. */
function ChildTask<F extends string>(task: Task<F>) {
  const today = useLoad(daycareAttendanceToday);
  return (
    <RecordList
      title={task.title}
      line="Select child"
      load={today}
      rows={({ children }) =>
        children?.filter(({ status }) => task.everybody || status === 'on_site')
      }
      empty="Nobody on site"
      search={doorSearch}
      row={child => ({
        key: child.id,
        title: child.name,
        lines: [classOf(child)],
      })}
      openLabel={task.badge}
      open={(child, close) => <TaskForm task={task} child={child} onClose={close} />}
    />
  );
}

interface TaskFormProps<F extends string> {
  task: Task<F>;
  child: ExpectedChild;
  onClose: () => void;
}

function TaskForm<F extends string>({ task, child, onClose }: TaskFormProps<F>) {
  const names = Object.keys(task.fields) as F[];
  const start = Object.fromEntries(names.map(name => [name, task.fields[name].start ?? '']));
  const { entry, bind } = useDraft(start as Record<F, string>, child.id);
  const save = useSave(task.call, {
    done: () => {
      said(task.told(child.name));
      onClose();
    },
  });
  const ready = task.needs.every(name => entry[name].trim());
  return (
    <>
      {names.map(name => {
        const { label, hint, options, kind } = task.fields[name];
        if (kind === 'picture')
          return <PicturePicker key={name} child={child.id} {...bind(name)} />;
        return options ? (
          <Choices key={name} label={label} options={options} {...bind(name)} />
        ) : (
          <Field key={name} label={label} hint={hint} kind={kind} {...bind(name)} />
        );
      })}
      {task.note ? <Note>{task.note}</Note> : null}
      <Button label={task.button} {...save.button(ready && { child_id: child.id, ...entry })} />
    </>
  );
}

export const Photos = () => (
  <ChildTask
    title="Photos"
    badge="Photo"
    fields={{
      photo_base64: { label: 'Photo', kind: 'picture' },
      caption: { label: 'Caption (optional)', hint: 'What are they doing?' },
    }}
    needs={['photo_base64']}
    note="Photo consent is checked server-side. If consent is not granted, the upload will be rejected."
    button="Upload photo"
    call={uploadPhoto}
    told={name => `Photo uploaded for ${name}`}
  />
);

export const Incidents = () => (
  <ChildTask
    title="Incidents"
    badge="Incident"
    fields={{
      incident_type: {
        label: 'Type',
        options: ['bump', 'bite', 'fall', 'scratch', 'illness', 'other'],
      },
      severity: { label: 'Severity', options: ['low', 'medium', 'high'], start: 'low' },
      description: { label: 'What happened', hint: 'Describe the incident...', kind: 'note' },
      first_aid_given: { label: 'First aid given', hint: 'Ice pack, plaster, etc.' },
    }}
    needs={['incident_type', 'description']}
    button="Record incident"
    call={recordIncident}
    told={name => `Incident recorded for ${name}`}
  />
);

export const Medication = () => (
  <ChildTask
    title="Medication"
    badge="Medication"
    fields={{
      medication_name: { label: 'Medication name', hint: 'e.g. Paracetamol' },
      dose: { label: 'Dose', hint: 'e.g. 5ml' },
      notes: { label: 'Notes', hint: 'Any notes...' },
    }}
    needs={['medication_name']}
    note="Medication consent is checked server-side. If consent is not granted, this will be rejected."
    button="Record medication"
    call={recordMedication}
    told={name => `Medication recorded for ${name}`}
  />
);

export const Supplies = () => (
  <ChildTask
    title="Supplies"
    badge="Request"
    everybody
    fields={{
      supply_type: {
        label: 'What do they need?',
        options: ['nappies', 'wipes', 'formula', 'clothes', 'blanket', 'other'],
      },
      notes: { label: 'Notes', hint: 'Details...' },
    }}
    needs={['supply_type']}
    button="Send request to parent"
    call={requestSupply}
    told={name => `Supply request sent for ${name}`}
  />
);
