/*
 * Shows one appointment with buttons for the steps its status allows, or in its place a form that
 * changes it. The record is loaded once, and the answer to a step or an edit is laid over it until
 * it is read again, so both views show the change at once. The form starts from that merged
 * record, lets `useSlot` handle provider, service, day and time, and sends the fields that differ.
 * Its answer goes back up through `onSave` before the form closes.
 */
import { useState } from 'react';
import { getStaff } from '../../core/staff';
import {
  Button,
  ButtonRow,
  Field,
  FormButtons,
  type FormProps,
  Loaded,
  Page,
  Pill,
  Rows,
  type ScreenProps,
  said,
  useDraft,
  useLoad,
  useOpenHere,
  useSave,
} from '../../kit';
import {
  type Appointment,
  appointmentDetail,
  appointmentStatus,
  appointmentUpdate,
  nextOf,
  type Step,
} from './calls';
import { lengthOf, longDay, span, statusPill } from './looks';
import { useSlot } from './slot';

/**
 * Typed by `Step`, so a new status does not compile until it has a question and a button here.
 */
const STEPS: Record<Step, [question: string, button: string]> = {
  confirmed: ['Confirm this appointment?', 'Confirm'],
  arrived: ['Mark client as arrived?', 'Arrived'],
  in_progress: ['Start the session?', 'Start'],
  done: ['Mark session as complete?', 'Complete'],
  cancelled: ['Cancel this appointment?', 'Cancel it'],
  no_show: ['Mark as no-show?', 'No-show'],
};

/** One appointment, on its way from booked to done. */
export function AppointmentScreen({ appointmentId, go }: ScreenProps & { appointmentId: number }) {
  const appointment = useLoad(appointmentDetail, { appointment_id: appointmentId });
  const staff = useLoad(getStaff);
  const [open, setOpen] = useOpenHere();
  /** What a change was answered with, until the record is read again. */
  const [changed, setChanged] = useState<{ from: unknown; to: Partial<Appointment> }>();
  const save = useSave(appointmentStatus, {
    refused: 'Failed to update',
    // `from` is the very object that the screen had read. Once a new read brings another object,
    // the two no longer match and the change is dropped by itself.
    done: to => setChanged({ from: appointment.data, to }),
  });
  /** The button of a step: each asks before it is taken. */
  const step = (status: Step) => {
    const [question, label] = STEPS[status];
    const entry = { appointment_id: appointmentId, status };
    // The last argument is what is asked before sending: the question, no further text, and the
    // labels for yes and no.
    return { label, ...save.button(entry, appointmentId, [question, '', 'Yes', 'No']) };
  };
  // The empty default lets the header be drawn before anything has arrived; the pill itself waits
  // for the data.
  const { data = {} } = appointment;
  return (
    <Page
      title="Appointment"
      action={appointment.data ? <Pill {...statusPill(data.status)} /> : undefined}
    >
      <Loaded load={appointment}>
        {read => {
          // Compared by identity, not by content. A record read as booked and answered with `{
          // status: 'arrived' }` shows as arrived with its other fields kept, and the next buttons
          // follow from that.
          const one = changed?.from === read ? { ...read, ...changed.to } : read;
          const { client_id, date = '', notes, walk_in } = one;
          const next = nextOf(one);
          // The staff come with a call of their own. Until they are there, or if the provider is
          // not among them, the row "With" is left out and the rest still shows.
          const provider = staff.data?.find(({ id }) => id === one.provider_id);
          if (open)
            return (
              <EditForm
                appointment={one as Appointment}
                onSave={to => setChanged({ from: read, to })}
                onClose={() => setOpen(undefined)}
              />
            );
          // The first step is the prominent button unless it is the cancelling one. With no step
          // left, as for a done appointment, the whole row goes, Edit included.
          return (
            <>
              <Rows
                rows={[
                  {
                    over: 'Client',
                    title: one.client_name || 'No client',
                    lines: [one.client_phone],
                    pill: walk_in && { text: 'Walk-in' },
                    onPress: client_id ? () => go('client', { clientId: client_id }) : undefined,
                  },
                  {
                    over: 'Date and time',
                    title: longDay(date),
                    lines: [span(one.time_start, one.time_end)],
                  },
                  {
                    over: 'Service',
                    title: one.service_name ?? '',
                    lines: [lengthOf(one.duration)],
                  },
                  provider && { over: 'With', title: provider.name },
                  notes && { over: 'Notes', title: notes },
                ]}
              />
              {next.length ? (
                <ButtonRow>
                  {next.map((status, i) => (
                    <Button
                      key={status}
                      {...step(status)}
                      secondary={i > 0 || status === 'cancelled'}
                      danger={status === 'cancelled' || status === 'no_show'}
                    />
                  ))}
                  <Button secondary label="Edit" onPress={() => setOpen('form')} />
                </ButtonRow>
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

interface EditProps extends FormProps {
  appointment: Appointment;
  onSave: (answer: Partial<Appointment>) => void;
}

/** Moves an appointment to another time, provider or service. Only what changed is sent. */
function EditForm({ appointment, onSave, onClose }: EditProps) {
  const { id, provider_id, service_id, date, time_start, notes = '' } = appointment;
  // The measure for what changed, with the same keys as the form. Notes that are missing count as
  // empty, or an untouched form would seem to differ.
  const stored = { provider_id, service_id, date, time_start, notes };
  const { entry, bind, edit, form } = useDraft(stored, id);
  // The stored appointment is passed as well, so that the slot fields know which booking is being
  // moved.
  const { fields, summary, slot, clashes, failed } = useSlot(
    entry,
    edit,
    appointment.client_name,
    appointment,
  );
  const save = useSave(appointmentUpdate, {
    form,
    refused: 'Could not save',
    failed,
    // The answer is handed up first, so the view that appears when the form closes already shows
    // the change.
    done: answer => {
      said('Updated', 'Appointment updated successfully');
      onSave(answer);
      onClose();
    },
  });
  const typed = slot && { ...slot, notes: entry.notes.trim() };
  // Moving from 10.25 to 10 with provider 4 leaves `provider_id` and `time_start`; an equal
  // service, date and note drop out. Without a complete slot there is nothing to compare.
  const changed = Object.entries(typed || {}).filter(
    ([key, value]) => value !== stored[key as keyof typeof stored],
  );
  // Falsy while the slot is incomplete or clashes, so there is no entry to send.
  const changes = typed && !clashes && { appointment_id: id, ...Object.fromEntries(changed) };
  return (
    <>
      {fields}
      <Field label="Notes" kind="note" {...bind('notes')} />
      {summary}
      <FormButtons label="Save" {...save.button(changes, id)} onCancel={onClose} />
    </>
  );
}
