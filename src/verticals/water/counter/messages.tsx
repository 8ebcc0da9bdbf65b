/*
 * Sends a ready message to one customer, to a route or to everybody. The loaded customers fill the
 * customer picker and also supply the route names, as routes have no list of their own here. The
 * chosen recipient type decides which of the two pickers applies, and the chosen template is
 * previewed under the form. What goes to the server is the template's key and the recipient, not
 * the text.
 */
import {
  choicesOf,
  EntryForm,
  join,
  LoadFailure,
  Note,
  Page,
  type ScreenProps,
  SectionLabel,
  useLoad,
} from '../../../kit';
import { waterCustomers, waterMessage } from './calls';

/**
 * The text is used for the preview alone, where [Name] stays as written. Changing a text here
 * therefore changes what the sender sees, not what the call sends; the value is the key that the
 * server gets.
 */
const TEMPLATES = [
  {
    value: 'delivery_reminder',
    label: 'Delivery reminder',
    text: 'Hi [Name], your water delivery is scheduled for today. Please have your container ready.',
  },
  {
    value: 'payment_due',
    label: 'Payment due',
    text: 'Hi [Name], you have an outstanding balance. Please settle at your earliest convenience.',
  },
  {
    value: 'container_recovery',
    label: 'Container recovery',
    text: 'Hi [Name], you have containers out with us. Please return them on your next delivery.',
  },
  {
    value: 'shortage',
    label: 'Water shortage notice',
    text: "Hi [Name], due to a water shortage today's delivery may be delayed. We apologise.",
  },
  {
    value: 'closure',
    label: 'Closure notice',
    text: 'Hi [Name], our station will be closed today. Deliveries resume tomorrow. Apologies.',
  },
];

/** Sends one of the station's ready messages to one customer, a route or everybody. */
export function MessagesScreen({ customer_id }: ScreenProps & { customer_id?: number }) {
  const customers = useLoad(waterCustomers);
  // Customers without a route give an empty array, which flatMap flattens away, and the Set drops
  // repeats. Kilimani, none, Kilimani, Westlands becomes Kilimani, Westlands, in order of first
  // appearance. Before the customers arrive this is an empty list.
  const routes = [...new Set(customers.data?.flatMap(({ route }) => route || []))];
  // The form does not wait for the customers, so a message to everybody needs no loaded list. The
  // route label speaks of missing routes only after the customers have arrived, because an empty
  // list before that proves nothing. In the closing message the template falls back to empty text
  // so that replace has a string to work on; replace changes just the first underscore, which is
  // enough for the keys above, as in "delivery reminder".
  return (
    <Page title="Send message" line="Delivery reminder · Payment due · Container recovery">
      <LoadFailure load={customers} title="Could not load customers" />
      <EntryForm
        fields={{
          recipient_type: {
            label: 'Send to',
            options: [
              { value: 'customer', label: 'Single customer' },
              { value: 'route', label: 'All on route' },
              { value: 'all', label: 'All customers' },
            ],
            start: 'customer',
          },
          customer_id: {
            label: 'Customer',
            options: choicesOf(customers.data),
            start: customer_id,
            need: true,
            about: true,
            when: { recipient_type: 'customer' },
          },
          route: {
            label: customers.data && !routes.length ? 'No routes configured on customers' : 'Route',
            options: routes,
            need: true,
            when: { recipient_type: 'route' },
          },
          template: {
            label: 'Template',
            options: TEMPLATES,
            need: true,
            // Whom it went to is still chosen then, and one more press would send it again.
            stays: !customer_id,
          },
        }}
        call={waterMessage}
        button="Send message"
        busyLabel="Sending..."
        done={({ sent_count, template = '' }) => [
          'Message sent',
          join(`${sent_count} recipient(s)`, `Template: ${template.replace('_', ' ')}`),
        ]}
      >
        {({ recipient_type, template }) => (
          <>
            {recipient_type === 'all' ? (
              <Note>Message will be sent to all active customers.</Note>
            ) : null}
            {template ? (
              <>
                <SectionLabel>Preview</SectionLabel>
                <Note>{TEMPLATES.find(({ value }) => value === template)?.text}</Note>
              </>
            ) : null}
          </>
        )}
      </EntryForm>
    </Page>
  );
}
