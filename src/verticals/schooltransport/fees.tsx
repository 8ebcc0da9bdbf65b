/*
 * Keeps the list of terms, bills the children for one of them, and shows who pays in instalments.
 * The first two screens load the same terms: one lists them and adds to them, the other needs a
 * term that is picked or current before its button has anything to send. The instalments screen
 * only reads.
 */
import {
  Button,
  Choices,
  choicesOf,
  EntryForm,
  join,
  Loaded,
  may,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  said,
  useChosen,
  useLoad,
  useSave,
} from '../../kit';
import {
  transportGenerate,
  transportInstalments,
  transportTermSave,
  transportTerms,
} from './calls';

/**
 * The right to add is read from the save call itself, so the button follows whatever that call
 * demands. Without the right, `add` is falsy and there is no form.
 */
export function TermsScreen({ me }: ScreenProps) {
  const terms = useLoad(transportTerms);
  return (
    <RecordList
      title="Terms & Cycles"
      add={
        may(transportTermSave.for, me) && {
          label: '+ Add Term',
          // A date that is missing from the typed values goes out as an empty string, so both date
          // fields are present in the entry.
          form: close => (
            <EntryForm
              fields={{
                name: { label: 'Term name', hint: 'e.g. Term 3, 2026' },
                start_date: { label: 'Start', kind: 'day' },
                end_date: { label: 'End', kind: 'day' },
              }}
              call={transportTermSave}
              entry={({ name, start_date = '', end_date = '' }) => ({ name, start_date, end_date })}
              button="Save Term"
              onClose={close}
            />
          ),
        }
      }
      load={terms}
      rows={answer => answer.terms}
      row={({ id, name, is_current, start_date, end_date, cycle }) => ({
        key: id,
        title: is_current ? `${name} (Current)` : name,
        lines: [join(`${start_date} to ${end_date}`, cycle)],
      })}
    />
  );
}

/** Bills a term. */
export function GenerateFeesScreen() {
  const loaded = useLoad(transportTerms);
  // Holds only what somebody picked. The current term is not stored here but looked up at each
  // render, so it follows the loaded list.
  const [chosen, choose] = useChosen<number>();
  const save = useSave(transportGenerate, {
    // The figures are tested against undefined, so a 0 is still reported and only a missing one is
    // dropped. With 40 generated, 3 skipped and no total, the message is "Generated 40 fees" over
    // "Skipped: 3".
    done: ({ generated_count, total_billed, skipped }) =>
      said(
        generated_count === undefined ? 'Fees generated' : `Generated ${generated_count} fees`,
        [
          total_billed !== undefined && `Total billed: ${money(total_billed)}`,
          skipped !== undefined && `Skipped: ${skipped}`,
        ]
          .filter(Boolean)
          .join('\n'),
      ),
  });
  return (
    <Page title="Generate Term Fees">
      <Loaded load={loaded}>
        {({ terms = [] }) => {
          // A pick goes before the current term. With terms 1, 2 (current) and 3, this is 2 until
          // somebody picks 3. If nothing is picked and no term is current, it is undefined, and
          // the button gets no entry.
          const term = terms.find(({ id, is_current }) => (chosen ? id === chosen : is_current));
          return (
            <>
              <Choices
                label="Select Term"
                options={choicesOf(
                  terms,
                  ({ start_date, end_date }) => `${start_date} to ${end_date}`,
                )}
                value={term?.id}
                onChange={choose}
              />
              <Button
                label="Generate Fees"
                busyLabel="Generating..."
                {...save.button(term && { term_id: term.id }, term?.id)}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** Who pays a fee in parts, and which parts are due. */
export function InstalmentsScreen() {
  const loaded = useLoad(transportInstalments);
  // Each plan is one block: a row with the child and the next due date, then a row for each
  // instalment. "Due" means only that `paid` is not set; the date is not compared with today, so a
  // coming instalment reads "Due" as well.
  return (
    <Page title="Instalments">
      <Loaded load={loaded}>
        {({ plans = [] }) =>
          plans.length ? (
            plans.map(({ child, next_due, instalments = [] }, i) => (
              <Rows
                // biome-ignore lint/suspicious/noArrayIndexKey: two children may have one name
                key={i}
                rows={[
                  { title: child, lines: [next_due && `Next due: ${next_due}`] },
                  ...instalments.map(({ amount, due_date, paid }) => ({
                    title: `${money(amount)} — ${due_date}`,
                    right: paid ? 'Paid' : 'Due',
                    rightTone: paid ? 'good' : 'bad',
                  })),
                ]}
              />
            ))
          ) : (
            <Note>No instalment plans</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
