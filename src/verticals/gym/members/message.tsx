import type { ReactNode } from 'react';
import { type Call, makeCall } from '../../../api/call';
import {
  Button,
  type Choice,
  Choices,
  choicesOf,
  Field,
  join,
  type Load,
  Loaded,
  Note,
  Page,
  plural,
  said,
  Ticks,
  tickedOf,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { isLost, within } from '../../../kit/failure';
import { gymMembers, gymRemind, type Invitation } from '../calls';
import { memberChoices } from '../looks';
import { gymLapsed, gymMessageSend, type Template } from './calls';

interface Result {
  sent_count?: number;
  /** Who was not reached. */
  left?: number[];
  /** So many may have got it. */
  unsure?: number;
}

interface MailingProps<Message> {
  title: string;
  /** Stands over the list. */
  label: (ticked: number) => string;
  load: Load<object>;
  failed?: string;
  options: Choice<number>[];
  /** Said in place of `below` and the button, where there is nobody to write to. */
  empty?: string;
  /** Sends the message to those who are ticked. Who is `left` stays so. */
  call: Call<{ member_ids: number[] } & Message, Result>;
  message: Message;
  /** Chooses and writes the message: above the list, or below it. */
  above?: ReactNode;
  below?: ReactNode;
  /** The words, where they are typed. */
  form?: string;
}

/** One message to everybody who is ticked. */
function Mailing<Message>(props: MailingProps<Message>) {
  const { title, label, load, options, message, above, below } = props;
  const { entry, bind, edit, form } = useDraft({ ids: [] as number[] });
  const member_ids = tickedOf(options, entry.ids);
  const result = ({ sent_count = member_ids.length, left = [], unsure }: Result) =>
    [
      `Sent to ${plural(sent_count, 'member')}`,
      join(left.length > 0 && `Not reached: ${left.length}`, unsure && `${unsure} may have got it`),
      sent_count && !left.length ? undefined : 'warn',
    ] as const;
  const save = useSave(props.call, {
    form: [form, props.form ?? []].flat(),
    refused: 'Send failed',
    done: answer => {
      said(...result(answer));
      if (answer.left?.length) edit({ ids: answer.left });
    },
    missed: answer => said(...result(answer)),
    // Each of them may take its time.
    seconds: 30 * Math.max(1, member_ids.length),
  });
  const empty = !options.length && props.empty;
  return (
    <Page
      title={title}
      footer={
        empty ? null : (
          <Button
            label={`Send to ${plural(member_ids.length, 'member')}`}
            busyLabel="Sending..."
            {...save.button(member_ids.length > 0 && { member_ids, ...message })}
          />
        )
      }
    >
      {above}
      <Loaded load={load} failed={props.failed}>
        {() => (
          <>
            <Ticks all label={label(member_ids.length)} options={options} {...bind('ids')} />
            {empty ? <Note>{empty}</Note> : below}
          </>
        )}
      </Loaded>
    </Page>
  );
}

const TEMPLATES: Choice<Template>[] = [
  { value: 'renewal_due', label: 'Renewal due' },
  { value: 'birthday', label: 'Birthday' },
  { value: 'expired_winback', label: 'Win-back' },
  { value: 'general', label: 'General' },
];

/** A message to any of the members. */
export function MessageScreen() {
  const load = useLoad(gymMembers);
  const { entry, bind, form } = useDraft(
    { template: 'general' as Template, text: '' },
    { stays: ['template'] },
  );
  const options = memberChoices(load.data?.members);
  return (
    <Mailing
      title="Message members"
      failed="Could not load members"
      label={ticked => `${ticked} of ${options.length} selected`}
      load={load}
      options={options}
      call={gymMessageSend}
      message={entry}
      form={form}
      above={
        <>
          <Choices label="Template" options={TEMPLATES} {...bind('template')} />
          <Field
            label="Offer / message text"
            kind="note"
            hint="Optional offer or custom text"
            {...bind('text')}
          />
        </>
      }
    />
  );
}

const INVITATIONS: Choice<Invitation>[] = [
  { value: 'miss_you', label: 'We miss you!' },
  { value: 'offer', label: 'Special offer' },
  { value: 'new_class', label: 'New classes added' },
];

/** One reminder after the other. Where there is no answer any more, the rest are left for the next press. */
const invite = makeCall(
  gymRemind,
  async ({ member_ids, template }: { member_ids: number[]; template: Invitation }, signal) => {
    const left: number[] = [];
    let unsure = 0;
    for (const member_id of member_ids) {
      if (unsure) left.push(member_id);
      else
        await within(20, () => gymRemind({ member_id, channel: 'sms', template }, signal)).catch(
          error => {
            // Whoever may have got it is not written to once more.
            if (isLost(error)) unsure++;
            else left.push(member_id);
          },
        );
    }
    return { sent_count: member_ids.length - left.length - unsure, left, unsure };
  },
);

/** An invitation to those whose membership has ended. */
export function WinbackScreen() {
  const load = useLoad(gymLapsed);
  const { entry, bind } = useDraft({ template: 'miss_you' as Invitation }, { stays: ['template'] });
  const options = choicesOf(load.data?.members, one => join(one.last_plan, one.phone)).map(one => {
    const days = one.of.days_lapsed;
    const ink = days > 60 ? 'bad' : days > 30 ? 'warn' : 'dim';
    return { ...one, pill: { text: `${days}d lapsed`, ink } };
  });
  return (
    <Mailing
      title="Win back"
      label={() => `${options.length} lapsed members`}
      load={load}
      options={options}
      empty="No lapsed members"
      call={invite}
      message={entry}
      below={<Choices label="Message template" options={INVITATIONS} {...bind('template')} />}
    />
  );
}
