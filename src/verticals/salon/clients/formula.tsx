/*
 * Saves colour formulas and lists those saved before, on one screen. The form sends its own fields
 * and takes no part in the search, which filters the loaded cards by client name.
 */
import {
  EntryForm,
  FormCard,
  join,
  matches,
  RecordList,
  SectionLabel,
  useLoad,
  useSearch,
  wordChoices,
} from '../../../kit';
import { salonFormulaSave, salonFormulas } from './calls';

/**
 * The form starts on 'none', so that word has to stay in this list.
 */
const STRENGTHS = wordChoices(['none', 'mild', 'regular', 'strong', 'super']);

/**
 * Shared by both required fields, so the message is the same whichever is missing.
 */
const MISSING = 'Client name and formula text are required';

/** What was mixed for whom, so that the next time comes out the same. */
export function FormulaScreen() {
  const [wanted, search] = useSearch('Search by client name...');
  const cards = useLoad(salonFormulas);
  // Filtered here and not by the list, whose own search is off, because the heading counts the
  // matches too: 3 of 12 cards give "History (3)". Until the cards arrive there are none.
  const found = cards.data?.filter(card => matches(wanted, card.client)) ?? [];
  return (
    <RecordList
      title="Formula cards"
      line="Colour formulas and client history"
      search={false}
      above={
        <>
          <FormCard>
            <FormulaForm />
          </FormCard>
          {search}
        </>
      }
      load={cards}
      rows={() => found}
      head={() => <SectionLabel>{`History (${found.length})`}</SectionLabel>}
      empty="No formulas found"
      row={card => ({
        key: card.id,
        title: card.client,
        lines: [
          card.formula_text,
          join(`Relaxer: ${card.relaxer_strength}`, card.products_used),
          card.notes && `Notes: ${card.notes}`,
          `Stylist: ${card.stylist}`,
        ],
        under: card.date,
      })}
    />
  );
}

/**
 * The name goes out as `customer_name` but comes back on a card as `client`.
 */
const FormulaForm = () => (
  <EntryForm
    title="New formula"
    fields={{
      customer_name: { label: 'Client name *', kind: 'name', need: MISSING },
      formula_text: { label: 'Formula text *', kind: 'note', need: MISSING },
      relaxer_strength: { label: 'Relaxer strength', options: STRENGTHS, start: 'none' },
      products_used: { label: 'Products used' },
      notes: { label: 'Notes', kind: 'note' },
    }}
    call={salonFormulaSave}
    lacks="Required"
    button="Save Formula"
    done={() => ['Saved', 'Formula card saved successfully']}
  />
);
