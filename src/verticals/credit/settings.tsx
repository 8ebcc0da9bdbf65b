import { View } from 'react-native';
import {
  Button,
  Choices,
  EntryForm,
  Field,
  isValid,
  Loaded,
  Note,
  notice,
  Page,
  readAmount,
  readWhole,
  SectionLabel,
  said,
  Toggle,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import {
  creditBusiness,
  creditConfig,
  creditSaveBusiness,
  creditSaveConfig,
  type Terms,
} from './calls';

const CYCLES: { value: Terms['payment_cycle']; label: string }[] = [
  { value: 'weekly', label: 'Weekly' },
  { value: 'biweekly', label: 'Bi-weekly' },
  { value: 'monthly', label: 'Monthly' },
];

/** What can't be read counts as 0, which no threshold may be. */
const readDays = (text: string) => {
  const days = readWhole(text, 0);
  return isValid(days) ? days : 0;
};

function problemWith(due: number, behind: number, lapsed: number) {
  const outside = (days: number, most: number) => days < 1 || days > most;
  if (outside(due, 90)) return 'Due threshold must be 1-90 days';
  if (outside(behind, 180)) return 'Behind threshold must be 1-180 days';
  if (outside(lapsed, 365)) return 'Lapsed threshold must be 1-365 days';
  if (due >= behind) return 'Due threshold must be less than behind threshold';
  if (behind >= lapsed) return 'Behind threshold must be less than lapsed threshold';
}

/** How much credit people get, and when a customer counts as late. */
export function TermsScreen() {
  const terms = useLoad(creditConfig);
  const { config }: { config?: Partial<Terms> } = terms.data ?? {};
  const { entry, bind, form } = useDraft({
    limit: String(config?.default_credit_limit || 0),
    cycle: config?.payment_cycle || 'monthly',
    due: String(config?.due_threshold_days || 14),
    behind: String(config?.behind_threshold_days || 30),
    lapsed: String(config?.lapsed_threshold_days || 60),
    reminds: config?.auto_reminder_enabled ?? false,
    template: config?.reminder_template ?? '',
  });
  const save = useSave(creditSaveConfig, {
    form,
    untilRead: true,
    done: () => said('Saved'),
  });

  const limit = readAmount(entry.limit, 0);
  const submit = () => {
    const due = readDays(entry.due);
    const behind = readDays(entry.behind);
    const lapsed = readDays(entry.lapsed);
    const problem = problemWith(due, behind, lapsed);
    if (problem) notice(problem);
    else if (isValid(limit))
      save.send({
        default_credit_limit: limit,
        payment_cycle: entry.cycle,
        due_threshold_days: due,
        behind_threshold_days: behind,
        lapsed_threshold_days: lapsed,
        auto_reminder_enabled: entry.reminds,
        reminder_template: entry.template,
      });
  };

  return (
    <Page
      title="Credit Terms"
      line="Configure how your credit book works"
      footer={
        terms.data ? (
          <Button
            label="Save terms"
            disabled={!isValid(limit)}
            busy={save.sending()}
            onPress={submit}
          />
        ) : null
      }
    >
      <Loaded load={terms} failed="Could not load config">
        {() => (
          <>
            <Field
              label="Default credit limit (KSh)"
              kind="amount"
              hint="0"
              note="0 = unlimited. New customers get this limit."
              {...bind('limit')}
            />
            <Choices label="Payment cycle" options={CYCLES} {...bind('cycle')} />
            <View>
              <SectionLabel>Status thresholds</SectionLabel>
              <Note>
                {
                  "Days since last payment before a customer's status changes. Must be in order: due < behind < lapsed."
                }
              </Note>
            </View>
            <Field label="Due after (days)" kind="whole" hint="14" {...bind('due')} />
            <Field label="Behind after (days)" kind="whole" hint="30" {...bind('behind')} />
            <Field label="Lapsed after (days)" kind="whole" hint="60" {...bind('lapsed')} />
            <View>
              <SectionLabel>Reminders</SectionLabel>
              <Toggle label="Auto-send reminders" {...bind('reminds')} />
            </View>
            <Field
              label="Reminder message template"
              kind="note"
              hint="Hi {name}, you have an outstanding balance..."
              note="Use {name}, {amount}, {business} as placeholders."
              {...bind('template')}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What the business is called, and how to reach its owner. */
export function BusinessProfileScreen() {
  const business = useLoad(creditBusiness);
  return (
    <Page
      title="Business Profile"
      line="View and update your business details for the Credit Book."
    >
      <Loaded load={business} failed="Could not load business profile.">
        {({ business: record }) => (
          <EntryForm
            record={record}
            fields={{
              business_name: {
                label: 'Business Name',
                shared: true,
                kind: 'name',
                hint: 'e.g. Jirani Hardware',
                need: 'Business name is required',
              },
              owner_phone: {
                label: 'Owner Phone',
                shared: true,
                kind: 'phone',
                hint: 'e.g. +254 7xx xxxxxx',
              },
              city: {
                label: 'City / Location',
                shared: true,
                kind: 'name',
                hint: 'e.g. Kawangware, Nairobi',
              },
            }}
            call={creditSaveBusiness}
            button="Save Changes"
            refused="Could not save. Try again."
            done={() => ['Business profile updated.']}
          />
        )}
      </Loaded>
    </Page>
  );
}
