/*
 * Writes a message and sends it either plainly or as an urgent broadcast. One draft holds the
 * recipient type, the picks, the template and the text; the recipient and the trimmed body are
 * derived from it on each render, and both send buttons are built from those. Picking a template
 * overwrites the text, which can still be edited before it goes out.
 */
import {
  Button,
  Choices,
  choicesOf,
  Field,
  Loaded,
  Page,
  Picker,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { useParents } from '../looks';
import { daycareMessage, daycareTemplates } from './calls';

const TO = [
  { value: 'single' as const, label: 'Single Parent' },
  { value: 'class' as const, label: 'Class' },
  { value: 'all' as const, label: 'All Parents' },
];

/** Writes to one child's parent, to those of a room, or to all. */
export function MessageScreen() {
  const load = useLoad(daycareTemplates);
  const parentOf = useParents();
  const { entry, bind, edit, form } = useDraft(
    {
      to: 'single' as (typeof TO)[number]['value'],
      child: undefined as number | undefined,
      room: undefined as number | undefined,
      template: undefined as number | undefined,
      body: '',
    },
    { about: 'child' },
  );
  const { to, child, room } = entry;
  const save = useSave(daycareMessage, {
    form,
    done: (_, { urgent }) => {
      said(urgent ? 'Urgent broadcast sent' : 'Message sent');
    },
  });
  // Null means everyone and undefined means nobody is picked yet, so send must compare with
  // undefined and not just test for a falsy value. With type 'class' and room 4, child is
  // undefined and the result is 4. This relies on the type switch clearing both picks, or an old
  // child would win over the room.
  const recipient_id = to === 'all' ? null : (child ?? room);
  const body = entry.body.trim();
  // Hands save.button either the payload or a sentence saying what is lacking. A missing recipient
  // is named before an empty body, and a body of spaces counts as empty because it was trimmed.
  const send = (urgent: boolean) => ({
    busyLabel: 'Sending...',
    ...save.button(
      recipient_id === undefined
        ? 'Select a recipient'
        : body
          ? { recipient_type: to, recipient_id, body, urgent }
          : 'Message body is required',
    ),
  });
  return (
    <Page
      title="Message Parents"
      action={<Button small danger label="Urgent Broadcast" {...send(true)} />}
      footer={<Button label="Send" {...send(false)} />}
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
              <Picker
                label="Select Child"
                options={choicesOf(children, parentOf)}
                {...bind('child')}
              />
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
