/*
 * Draws two receipts: a fixed sample, and a preview that follows the footer as it is typed. For
 * the second, the template is loaded first, then handed to Settings, which fills the form from it
 * and shows the form only to those who may save.
 */
import {
  Button,
  FormCard,
  Loaded,
  may,
  Note,
  Page,
  Paper,
  type ScreenProps,
  SectionLabel,
  said,
  Tip,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { gymTemplate, gymTemplateSave, type Profile, type ReceiptTemplate } from './calls';

const DASHES = '—'.repeat(14);

/** What a member takes home. */
export const TemplateScreen = () => (
  <Page title="Receipt" line="Sample data: this is how a receipt looks.">
    <Paper
      lines={[
        'SIMBA FITNESS',
        'Thika Road · 0700 100 200',
        DASHES,
        'Ann Wairimu',
        'Monthly membership',
        'KSh 3,500 · M-Pesa',
        DASHES,
        'Runs to 2 September',
        DASHES,
        'Received by Brian · 6:14am',
      ]}
      bold={line => line.startsWith('Runs')}
    />
    <Tip title="The date it runs to" body="What a member gets when they pay." />
  </Page>
);

const RULE = '-'.repeat(31);

/** The words at the foot of each receipt, and how they will look. */
export function ManageTemplateScreen({ me }: ScreenProps) {
  // Settings is drawn inside Loaded, so its fields start from the loaded record; an answer without
  // a template gives an empty one.
  const template = useLoad(gymTemplate);
  return (
    <Page title="Receipt template">
      <Loaded load={template}>
        {({ template: record = {} }) => (
          <Settings record={record} mayChange={may(gymTemplateSave.for, me)} />
        )}
      </Loaded>
      <Note>
        The date it runs to is the line that matters. A membership that ends on a day nobody agreed
        is the commonest argument at a gym counter.
      </Note>
    </Page>
  );
}

interface SettingsProps {
  /**
   * False hides the form but leaves the preview.
   */
  mayChange: boolean;
  record: ReceiptTemplate & Profile;
}

function Settings({ record, mayChange }: SettingsProps) {
  const { fields, typed, form } = useFields(
    {
      show_logo: { label: 'Show logo on receipt', kind: 'toggle', start: true },
      footer_text: { label: 'Footer text', hint: 'e.g. Thank you for training with us' },
    },
    record,
  );
  // The same form object links the fields and the save, and the button sends what is typed at that
  // moment.
  const save = useSave(gymTemplateSave, {
    form,
    untilRead: true,
    refused: 'Failed to save',
    done: () => {
      said('Saved');
    },
  });
  // These come from the profile and cannot be edited here. An empty value counts as missing: with
  // no times set, the second line reads 05:30 - 21:00. A blank footer adds no lines at all.
  const { business_name, opening_time, closing_time } = record;
  return (
    <>
      <SectionLabel>Receipt preview</SectionLabel>
      <Paper
        lines={[
          business_name?.toUpperCase() || 'YOUR GYM NAME',
          `${opening_time || '05:30'} - ${closing_time || '21:00'}`,
          RULE,
          'Received from  Ann Wairimu',
          'Plan  Monthly',
          RULE,
          'KSh 3,500',
          'M-Pesa · 3 August',
          RULE,
          'Runs to 2 September',
          ...(typed.footer_text ? ['', typed.footer_text] : []),
        ]}
        bold={(line, i) => i === 0 || /^(KSh|Runs)/.test(line)}
      />
      {mayChange ? (
        <FormCard>
          <SectionLabel>Template settings</SectionLabel>
          {fields}
          <Button label="Save template" {...save.button(typed)} />
        </FormCard>
      ) : null}
    </>
  );
}
