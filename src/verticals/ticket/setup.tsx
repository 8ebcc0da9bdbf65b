/*
 * Shows and stores what the ticket business sets up once: templates, its profile, its staff and
 * its rules. Each screen loads what is stored and puts it into a list or a form. Where the typed
 * values are not yet what the call takes, the form's `entry` turns them into it, or returns a
 * message instead. The rules need the most care, because `USUAL` both fills the fields and decides
 * which values are left out when saving.
 */
import {
  Button,
  EntryForm,
  Loaded,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  tw,
  useDraft,
  useLoad,
  words,
} from '../../kit';
import {
  type Rules,
  ticketProfile,
  ticketProfileSave,
  ticketRules,
  ticketRulesSave,
  ticketTemplateSave,
  ticketTemplates,
} from './calls';
import { ksh } from './looks';
import { FIRST_TYPE, readTypes, TypeRows } from './typeRows';

/**
 * The defaults stand in for fields an answer leaves out, so a template with only a name reads "No
 * venue | Cap: 0". An empty venue counts as none too, because of `||`.
 */
export const TemplatesScreen = () => (
  <RecordList
    title="Event Templates"
    load={useLoad(ticketTemplates)}
    rows={answer => answer.templates}
    empty="No templates yet. Create one from Default Types."
    row={({ id, name, default_venue, default_capacity = 0, types = [] }) => ({
      key: id,
      title: name,
      lines: [
        `${default_venue || 'No venue'} | Cap: ${default_capacity}`,
        types.map(type => `${type.name} ${ksh(type.price)}`).join(', '),
      ],
    })}
  />
);

/** Keeps sets of ticket types under a name. */
export function DefaultTypesScreen() {
  const templates = useLoad(ticketTemplates);
  // The ticket types are kept in a draft beside the form's own fields, as they are a list of rows.
  // Passing `form` to the EntryForm ties the two together, and `bind('types')` connects the rows
  // to the draft.
  const { entry, bind, form } = useDraft({ types: [FIRST_TYPE] });
  return (
    <Page title="Default Ticket Types">
      <Loaded load={templates}>
        {({ templates = [] }) =>
          templates.length ? (
            <Rows
              label="Saved Templates"
              rows={templates.map(({ id, name, types = [] }) => ({
                key: id,
                title: name,
                lines: [types.map(type => type.name).join(', ')],
              }))}
            />
          ) : null
        }
      </Loaded>
      <EntryForm
        title="Create New Template"
        fields={{
          name: {
            label: 'Template Name',
            hint: 'e.g. Comedy Night',
            need: 'Template name is required',
          },
        }}
        form={form}
        call={ticketTemplateSave}
        entry={({ name }) => {
          const types = readTypes(entry.types, 'At least one type needed');
          // `readTypes` gives either the list or a message. Returning the message in place of an
          // entry keeps an incomplete template from being sent.
          if (typeof types === 'string') return types;
          return { name, ticket_types: types.map(type => ({ ...type, color_code: '#3B82F6' })) };
        }}
        button="Save Template"
        done={() => ['Saved', 'Template created']}
      >
        <TypeRows label="Ticket types" {...bind('types')} />
      </EntryForm>
    </Page>
  );
}

export function ProfileScreen() {
  // The same answer also carries the staff, which the staff list reads through this call. The form
  // is built inside `Loaded`, so it has the stored record from its first render.
  const profile = useLoad(ticketProfile);
  return (
    <Page title="Business Profile">
      <Loaded load={profile}>
        {stored => (
          <EntryForm
            record={stored}
            fields={{
              business_name: {
                label: 'Business Name *',
                shared: true,
                hint: 'Sherehe Events',
                need: 'Business name is required',
              },
              business_phone: { label: 'Phone', kind: 'phone', hint: '0712 345 678' },
              business_address: { label: 'Address', kind: 'note', hint: 'Nairobi, Kenya' },
            }}
            call={ticketProfileSave}
            button="Save Profile"
            done={() => ['Saved', 'Business profile updated']}
          />
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Labels for display, keyed by the stored role. They do not follow the keys: 'manager' is shown as
 * "Accountant" and 'attendant' as "Gate Staff", so compare roles by key and not by label.
 */
const ROLES: Record<string, [label: string, ink: string]> = {
  owner: ['Owner', tw.blue500],
  manager: ['Accountant', '#8b5cf6'],
  supervisor: ['Ticket Seller', tw.amber500],
  attendant: ['Gate Staff', '#10b981'],
};

/** Who works here, and who has chosen a PIN. */
export const StaffPinsScreen = ({ link }: ScreenProps) => (
  <RecordList
    title="Staff & PINs"
    action={<Button small label="Add someone" onPress={link('staff-person', { id: 0 })} />}
    load={useLoad(ticketProfile)}
    rows={answer => answer.staff}
    empty="No staff members yet. Add staff from the back-office admin panel."
    row={({ id, name, role, phone, has_pin }) => {
      // A role that is not in the table is shown in its own words, and a missing one as "Staff",
      // both in grey.
      const [text, ink] = ROLES[role ?? ''] ?? [words(role) || 'Staff', tw.slate400];
      // The stars are a fixed text that depends on `has_pin` alone, so they say nothing of the PIN
      // or its length.
      return {
        key: id,
        title: name,
        lines: [phone, `PIN: ${has_pin ? '****' : 'Not set'}`],
        pill: { text, ink },
        onPress: link('staff-person', { id }),
      };
    }}
  />
);

/** What counts where nothing was set. */
const USUAL: Record<string, number | string | boolean> = {
  discount_cap_pct: 10,
  comp_limit: 20,
  gate_close_grace: 30,
  auto_archive_days: 90,
  ticket_number_prefix: 'TKT',
  seller_commission_pct: 0,
  require_buyer_phone: false,
};

/**
 * The usual value is where the field starts, but a field that was emptied counts as 0: clearing
 * the comp limit gives 0 and not 20. `as const` keeps 'whole' a literal type.
 */
const rule = (label: string, key: keyof Rules) =>
  ({ label, start: USUAL[key], kind: 'whole', ifEmpty: 0 }) as const;

/** The rules to be stored. What was never set stays so, until somebody changes it. */
function rulesFrom(config: Rules, typed: Rules): Rules {
  const held: Record<string, unknown> = { ...config };
  // A typed value is left out only if nothing is stored under its key and it equals the usual one.
  // With no archive days stored, 90 is dropped and 60 is kept; with 60 stored, a change to 90 is
  // kept. A stored 0 or false counts as set, since only null, undefined and '' are taken as empty.
  const isSet = ([key, value]: [string, unknown]) =>
    (held[key] ?? '') !== '' || value !== USUAL[key];
  // The typed values go over the stored ones, so a stored rule for which the form has no field is
  // sent back unchanged.
  return { ...config, ...Object.fromEntries(Object.entries(typed).filter(isSet)) };
}

export function RulesScreen() {
  // The loaded config both fills the form and is the base that `rulesFrom` merges into, so both
  // move on together when the rules are loaded again.
  const rules = useLoad(ticketRules);
  return (
    <Page title="Rules">
      <Loaded load={rules}>
        {({ config = {} }) => (
          <EntryForm
            record={config}
            fields={{
              discount_cap_pct: rule('Discount Cap (%)', 'discount_cap_pct'),
              comp_limit: rule('Comp Limit Per Event', 'comp_limit'),
              gate_close_grace: rule('Gate Close Grace (min)', 'gate_close_grace'),
              auto_archive_days: rule('Auto Archive (days)', 'auto_archive_days'),
              ticket_number_prefix: {
                label: 'Ticket Number Prefix',
                start: USUAL.ticket_number_prefix,
                emptyIsUnset: true,
                maxLength: 5,
              },
              seller_commission_pct: rule('Seller Commission (%)', 'seller_commission_pct'),
              require_buyer_phone: { label: 'Require Buyer Phone', kind: 'toggle' },
            }}
            call={ticketRulesSave}
            entry={typed => rulesFrom(config, typed)}
            button="Save Rules"
            done={() => ['Saved', 'Rules updated']}
          />
        )}
      </Loaded>
    </Page>
  );
}
