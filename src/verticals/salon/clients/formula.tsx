import {
  Choices,
  Field,
  FormButtons,
  type FormProps,
  humanize,
  join,
  matches,
  notice,
  RecordList,
  SectionLabel,
  said,
  useDraft,
  useLoad,
  useSave,
  useSearch,
} from '../../../kit';
import { salonFormulaSave, salonFormulas } from './calls';

const STRENGTHS = ['none', 'mild', 'regular', 'strong', 'super'].map(value => ({
  value,
  label: humanize(value),
}));

/** What was mixed for whom, so that the next time comes out the same. */
export function SalonFormulaScreen() {
  const [wanted, search] = useSearch('Search by client name...');
  const cards = useLoad(salonFormulas);
  const found = cards.data?.filter(card => matches(wanted, card.client)) ?? [];
  return (
    <RecordList
      title="Formula cards"
      line="Colour formulas and client history"
      add={{
        label: '+ New formula',
        form: close => <FormulaForm reload={cards.reload} onClose={close} />,
      }}
      above={search}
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

function FormulaForm({ reload, onClose }: FormProps) {
  const { entry, bind } = useDraft({
    customer_name: '',
    formula_text: '',
    relaxer_strength: 'none',
    products_used: '',
    notes: '',
  });
  const save = useSave(salonFormulaSave, {
    reload,
    done: () => {
      said('Saved', 'Formula card saved successfully');
      onClose();
    },
  });
  const submit = () => {
    if (!entry.customer_name.trim() || !entry.formula_text.trim())
      notice('Required', 'Client name and formula text are required');
    else save.send(entry);
  };
  return (
    <>
      <SectionLabel>New formula</SectionLabel>
      <Field label="Client name *" kind="name" {...bind('customer_name')} />
      <Field label="Formula text *" kind="note" {...bind('formula_text')} />
      <Choices label="Relaxer strength" options={STRENGTHS} {...bind('relaxer_strength')} />
      <Field label="Products used" {...bind('products_used')} />
      <Field label="Notes" kind="note" {...bind('notes')} />
      <FormButtons label="Save Formula" busy={save.sending()} onPress={submit} onCancel={onClose} />
    </>
  );
}
