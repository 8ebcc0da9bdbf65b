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
  Page,
  plural,
  said,
  Ticks,
  tickedOf,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { gymMembers, gymRemind, type Invitation } from '../calls';
import { memberChoices } from '../looks';
import { gymLapsed, gymMessageSend, type Template } from './calls';

interface MailingProps<Message> {
  title: string;
  line?: (listed: number) => string;
  load: Load<object>;
  options: Choice<number>[];
  empty: string;
  /** Sends the message to those who are ticked. Who is `left` stays so. */
  call: Call<{ member_ids: number[] } & Message, { sent_count?: number; left?: number[] }>;
  message: Message;
  /** Chooses and writes the message. */
  children: ReactNode;
  /** The words, where they are typed. */
  form?: string;
}

/** One message to everybody who is ticked. */
function Mailing<Message>(props: MailingProps<Message>) {
  const { title, line, load, options, empty, message, children } = props;
  const { entry, bind, edit, form } = useDraft({ ids: [] as number[] });
  const member_ids = tickedOf(options, entry.ids);
  const save = useSave(props.call, {
    form: [form, props.form ?? []].flat(),
    refused: 'Send failed',
    done: ({ sent_count = member_ids.length, left }) => {
      said(`Sent to ${plural(sent_count, 'member')}`, undefined, sent_count ? undefined : 'warn');
      if (left?.length) edit({ ids: left });
    },
  });
  return (
    <Page
      title={title}
      line={load.data && line?.(options.length)}
      footer={
        <Button
          label={`Send to ${plural(member_ids.length, 'member')}`}
          busyLabel="Sending..."
          {...save.button(member_ids.length > 0 && { member_ids, ...message })}
        />
      }
    >
      {children}
      <Loaded load={load}>
        {() => (
          <Ticks
            all
            label={options.length ? `${member_ids.length} of ${options.length} selected` : empty}
            options={options}
            {...bind('ids')}
          />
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
  const load = useLoad(gymMembers, undefined, { refused: 'Could not load members' });
  const { entry, bind, form } = useDraft(
    { template: 'general' as Template, text: '' },
    { stays: ['template'] },
  );
  return (
    <Mailing
      title="Message members"
      load={load}
      options={memberChoices(load.data?.members)}
      empty="No members yet"
      call={gymMessageSend}
      message={entry}
      form={form}
    >
      <Choices label="Template" options={TEMPLATES} {...bind('template')} />
      <Field
        label="Offer / message text"
        kind="note"
        hint="Optional offer or custom text"
        {...bind('text')}
      />
    </Mailing>
  );
}

const INVITATIONS: Choice<Invitation>[] = [
  { value: 'miss_you', label: 'We miss you!' },
  { value: 'offer', label: 'Special offer' },
  { value: 'new_class', label: 'New classes added' },
];

/** Shorter than a save may take: who is not reached by then is left for the next press. */
const ROUND_MS = 20_000;

/** One reminder after the other. */
const invite = makeCall(
  gymRemind,
  async ({ member_ids, template }: { member_ids: number[]; template: Invitation }, signal) => {
    const end = Date.now() + ROUND_MS;
    const left: number[] = [];
    for (const member_id of member_ids) {
      const isSent =
        Date.now() < end &&
        (await gymRemind({ member_id, channel: 'sms', template }, signal).catch(() => false));
      if (!isSent) left.push(member_id);
    }
    return { sent_count: member_ids.length - left.length, left };
  },
);

/** An invitation to those whose membership has ended. */
export function WinbackScreen() {
  const load = useLoad(gymLapsed);
  const { entry, bind } = useDraft({ template: 'miss_you' as Invitation });
  return (
    <Mailing
      title="Win back"
      line={count => `${count} lapsed members`}
      load={load}
      options={choicesOf(load.data?.members, ({ phone, last_plan, days_lapsed }) =>
        join(last_plan, phone || 'No phone', `${days_lapsed}d lapsed`),
      )}
      empty="No lapsed members"
      call={invite}
      message={entry}
    >
      <Choices label="Message template" options={INVITATIONS} {...bind('template')} />
    </Mailing>
  );
}
