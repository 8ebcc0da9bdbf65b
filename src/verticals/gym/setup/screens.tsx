/*
 * Holds the settings screens for the gym's profile, plans and freeze rules, and the audit log of
 * what was changed. Profile and rules follow one path: load the record, hand it to an EntryForm
 * with its fields, and send the result through the matching save call. Plans and the audit log are
 * lists instead, and plans open a form for a new row or a new price. The forms that edit an
 * existing record share the same success and failure words.
 */
import {
  EntryForm,
  FormCard,
  humanize,
  Loaded,
  may,
  money,
  Note,
  Page,
  plural,
  RecordList,
  type ScreenProps,
  tw,
  useLoad,
} from '../../../kit';
import { gymPlans, type Plan } from '../calls';
import { gymAudit, gymPlanSave, gymProfile, gymProfileSave, gymRules, gymRulesSave } from './calls';

/**
 * The return type is spelled out because a plain ['Saved'] would be inferred as string[], which
 * does not promise exactly one item.
 */
const saved = (): [string] => ['Saved'];
const failed = 'Failed to save';

/** What the gym is called, where it is and when it is open. */
export function ManageProfileScreen() {
  // Name and phone carry a need message and so have to be filled in; city does not. The two times
  // are marked emptyIsUnset and start from 05:30 and 21:00, the same hours that the receipt
  // preview falls back on, so change them in both places.
  const profile = useLoad(gymProfile);
  return (
    <Page title="Business profile">
      <Loaded load={profile}>
        {({ profile: record }) => (
          <FormCard>
            <EntryForm
              fields={{
                business_name: {
                  label: 'Gym name *',
                  shared: true,
                  hint: 'e.g. Simba Fitness',
                  need: 'Gym name is required',
                },
                owner_phone: {
                  label: 'Phone *',
                  shared: true,
                  kind: 'phone',
                  hint: '0700 000 000',
                  need: 'Phone is required',
                },
                city: { label: 'City', shared: true, hint: 'Nairobi' },
                opening_time: {
                  label: 'Opening time',
                  start: '05:30',
                  hint: '05:30',
                  emptyIsUnset: true,
                },
                closing_time: {
                  label: 'Closing time',
                  start: '21:00',
                  hint: '21:00',
                  emptyIsUnset: true,
                },
              }}
              record={record}
              call={gymProfileSave}
              button="Save"
              refused={failed}
              done={saved}
            />
          </FormCard>
        )}
      </Loaded>
      <Note>Your name, your hours, and what appears on a receipt.</Note>
    </Page>
  );
}

/**
 * Name and price share this message, so it has to mention both.
 */
const NEEDS = 'Plan name and price are required';

/** What a membership costs, and how long it lasts. */
export function ManagePlansScreen({ me }: ScreenProps) {
  // One check covers adding a plan and changing a price, because both go through gymPlanSave. When
  // it is false, add and open both receive false in place of a form.
  const mayPrice = may(gymPlanSave.for, me);
  // The price form shows one field, but the call wants the whole plan, so entry puts back the id,
  // name and months. Raising plan 4 from 3,500 to 4,000 sends id 4, 'Monthly', 1 month and 4,000.
  // The typed values are spread last so that they win.
  const plans = useLoad(gymPlans);
  return (
    <RecordList
      title="Membership plans"
      line={({ plans: list = [] }) => plural(list.length, 'plan')}
      add={
        mayPrice && {
          label: '+ Add plan',
          // The new plan is sent without an id, which is what sets it apart from a price change on
          // the same call. A price of zero is allowed by the zero flag, so a free plan can be
          // entered.
          form: close => (
            <EntryForm
              title="New plan"
              fields={{
                name: { label: 'Plan name', hint: 'e.g. Monthly', need: NEEDS },
                duration_months: { label: 'Months', kind: 'whole', usual: 1 },
                price: { label: 'Price (KSh)', kind: 'amount', need: NEEDS, zero: true },
              }}
              call={gymPlanSave}
              button="Add plan"
              busyLabel="Adding..."
              refused="Failed to add"
              onClose={close}
            />
          ),
        }
      }
      load={plans}
      rows={answer => answer.plans}
      row={({ id, name, duration_months, price }: Plan) => ({
        key: id,
        title: name,
        lines: [plural(duration_months, 'month')],
        right: money(price),
      })}
      openLabel="Change price"
      open={({ id, name, duration_months, price }, close) =>
        mayPrice && (
          <EntryForm
            fields={{
              price: { label: 'Price (KSh)', kind: 'amount', need: 'Enter the price', zero: true },
            }}
            record={{ id, price }}
            call={gymPlanSave}
            entry={typed => ({ id, name, duration_months, ...typed })}
            button="Save"
            refused={failed}
            done={saved}
            onClose={close}
          />
        )
      }
      below={<Note>A price change applies to renewals only, never mid-term.</Note>}
    />
  );
}

/** How long a membership may rest, and how long the door stays open after its end. */
export function ManageRulesScreen() {
  // Each default is written three times, as start, ifEmpty and hint: 30 for the freeze and 7 for
  // the grace days. Change all three together, or the form will suggest one number and use
  // another.
  const rules = useLoad(gymRules);
  return (
    <Page title="Freeze rules">
      <Loaded load={rules}>
        {({ rules: record }) => (
          <FormCard>
            <EntryForm
              fields={{
                freeze_max_days: {
                  label: 'Maximum freeze days',
                  kind: 'whole',
                  start: 30,
                  ifEmpty: 30,
                  hint: '30',
                  note: 'How long a member can freeze their membership (travel, injury, illness). Days are added back to the end of their term.',
                },
                grace_days: {
                  label: 'Grace days after expiry',
                  kind: 'whole',
                  start: 7,
                  ifEmpty: 7,
                  hint: '7',
                  note: 'Days after a membership expires before access is blocked. During grace, the member can still check in but sees a renewal prompt.',
                },
              }}
              record={record}
              call={gymRulesSave}
              button="Save rules"
              refused={failed}
              done={saved}
            />
          </FormCard>
        )}
      </Loaded>
      <Note>
        Set the freeze rules in writing and you never argue in September about a month somebody was
        away.
      </Note>
    </Page>
  );
}

/**
 * Keyed by the type of an audit entry. A type that is not listed still shows, in the plain 'ink'
 * colour, so a new kind of entry needs no change here.
 */
const INKS: Record<string, string> = {
  freeze: tw.blue500,
  refund: 'bad',
  price_change: 'warn',
};

/** Days that the log goes back. */
const WINDOW = 90;

/** Freezes, refunds and price changes: who did what. */
export function OwnerAuditScreen() {
  // WINDOW sets what is asked for, but the heading and the empty text spell out 90 days
  // themselves, so a new window means changing those words too.
  const audit = useLoad(gymAudit, { days: WINDOW });
  return (
    <RecordList
      title="Audit log"
      line={({ entries = [] }) => `${entries.length} entries, last 90 days`}
      load={audit}
      rows={answer => answer.entries}
      empty="No audit entries in the last 90 days"
      row={({ type, date, description, detail, by }) => ({
        over: date,
        title: description,
        lines: [detail],
        under: by,
        pill: { text: humanize(type).toUpperCase(), ink: INKS[type] ?? 'ink' },
      })}
      below={
        <Note>
          A price change applies to renewals only. Someone mid-term keeps the price they agreed.
        </Note>
      }
    />
  );
}
