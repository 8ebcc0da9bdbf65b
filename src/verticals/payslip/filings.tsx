/*
 * Lists what is due and what was filed, and gives each kind of return a screen to generate and
 * submit it. The four returns share one screen and differ only in the texts that `RETURNS` holds
 * for them. A row on the list of what is due passes on id, month and amount, so the return's
 * screen loads nothing itself. Generating comes first there: the button that submits appears only
 * after it succeeded.
 */
import { useState } from 'react';
import {
  Button,
  FormCard,
  money,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  said,
  useLoad,
  useSave,
} from '../../kit';
import {
  type FilingType,
  payslipFilingGenerate,
  payslipFilingHistory,
  payslipFilingSubmit,
  payslipFilings,
} from './calls';
import { dateOf, dueRow } from './looks';

/**
 * Colours for the states that need no alarm; a state that isn't listed falls back to 'bad' on the
 * list of what is due.
 */
const INKS: Record<string, string> = { generated: 'warn', submitted: 'good', confirmed: 'good' };

/** What is due to the authorities, and until when. */
export const FilingDashboardScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Filing obligations"
    load={useLoad(payslipFilings)}
    rows={answer => answer.filings}
    empty="No filing obligations yet. Finalise a payroll run first."
    row={filing => {
      // The type makes the screen key, so 'nssf' opens "nssf-filing". A type without an entry in
      // `RETURNS` gives a row that can't be pressed. The table stands further down, which works
      // because rows are drawn after the module has loaded.
      const { id, type, month, amount, state } = filing;
      return {
        key: id,
        ...dueRow(filing, filing.due_date),
        pill: { text: state.toUpperCase(), ink: INKS[state] ?? 'bad' },
        onPress: RETURNS[type] && (() => go(`${type}-filing`, { filingId: id, month, amount })),
      };
    }}
  />
);

/**
 * Filing day and reference may be missing, and then give no text. `dateOf` cuts "2027-01-05
 * 09:00:00" down to "2027-01-05".
 */
export const FilingHistoryScreen = () => (
  <RecordList
    title="Filing history"
    load={useLoad(payslipFilingHistory)}
    rows={answer => answer.filings}
    empty="No filings yet"
    row={({ id, type, month, amount, state, filed_date, reference }) => ({
      key: id,
      title: type.toUpperCase(),
      lines: [
        month,
        filed_date && `Filed: ${dateOf(filed_date)}`,
        reference && `Ref: ${reference}`,
      ],
      right: money(amount),
      pill: { text: state, ink: state === 'submitted' ? 'good' : 'warn' },
    })}
  />
);

/**
 * The words in which the returns differ: `name` goes into messages and titles elsewhere, `title`
 * and `line` head the screen, and `generated` is said after success.
 */
interface Return {
  name: string;
  title: string;
  line: string;
  button: string;
  generated: string;
}

/**
 * Typed by `FilingType`, so a new type doesn't compile until it has its texts here.
 */
const RETURNS: Record<FilingType, Return> = {
  paye: {
    name: 'PAYE',
    title: 'PAYE (P10) Filing',
    line: 'Generate the P10 CSV file for upload to KRA iTax, or mark as manually submitted.',
    button: 'Generate P10 CSV',
    generated: 'PAYE P10 file generated',
  },
  nssf: {
    name: 'NSSF',
    title: 'NSSF Filing',
    line: 'Generate the NSSF CSV file for upload to the NSSF portal, or mark as manually submitted.',
    button: 'Generate NSSF CSV',
    generated: 'NSSF CSV file generated',
  },
  shif: {
    name: 'SHIF',
    title: 'SHIF Filing',
    line: 'Generate the SHIF CSV file for upload to the SHIF portal, or mark as manually submitted.',
    button: 'Generate SHIF CSV',
    generated: 'SHIF CSV file generated',
  },
  housing: {
    name: 'Housing Levy',
    title: 'Housing Levy Filing',
    line: 'Generate the Housing Levy CSV file for upload, or mark as manually submitted.',
    button: 'Generate Housing Levy CSV',
    generated: 'Housing Levy CSV file generated',
  },
};

/** Which return it is; the list that it opens from tells. */
interface FilingProps {
  filingId: number;
  /**
   * Month and amount are only for show. Without a month the screen leaves out both figures and
   * still works by its id.
   */
  month?: string;
  amount?: number;
}

/** Draws up one return as a file for its portal, and notes that it was handed in. */
function FilingScreen({ type, filingId, month, amount }: FilingProps & { type: FilingType }) {
  const { title, line, button, generated, name } = RETURNS[type];
  // Kept by this screen alone and not read from the filing's state, so on opening a filing again
  // it starts as false and the file is generated once more before submitting.
  const [isGenerated, setGenerated] = useState(false);
  const generate = useSave(payslipFilingGenerate, {
    refused: 'Failed to generate',
    // Runs on success only, so a refused request leaves the submit button hidden.
    done: () => {
      setGenerated(true);
      said('Generated', generated);
    },
  });
  const submit = useSave(payslipFilingSubmit, {
    refused: 'Failed to submit',
    // The reference comes from the answer, not from what was sent, and the message leaves it out
    // when there is none.
    done: ({ reference }) =>
      said(
        'Submitted',
        `${name} filing marked as submitted.${reference ? ` Ref: ${reference}` : ''}`,
      ),
  });
  // Both requests name the filing by the same id, so what is submitted is what was generated.
  const filing = { filing_id: filingId };
  return (
    <Page title={title} line={line}>
      {month ? (
        <StatGrid
          stats={[
            { label: 'Month', value: month },
            { label: 'Amount', value: money(amount) },
          ]}
        />
      ) : null}
      <FormCard>
        <Button label={button} busyLabel="Generating..." {...generate.button(filing, filingId)} />
        {isGenerated ? (
          <Button
            secondary
            label="Mark as submitted"
            busyLabel="Submitting..."
            {...submit.button(type === 'paye' ? { ...filing, reference: '' } : filing, filingId)}
          />
        ) : null}
      </FormCard>
    </Page>
  );
}

/** The screen of one return, with its place in the table. */
export const filing = (type: FilingType) => ({
  title: RETURNS[type].name,
  parent: 'filing-dashboard',
  ids: ['filingId'] as const,
  optional: ['month', 'amount'] as const,
  // Fixes the type for this screen, so that the way in has to bring only the id and, if known,
  // month and amount.
  screen: (props: FilingProps) => <FilingScreen type={type} {...props} />,
});
