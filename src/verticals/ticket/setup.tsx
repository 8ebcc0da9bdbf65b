import {
  Button,
  EntryForm,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  tw,
  useDraft,
  useLoad,
} from '../../kit';
import {
  ticketProfile,
  ticketProfileSave,
  ticketRules,
  ticketRulesSave,
  ticketTemplateSave,
  ticketTemplates,
} from './calls';
import { FIRST_TYPE, readTypes, TypeRows } from './typeRows';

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
        types.map(type => `${type.name} ${money(type.price)}`).join(', '),
      ],
    })}
  />
);

/** Keeps sets of ticket types under a name. */
export function DefaultTypesScreen() {
  const templates = useLoad(ticketTemplates);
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

const ROLES: Record<string, [label: string, ink: string]> = {
  owner: ['Owner', tw.blue500],
  manager: ['Accountant', tw.violet600],
  supervisor: ['Ticket Seller', tw.amber500],
  attendant: ['Gate Staff', 'good'],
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
      const [text, ink] = ROLES[role ?? ''] ?? [role || 'Staff'];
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

const rule = (label: string, start: number) =>
  ({ label, start, kind: 'whole', ifEmpty: 0 }) as const;

export function RulesScreen() {
  const rules = useLoad(ticketRules);
  return (
    <Page title="Rules">
      <Loaded load={rules}>
        {({ config = {} }) => (
          <EntryForm
            record={config}
            fields={{
              discount_cap_pct: rule('Discount Cap (%)', 10),
              comp_limit: rule('Comp Limit Per Event', 20),
              gate_close_grace: rule('Gate Close Grace (min)', 30),
              auto_archive_days: rule('Auto Archive (days)', 90),
              ticket_number_prefix: {
                label: 'Ticket Number Prefix',
                start: 'TKT',
                emptyIsUnset: true,
                maxLength: 5,
              },
              seller_commission_pct: rule('Seller Commission (%)', 0),
              require_buyer_phone: { label: 'Require Buyer Phone', kind: 'toggle' },
            }}
            call={ticketRulesSave}
            entry={typed => ({ ...config, ...typed })}
            button="Save Rules"
            done={() => ['Saved', 'Rules updated']}
          />
        )}
      </Loaded>
    </Page>
  );
}
