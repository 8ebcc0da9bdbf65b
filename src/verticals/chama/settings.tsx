/*
 * Shows the settings of a savings group in three screens: its profile, its contribution rules and
 * its constitution. Each of them hands a view, a form and a list of roles to one shared page,
 * which loads the settings itself and switches between reading and editing. The forms send their
 * entries through the same save call. The lists of group types and cycles are exported because the
 * setup of a new group offers the same choices.
 */
import type { ReactNode } from 'react';
import {
  Button,
  EntryForm,
  FormCard,
  type FormProps,
  type IconName,
  Lines,
  Loaded,
  labelOf,
  money,
  Note,
  Page,
  useBackStep,
  useLoad,
  useOpenHere,
} from '../../kit';
import { chamaSettings, chamaSettingsSave, type Settings } from './calls';

/**
 * The value is what is stored and sent, the label is what people read. A stored type without an
 * entry here is shown on the profile as it came.
 */
export const GROUP_TYPES = [
  { value: 'merry_go_round', label: 'Merry-go-round' },
  { value: 'table_banking', label: 'Table banking' },
  { value: 'investment', label: 'Investment group' },
  { value: 'hybrid', label: 'Hybrid' },
] as const;

/**
 * The values are in small letters, so a stored cycle has to pass through `cycleOf` before it is
 * looked up: "MONTHLY" becomes "monthly" and is shown as "Monthly".
 */
export const CYCLES = [
  { value: 'weekly', label: 'Weekly' },
  { value: 'monthly', label: 'Monthly' },
  { value: 'quarterly', label: 'Quarterly' },
] as const;

interface SettingsPageProps {
  title: string;
  /** What the page is called once it is read, where that is not its title. */
  heading?: (settings: Partial<Settings>) => string | undefined;
  /** Who may change it. Others need the right to edit. */
  editors: string[];
  /**
   * Gets the settings because the wording may depend on them: the constitution is added when there
   * is none and edited otherwise.
   */
  edit: (settings: Partial<Settings>) => string;
  icon?: IconName;
  view: (settings: Partial<Settings>) => ReactNode;
  /**
   * Gets the loaded settings as `record` to start from, and the `onClose` that leads back to the
   * view.
   */
  form: (props: FormProps & { record: Partial<Settings> }) => ReactNode;
}

/** A part of the group's settings: everybody reads it, some may change it. */
function SettingsPage(props: SettingsPageProps) {
  const { title, heading, editors, edit, icon = 'cog', view, form } = props;
  const settings = useLoad(chamaSettings);
  // Undefined means that the view is shown. The button sets 'form', but any other defined value
  // would open the form as well.
  const [open, setOpen] = useOpenHere();
  const isOpen = open !== undefined;
  // The form and the back step share this function, so both ways out leave the page in the same
  // state.
  const onClose = () => setOpen(undefined);
  useBackStep(isOpen, onClose);
  return (
    <Page title={heading?.(settings.data ?? {}) || title}>
      <Loaded load={settings}>
        {record =>
          isOpen ? (
            <FormCard>{form({ record, onClose })}</FormCard>
          ) : (
            <>
              {view(record)}
              {record.can_edit || editors.includes(record.role ?? '') ? (
                <Button icon={icon} label={edit(record)} onPress={() => setOpen('form')} />
              ) : null}
            </>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * The name of the group takes the place of the title once it is loaded; while it is missing or
 * empty the title stays. The member count and the registration date can be read here but have no
 * field in the form. `entry` puts an empty text where no type was chosen, so the key `type` is
 * part of what is saved in either case.
 */
export const GroupProfileScreen = () => (
  <SettingsPage
    title="Group Profile"
    heading={({ name }) => name}
    editors={['chair']}
    edit={() => 'Edit profile'}
    view={group => (
      <Lines
        label="Group information"
        lines={[
          { label: 'Group name', value: group.name || '-' },
          {
            label: 'Type',
            value: labelOf<string>(GROUP_TYPES, group.type) || group.type || '-',
          },
          { label: 'Bank account', value: group.bank_account || '-' },
          { label: 'M-Pesa till', value: group.mpesa_till || '-' },
          { label: 'Location', value: group.location || '-' },
          { label: 'Members', value: group.member_count ?? 0 },
          { label: 'Registered', value: group.registration_date || '-' },
        ]}
      />
    )}
    form={props => (
      <EntryForm
        {...props}
        fields={{
          name: { label: 'Group name' },
          type: { label: 'Group type', options: GROUP_TYPES },
          bank_account: { label: 'Bank account', hint: 'Bank name + account number' },
          mpesa_till: {
            label: 'M-Pesa till / paybill',
            kind: 'digits',
            hint: 'Till or paybill number',
          },
          location: { label: 'Location', hint: 'County / town' },
        }}
        call={chamaSettingsSave}
        entry={({ type = '', ...typed }) => ({ type, ...typed })}
        button="Save"
        done={() => ['Profile updated']}
      />
    )}
  />
);

/**
 * A due day, penalty or grace period of 0 reads as "-" or "None", not as a number. The form gets
 * the record with its cycle already passed through `cycleOf`, so that it matches one of the
 * options; this `record` must come after the spread props. `cycleOf` is declared further down,
 * which works because it is first called when the screen is drawn, after the whole module has run.
 */
export const ContributionRulesScreen = () => (
  <SettingsPage
    title="Contribution rules"
    editors={['chair']}
    edit={() => 'Edit rules'}
    view={rules => (
      <Lines
        label="Contribution rules"
        lines={[
          { label: 'Amount', value: money(rules.contribution_amount), strong: true },
          {
            label: 'Cycle',
            value: labelOf<string>(CYCLES, cycleOf(rules)) ?? cycleOf(rules),
          },
          { label: 'Due day', value: rules.due_day ? `Day ${rules.due_day}` : '-' },
          {
            label: 'Late penalty',
            value: rules.penalty_amount ? money(rules.penalty_amount) : 'None',
          },
          {
            label: 'Grace days',
            value: rules.penalty_grace_days ? `${rules.penalty_grace_days} days` : 'None',
          },
        ]}
      />
    )}
    form={({ record, ...props }) => (
      <EntryForm
        {...props}
        record={{ ...record, cycle: cycleOf(record) }}
        fields={{
          contribution_amount: {
            label: 'Contribution amount (KSh)',
            kind: 'amount',
            hint: '0',
            ifEmpty: 0,
          },
          cycle: { label: 'Cycle', options: CYCLES, start: 'monthly' },
          due_day: {
            label: 'Due day of month',
            kind: 'whole',
            hint: 'e.g. 5',
            zero: false,
            ifEmpty: 1,
          },
          penalty_amount: { label: 'Late penalty (KSh)', kind: 'amount', hint: '0', ifEmpty: 0 },
          penalty_grace_days: {
            label: 'Grace days before penalty',
            kind: 'whole',
            hint: '0',
            ifEmpty: 0,
          },
        }}
        call={chamaSettingsSave}
        button="Save rules"
        done={() => ['Rules updated']}
      />
    )}
  />
);

/** The server may write it in capitals. */
const cycleOf = ({ cycle }: Partial<Settings>) => (cycle || 'monthly').toLowerCase();

/**
 * A text of nothing but spaces or line breaks counts as no constitution, so the note and the
 * button agree on what they say.
 */
const hasText = ({ constitution_text = '' }: Partial<Settings>) =>
  Boolean(constitution_text.trim());

/**
 * The only one of the three screens that the secretary may edit as well as the chair, even without
 * `can_edit`.
 */
export const ConstitutionScreen = () => (
  <SettingsPage
    title="Constitution"
    editors={['chair', 'secretary']}
    icon="list"
    edit={group => (hasText(group) ? 'Edit constitution' : 'Add constitution')}
    view={group => (
      <Note>{hasText(group) ? group.constitution_text : 'No constitution added yet.'}</Note>
    )}
    form={props => (
      <EntryForm
        {...props}
        fields={{
          constitution_text: {
            label: 'Group constitution',
            kind: 'note',
            hint: "Enter your group's constitution, rules, and bylaws...",
          },
        }}
        call={chamaSettingsSave}
        button="Save constitution"
        done={() => ['Constitution saved']}
      />
    )}
  />
);
