import {
  Button,
  Choices,
  choicesOf,
  Field,
  Loaded,
  notice,
  Page,
  Picker,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { childChoice } from '../calls';
import { daycareMessage, daycareTemplates } from './calls';

const TO = [
  { value: 'single' as const, label: 'Single Parent' },
  { value: 'class' as const, label: 'Class' },
  { value: 'all' as const, label: 'All Parents' },
];

/** Writes to one child's parent, to those of a room, or to all. */
export function DaycareMessageScreen() {
  const load = useLoad(daycareTemplates);
  const { entry, bind, edit, clear } = useDraft(
    {
      to: 'single' as (typeof TO)[number]['value'],
      child: undefined as number | undefined,
      room: undefined as number | undefined,
      template: undefined as number | undefined,
      body: '',
    },
    { about: ['child', 'room'], stays: ['to'] },
  );
  const { to, child, room } = entry;
  const recipient = child ?? room;
  const save = useSave(daycareMessage, {
    done: (_, { urgent }) => {
      said(urgent ? 'Urgent broadcast sent' : 'Message sent');
      clear();
    },
  });
  const send = (urgent: boolean) => {
    const body = entry.body.trim();
    if (to !== 'all' && !recipient) notice('Error', 'Select a recipient');
    else if (!body) notice('Error', 'Message body is required');
    else
      save.send({
        recipient_type: to,
        recipient_id: to === 'all' ? null : (recipient ?? null),
        body,
        urgent,
      });
  };
  const busy = { busy: save.sending(), busyLabel: 'Sending...' };
  return (
    <Page
      title="Message Parents"
      action={<Button small danger label="Urgent Broadcast" {...busy} onPress={() => send(true)} />}
      footer={<Button label="Send" {...busy} onPress={() => send(false)} />}
    >
      <Choices
        label="Recipient Type"
        options={TO}
        value={to}
        onChange={type => edit({ to: type, child: undefined, room: undefined })}
      />
      <Loaded load={load}>
        {({ templates = [], children = [], rooms = [] }) => (
          <>
            {to === 'single' ? (
              <Picker label="Select Child" options={children.map(childChoice)} {...bind('child')} />
            ) : null}
            {to === 'class' ? (
              <Choices label="Select Room" options={choicesOf(rooms)} {...bind('room')} />
            ) : null}
            <Choices
              label="Template"
              options={choicesOf(templates)}
              value={entry.template}
              onChange={template =>
                edit({ template, body: templates.find(({ id }) => id === template)?.body ?? '' })
              }
            />
          </>
        )}
      </Loaded>
      <Field label="Message" kind="note" hint="Type your message..." {...bind('body')} />
    </Page>
  );
}
