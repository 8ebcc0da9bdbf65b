/*
 * Composes a text message to riders and hands it to the send call. Two loads feed the form: riders
 * fill the recipient list and templates fill the message box, where a chosen template's
 * placeholders turn into bracketed gaps. The draft holds what was entered, and the recipients, the
 * shown text and the request are worked out from it again on every render. A gap still in the text
 * keeps the request from being built.
 */
import {
  Button,
  Choices,
  choicesOf,
  Field,
  Loaded,
  notice,
  Page,
  Picker,
  plural,
  said,
  Ticks,
  tickedOf,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { bodaRiders } from '../riders/calls';
import { isActive } from '../riders/picker';
import { bodaSendMessage, bodaTemplates } from './calls';

/**
 * A category without an entry here is shown under its raw key.
 */
const CATEGORY: Record<string, string> = {
  arrears_reminder: 'Arrears reminder',
  remittance_confirmation: 'Remittance confirmation',
  document_expiry: 'Document expiry',
  service_due: 'Service due',
  meeting: 'Meeting notice',
  custom: 'Custom',
};

const RIDER = '[Rider]';
/** What a template leaves open, as the message box shows it. */
const GAPS: Record<string, string> = {
  rider_name: RIDER,
  amount: '[Amount]',
  target: '[Target]',
  shortfall: '[Shortfall]',
  balance: '[Balance]',
  document_type: '[Document]',
  due_date: '[Date]',
};
/**
 * A name without a label keeps its braces, so the gap check in MessageScreen still finds it. "Pay
 * {amount} by {when}" becomes "Pay [Amount] by {when}".
 */
const withGaps = (template = '') => template.replace(/\{(\w+)\}/g, (as, name) => GAPS[name] ?? as);

/** Writes to one rider or to several, with the words of a template. */
export function MessageScreen() {
  const load = useLoad(bodaRiders);
  const templates = useLoad(bodaTemplates);
  const { entry, bind, edit, form } = useDraft(
    {
      to: 'single' as 'single' | 'several',
      rider: undefined as number | undefined,
      riders: [] as number[],
      template: undefined as number | undefined,
      channel: 'sms' as 'sms' | 'whatsapp',
      text: '',
    },
    { about: 'rider', stays: ['channel'] },
  );
  // A rider whose status is missing counts as active and is offered too.
  const riders = load.data?.riders?.filter(isActive) ?? [];
  const options = choicesOf(riders, ({ phone }) => phone || 'No phone');
  const isSingle = entry.to === 'single';
  const recipient_ids = tickedOf(options, isSingle ? [entry.rider ?? 0] : entry.riders);
  const save = useSave(bodaSendMessage, {
    form,
    refused: 'Could not send',
    // The answer brings just the failures, so the number reached is the length of the list that
    // was sent less those: 5 recipients with 2 failed gives 3 reached.
    done: ({ failed_count = 0 }, { recipient_ids: all }) => {
      const sent = `Sent to ${plural(all.length - failed_count, 'rider')}`;
      if (failed_count) notice('Not everybody was reached', `${sent}, ${failed_count} failed`);
      else said(sent);
    },
  });
  const rider = isSingle && riders.find(({ id }) => id === entry.rider);
  // The name is put in for display and sending, while picking a rider leaves the draft text alone.
  // A draft that still says [Rider] therefore follows a change of rider. With several recipients
  // no single name fits, so the gap stays.
  const text = rider ? entry.text.replaceAll(RIDER, rider.name) : entry.text;
  const body = text.trim();
  // Takes the first gap left. A bracketed word needs a capital and at least one more character, so
  // [Date] counts and [ok] does not.
  const [gap] = /\[[A-Z]\w+\]|\{\w+\}/.exec(body) ?? [];
  // Falsy without recipients or with a blank text, a sentence when a gap is left, and otherwise
  // the request itself.
  const message =
    recipient_ids.length > 0 &&
    body &&
    (gap
      ? `Write what belongs in the place of ${gap}`
      : {
          recipient_type: entry.to,
          recipient_ids,
          template_id: entry.template ?? null,
          channel: entry.channel,
          body,
        });
  return (
    <Page
      title="Message riders"
      line="Choose who gets it, and a template to begin with."
      footer={
        <Button
          label={recipient_ids.length ? `Send to ${plural(recipient_ids.length, 'rider')}` : 'Send'}
          busyLabel="Sending..."
          {...save.button(message)}
        />
      }
    >
      <Choices
        label="To"
        options={[
          { value: 'single', label: 'One rider' },
          { value: 'several', label: 'Several' },
        ]}
        value={entry.to}
        onChange={to => edit({ to, rider: undefined })}
      />
      <Loaded load={load} failed="Could not load riders">
        {() =>
          isSingle ? (
            <Picker label="Rider" hint="Search a rider" {...bind('rider')} options={options} />
          ) : (
            <Ticks
              all
              label={plural(recipient_ids.length, 'rider')}
              options={options}
              {...bind('riders')}
            />
          )
        }
      </Loaded>
      <Loaded load={templates} failed="Could not load templates">
        {({ templates: list = [] }) => (
          <Choices
            label="Template"
            value={entry.template}
            onChange={template =>
              edit({
                template,
                text: withGaps(list.find(({ id }) => id === template)?.body_template),
              })
            }
            options={list.map(({ id, category, body_template }) => ({
              value: id,
              label: CATEGORY[category] ?? category,
              sub: body_template,
            }))}
          />
        )}
      </Loaded>
      <Field label="Message" kind="note" {...bind('text')} value={text} />
      <Choices
        label="Send by"
        options={[
          { value: 'sms', label: 'SMS' },
          { value: 'whatsapp', label: 'WhatsApp' },
        ]}
        {...bind('channel')}
      />
    </Page>
  );
}
