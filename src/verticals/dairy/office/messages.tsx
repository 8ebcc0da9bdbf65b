/*
 * Writes template messages to one farmer, a route or everybody, and lists those already sent. The
 * draft and the sending live in `useMessage`, above both views, because only one of the views is
 * mounted at a time. Compose turns the draft into a message once it is complete and hands it to
 * the send button. History reads its own list and uses the template table again for the labels.
 */
import type { ReactNode } from 'react';
import {
  Button,
  Choices,
  choicesOf,
  Field,
  formatDay,
  humanize,
  Loaded,
  Page,
  Picker,
  RecordList,
  said,
  titled,
  useDraft,
  useLoad,
  useSave,
  words,
} from '../../../kit';
import { dairyFarmers } from '../milk/calls';
import { FarmerPicker } from '../milk/farmerPicker';
import { dairyMessageSend, dairyMessages, dairyRoutes, type MessageEntry } from './calls';

/**
 * The keys are sent as the template and looked up again in the history. Each name in `fields`
 * serves three times: as the key in `custom_fields`, as the label and as the hint. Every one
 * listed must be filled in before the message can go.
 */
const TEMPLATES: Record<string, { label: string; fields: string[] }> = {
  collection_confirm: {
    label: 'Collection Confirmation',
    fields: ['litres', 'quality_band', 'rate', 'value'],
  },
  payout_notice: { label: 'Payout Notice', fields: ['payout_amount', 'date'] },
  quality_warning: { label: 'Quality Warning', fields: ['quality_band'] },
  meeting: {
    label: 'Meeting Notice',
    fields: ['meeting_date', 'meeting_time', 'meeting_location'],
  },
  price_change: { label: 'Price Change', fields: ['rate', 'date'] },
};

const AUDIENCES = [
  { value: 'single', label: 'One Farmer' },
  { value: 'route', label: 'Route' },
  { value: 'all', label: 'All Farmers' },
] as const;
const CHANNELS = [
  { value: 'sms', label: 'SMS' },
  { value: 'whatsapp', label: 'WHATSAPP' },
] as const;

const VIEWS = [
  { value: 'compose', label: 'Compose' },
  { value: 'history', label: 'History' },
];

function useMessage() {
  // The ids start as undefined so that the pickers begin with nothing chosen. Compose turns that
  // into 0, the value sent for a recipient that does not apply.
  const draft = useDraft(
    {
      view: 'compose',
      recipient_type: 'single' as MessageEntry['recipient_type'],
      channel: 'sms' as MessageEntry['channel'],
      farmer_id: undefined as number | undefined,
      route_id: undefined as number | undefined,
      template: '',
      custom_fields: {} as Record<string, string>,
    },
    { about: 'farmer_id', stays: ['view', 'channel'] },
  );
  const save = useSave(dairyMessageSend, {
    form: draft.form,
    refused: 'Could not send messages',
    // Partly failed sending still arrives here and not as a refusal, so it is told as a warning
    // with both counts, such as "8 sent, 2 failed". A count missing from the answer is taken as 0.
    done: ({ sent = 0, failed = 0 }) => {
      if (failed) said(`${sent} sent, ${failed} failed`, undefined, 'warn');
      else said(`${sent} message(s) sent`);
    },
  });
  return { ...draft, save };
}

/** Writes to farmers, and shows what was written. */
export function MessagesScreen() {
  // What is typed is still there after a look at the history, and what became of it is said there, too.
  const message = useMessage();
  const tabs = <Choices quiet label="View" options={VIEWS} {...message.bind('view')} />;
  return message.entry.view === 'history' ? (
    <History tabs={tabs} />
  ) : (
    <Compose tabs={tabs} {...message} />
  );
}

/**
 * Takes its shape from the hook, so whatever `useMessage` returns is available here without a
 * second list of types.
 */
interface ComposeProps extends ReturnType<typeof useMessage> {
  tabs: ReactNode;
}

function Compose({ tabs, entry, bind, edit, save }: ComposeProps) {
  const farmers = useLoad(dairyFarmers);
  const routes = useLoad(dairyRoutes);
  const { recipient_type, channel, farmer_id = 0, route_id = 0, template, custom_fields } = entry;
  // With no template chosen the lookup finds nothing, and no fields are drawn.
  const fields = TEMPLATES[template]?.fields ?? [];
  // Only the id that fits the recipient type counts: for a route, a `farmer_id` would not help.
  // Everybody needs no id at all.
  const isAddressed = { single: farmer_id > 0, route: route_id > 0, all: true }[recipient_type];
  // Falsy until there is a template, a recipient and text in each field. A price change with rate
  // "55" and a date of only spaces stays falsy, because the text is trimmed first. The order
  // matters too: without a template the field list is empty, and `every` would let that pass.
  const message = template &&
    isAddressed &&
    fields.every(field => custom_fields[field]?.trim()) && {
      template,
      recipient_type,
      farmer_id,
      route_id,
      channel,
      custom_fields,
    };
  // Another kind of recipient clears both ids, and another template clears the fields. Otherwise a
  // value no longer on screen could be sent, such as a `rate` typed for a collection and carried
  // into a price change.
  return (
    <Page
      title="Messages"
      footer={<Button label="Send" busyLabel="Sending..." {...save.button(message)} />}
    >
      {tabs}
      <Choices
        label="Recipients"
        options={AUDIENCES}
        value={recipient_type}
        onChange={next => edit({ recipient_type: next, farmer_id: undefined, route_id: undefined })}
      />
      {recipient_type === 'single' ? (
        <FarmerPicker farmers={farmers} {...bind('farmer_id')} />
      ) : recipient_type === 'route' ? (
        <Loaded load={routes}>
          {list => <Picker label="Route" {...bind('route_id')} options={choicesOf(list)} />}
        </Loaded>
      ) : null}
      <Choices
        label="Template"
        options={Object.entries(TEMPLATES).map(([value, { label }]) => ({ value, label }))}
        value={template}
        onChange={next => edit({ template: next, custom_fields: {} })}
      />
      {fields.map(field => (
        <Field
          key={field}
          label={titled(field)}
          hint={words(field)}
          value={custom_fields[field] ?? ''}
          onChange={text => edit({ custom_fields: { ...custom_fields, [field]: text } })}
        />
      ))}
      <Choices label="Channel" options={CHANNELS} {...bind('channel')} />
    </Page>
  );
}

/**
 * Any other status gets the warning colour in the history, so a message still on its way is shown
 * neither as sent nor as failed.
 */
const INKS: Record<string, string> = { sent: 'good', failed: 'bad' };

function History({ tabs }: { tabs: ReactNode }) {
  // A row is titled by its farmer, else by its route, and one with neither is taken as sent to
  // all. A template that is not in the table shows its raw key.
  const messages = useLoad(dairyMessages);
  return (
    <RecordList
      title="Messages"
      above={tabs}
      load={messages}
      empty="No messages sent yet"
      row={one => ({
        key: one.id,
        title: one.farmer || (one.route ? `Route: ${one.route}` : 'All farmers'),
        lines: [
          one.message_text,
          `${one.sent_at ? formatDay(one.sent_at) : ''} - ${TEMPLATES[one.template]?.label ?? one.template}`,
        ],
        pill: { text: humanize(one.status), ink: INKS[one.status] ?? 'warn' },
      })}
    />
  );
}
