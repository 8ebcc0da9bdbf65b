/*
 * Offers the children who are on site and sends the parents of one of them an account of the day.
 * ReportForm finds the child first and shows the fields only once it is known. Report then keeps
 * the draft, checks it and hands it to the call it was given, while the caller decides what to say
 * of the answer and where to go next.
 */
import type { Call } from '../../../api/call';
import {
  Button,
  Choices,
  Field,
  notice,
  type ScreenProps,
  said,
  Ticks,
  useDraft,
  useSave,
} from '../../../kit';
import { type DailyReport, daycareDailyReport } from './calls';
import { ForChild, PickChild } from './today';

/**
 * The meal log offers these words as well and starts from "Ate well", so its preset has to change
 * along with this one.
 */
export const ATE = ['Ate well', 'Some', 'Little'];
const MOODS = ['Happy', 'Okay', 'Upset'];
/**
 * This list also decides which keys a report holds. An activity left out here would be absent from
 * what is sent, and the cast in send would keep the compiler from noticing.
 */
const ACTIVITIES: { value: keyof DailyReport['activities']; label: string }[] = [
  { value: 'art', label: 'Art' },
  { value: 'outdoor', label: 'Outdoor' },
  { value: 'music', label: 'Music' },
  { value: 'story', label: 'Story' },
  { value: 'free_play', label: 'Free play' },
];

export const DailyReportScreen = ({ go }: ScreenProps) => (
  <PickChild
    title="Daily Reports"
    line="Select a child to create a report"
    empty="No children currently on site"
    keep={({ status }) => status === 'on_site'}
    onPick={({ id }) => go('daycare-report', { child: id })}
  />
);

export const ReportFormScreen = ({ child, back }: ScreenProps & { child: number }) => (
  <ReportForm
    child={child}
    call={daycareDailyReport}
    told={() => 'Report sent to parent!'}
    onDone={back}
  />
);

interface ReportFormProps<A> {
  child: number;
  call: Call<DailyReport, A>;
  told: (answer: A) => string;
  onDone: () => void;
}

/** Tells a parent how the day was. */
export const ReportForm = <A,>(props: ReportFormProps<A>) => (
  <ForChild id={props.child} title={name => `Report for ${name}`}>
    {() => <Report {...props} />}
  </ForChild>
);

function Report<A>({ child: child_id, call, told, onDone }: ReportFormProps<A>) {
  const { entry, bind, form } = useDraft({
    meals: '',
    nap_time: '',
    nap_duration: '',
    mood: '',
    activities: [] as (keyof DailyReport['activities'])[],
    toilet_notes: '',
  });
  const save = useSave(call, {
    form,
    refused: 'Failed',
    done: answer => {
      said(told(answer));
      onDone();
    },
  });
  const send = () => {
    if (!entry.meals || !entry.mood) return notice('Required', 'Please select meals and mood');
    // The server gets every activity with a yes or no: ticks for art and story become art and
    // story true, and outdoor, music and free_play false.
    const did = ACTIVITIES.map(({ value }) => [value, entry.activities.includes(value)]);
    save.send({
      ...entry,
      child_id,
      activities: Object.fromEntries(did) as DailyReport['activities'],
    });
  };
  return (
    <>
      <Choices label="Meals" options={ATE} {...bind('meals')} />
      <Field label="Nap Time" hint="e.g. 12:30" {...bind('nap_time')} />
      <Field
        label="Nap Duration (minutes)"
        kind="digits"
        hint="e.g. 45"
        {...bind('nap_duration')}
      />
      <Choices label="Mood" options={MOODS} {...bind('mood')} />
      <Ticks label="Activities" options={ACTIVITIES} {...bind('activities')} />
      <Field label="Toilet Notes" kind="note" hint="Any notes..." {...bind('toilet_notes')} />
      <Button label="Send to parent" busyLabel="Sending..." busy={save.sending()} onPress={send} />
    </>
  );
}
