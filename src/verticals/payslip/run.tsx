/*
 * Takes a month's payroll from draft to finalised. Running it keeps the answer in local state and
 * shows a summary; the review screen gets just the run id and loads the run again, so it works
 * equally from the history list. Finalising is offered there while the run's state is still draft,
 * and asks for confirmation first. The history lists the runs with their state and leads back to
 * the same review.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  Field,
  FormCard,
  Lines,
  money,
  Note,
  notice,
  Page,
  Pill,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import {
  type DraftRun,
  payslipRun,
  payslipRunDetail,
  payslipRunFinalise,
  payslipRuns,
  type RunState,
} from './calls';
import { amounts, dateOf, grossAndNet, thisMonth } from './looks';

/**
 * Any state other than finalised is shown as a warning.
 */
const inkOf = (state: RunState) => (state === 'finalised' ? 'good' : 'warn');

/** Works out a month's pay for everybody, as a draft. */
export function RunPayrollScreen({ go }: ScreenProps) {
  const { entry, bind } = useDraft({ month: thisMonth() }, { stays: ['month'] });
  // Undefined until a run succeeds, which keeps the summary and the review button hidden. A later
  // run replaces the whole draft.
  const [draft, setDraft] = useState<Partial<DraftRun>>();
  const run = useSave(payslipRun, {
    refused: 'Failed to run payroll',
    // What was sent goes in first, so the month is there for the heading even if the answer leaves
    // it out; fields in the answer win. The heading therefore keeps the month that was run while
    // the field is being edited.
    done: (answer, sent) => setDraft({ ...sent, ...answer }),
  });
  const { month } = entry;
  // Checks the shape before anything is sent: 2026-07 goes through, while 2026-7 brings up the
  // notice.
  const submit = () =>
    /^\d{4}-\d{2}$/.test(month)
      ? run.send({ month }, month)
      : notice('Error', 'Month must be in YYYY-MM format');
  // The draft may lack any of its fields, and may itself be undefined. The empty list keeps the
  // count and the mapping below from failing.
  const { run_id, totals, payslips = [] } = draft ?? {};
  return (
    <Page title="Run payroll">
      <FormCard>
        <Field label="Month (YYYY-MM)" hint="2026-07" {...bind('month')} />
        <Button label="Run payroll" busyLabel="Running..." busy={run.sending()} onPress={submit} />
      </FormCard>
      {draft ? (
        <>
          <StatGrid
            label={`Payroll for ${draft.month} (Draft)`}
            stats={[
              { label: 'Total gross', value: money(totals?.gross) },
              { label: 'Total net', value: money(totals?.net) },
            ]}
          />
          <Rows
            label={`Payslips (${payslips.length})`}
            rows={payslips.map(payslip => ({
              key: payslip.id,
              title: payslip.employee_name,
              ...grossAndNet(payslip),
            }))}
          />
          <Button
            label="Review and finalise"
            onPress={() => go('payroll-review', { runId: run_id })}
          />
        </>
      ) : null}
    </Page>
  );
}

/** One month's payroll: checked here, and locked. */
export function PayrollReviewScreen({ runId, go }: ScreenProps & { runId: number }) {
  // NSSF and Housing Levy are each added up from an employee and an employer part, so 300 and 300
  // show as 600. The other totals are single fields of the run.
  const detail = useLoad(payslipRunDetail, { run_id: runId });
  const finalise = useSave(payslipRunFinalise, {
    refused: 'Failed to finalise',
    // With four filings the message ends "4 filing obligations created."; if the answer has no
    // list, that sentence is dropped.
    done: ({ filings_created: made }) =>
      said(
        'Finalised',
        `Payroll finalised.${made ? ` ${made.length} filing obligations created.` : ''}`,
      ),
  });
  // Without a run the head shows the not-found note and the footer has no button. A finalised run
  // keeps its totals and payslips but also has no button.
  const run = detail.data?.run;
  return (
    <RecordList
      title={run ? `Payroll review: ${run.month}` : 'Payroll review'}
      load={detail}
      rows={answer => answer.payslips}
      head={() =>
        run ? (
          <>
            <View style={styles.state}>
              <Pill text={run.state.toUpperCase()} ink={inkOf(run.state)} />
            </View>
            <Lines
              lines={amounts(
                ['Total gross', run.total_gross, 'strong'],
                ['Total PAYE', run.total_paye],
                ['Total NSSF (EE+ER)', run.total_nssf_employee + run.total_nssf_employer],
                ['Total SHIF', run.total_shif],
                ['Total Housing Levy', run.total_housing_employee + run.total_housing_employer],
                ['Total net', run.total_net, 'strong'],
                ['Total employer cost', run.total_employer_cost, 'strong'],
              )}
            />
          </>
        ) : (
          <Note>Payroll run not found</Note>
        )
      }
      empty={run && 'Payslips (0)'}
      section={() => `Payslips (${detail.data?.payslips?.length})`}
      row={payslip => ({
        key: payslip.id,
        title: payslip.employee_name,
        ...grossAndNet(payslip),
        onPress: () => go('payslip-detail', { payslipId: payslip.id }),
      })}
      footer={
        run?.state === 'draft' ? (
          <Button
            danger
            label="Finalise payroll"
            busyLabel="Finalising..."
            {...finalise.button({ run_id: runId }, runId, [
              'Finalise payroll',
              'This will lock the payroll and create filing obligations. Continue?',
              'Finalise',
            ])}
          />
        ) : null
      }
    />
  );
}

export const PayrollHistoryScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Payroll history"
    load={useLoad(payslipRuns)}
    rows={answer => answer.runs}
    empty="No payroll runs yet"
    row={({ id, month, run_date, total_gross, state }) => ({
      key: id,
      title: month,
      lines: [dateOf(run_date)],
      right: money(total_gross),
      pill: { text: state, ink: inkOf(state) },
      // The row's id is passed on as runId, the name PayrollReviewScreen expects.
      onPress: () => go('payroll-review', { runId: id }),
    })}
  />
);

/**
 * A row lets the pill keep its own width; in the default column it would be stretched across the
 * screen.
 */
const styles = StyleSheet.create({ state: { flexDirection: 'row' } });
