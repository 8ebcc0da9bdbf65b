import type { ReactNode } from 'react';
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
import { gymMembers } from '../calls';
import { memberChoices } from '../looks';
import { gymLapsed, gymMessageSend, type Template } from './calls';

interface MailingProps {
  title: string;
  line?: (listed: number) => string;
  load: Load<object>;
  options: Choice<number>[];
  empty: string;
  /** What is sent to those who are ticked; nothing until it is chosen. */
  message: { template: Template; text: string };
  /** Chooses and writes the message. */
  children: ReactNode;
  onSent?: () => void;
}

/** One message to everybody who is ticked. */
function Mailing(props: MailingProps) {
  const { title, line, load, options, empty, message, children, onSent } = props;
  const { entry, bind, clear } = useDraft({ ids: [] as number[] });
  const member_ids = tickedOf(options, entry.ids);
  const save = useSave(gymMessageSend, {
    refused: 'Send failed',
    done: ({ sent_count = member_ids.length }) => {
      said(`Sent to ${plural(sent_count, 'member')}`, undefined, sent_count ? undefined : 'warn');
      clear();
      onSent?.();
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
  const { entry, bind, clear } = useDraft({ template: 'general' as Template, text: '' });
  return (
    <Mailing
      title="Message members"
      load={load}
      options={memberChoices(load.data?.members)}
      empty="No members yet"
      message={entry}
      onSent={() => clear('text')}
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

/** An invitation to those whose membership has ended. */
export function WinbackScreen() {
  const load = useLoad(gymLapsed);
  const { entry, bind } = useDraft({ text: 'We miss you!' });
  return (
    <Mailing
      title="Win back"
      line={count => `${count} lapsed members`}
      load={load}
      options={choicesOf(load.data?.members, ({ phone, last_plan, days_lapsed }) =>
        join(last_plan, phone || 'No phone', `${days_lapsed}d lapsed`),
      )}
      empty="No lapsed members"
      message={{ template: 'expired_winback', text: entry.text }}
    >
      <Choices
        label="Message template"
        options={['We miss you!', 'Special offer', 'New classes added']}
        {...bind('text')}
      />
    </Mailing>
  );
}
