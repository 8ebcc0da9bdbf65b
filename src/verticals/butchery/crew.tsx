/*
 * Shows who works at the butchery, what they sold and earned, and the commission rules, which can
 * be added and edited here. The lists load their answer and give RecordList a function that turns
 * a record into a row. The rules take more work: they arrive with the names of a cut and an animal
 * but are saved with ids, so RuleForm loads both lists and translates with idOf. In that form 0
 * means all and an empty string means not chosen, and the two must not be mixed up.
 */
import {
  choicesOf,
  EntryForm,
  type FormProps,
  join,
  Link,
  Loaded,
  money,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
  words,
} from '../../kit';
import {
  butcheryAnimals,
  butcheryCommissionRules,
  butcheryCommissionSave,
  butcheryCrew,
  butcheryCuts,
  butcheryMyEarnings,
  butcheryMySales,
  butcheryStaff,
  type Rule,
} from './calls';
import { kilos, saleRow } from './looks';

/** Who works here. People are added and changed on the list that all kinds share. */
export const StaffScreen = ({ link }: ScreenProps) => (
  <RecordList
    title="Staff & Roles"
    load={useLoad(butcheryStaff)}
    rows={answer => answer.staff}
    empty="No staff members found. Add staff from the Pelivox admin panel."
    row={({ id, name, phone, role }) => ({
      key: id,
      title: name,
      lines: [phone || 'No phone'],
      pill: role ? { text: words(role).toUpperCase() } : undefined,
    })}
    below={link('staff') && <Link label="Manage staff" onPress={link('staff')} />}
  />
);

/** What a seller earns on what they sell. */
export function CommissionScreen() {
  // A rule with rate 5 reads 5% when its type is percent and 5/kg when it is flat. One without a
  // cut or an animal is titled with All cuts or All animals in that place.
  const rules = useLoad(butcheryCommissionRules);
  // One builder serves both uses. Without a rule it makes a new one, and with a rule it edits that
  // one. The closing function comes first here, while open hands over the rule first, which is why
  // the call below swaps them.
  const form = (onClose: () => void, rule?: Rule) => <RuleForm rule={rule} onClose={onClose} />;
  return (
    <RecordList
      title="Commission Rules"
      add={{ label: 'Add Rule', form }}
      load={rules}
      rows={answer => answer.rules}
      empty="No commission rules configured."
      row={({ id, cut, animal_type, rate, type }) => ({
        key: id,
        title: join(cut || 'All cuts', animal_type || 'All animals'),
        right: `${rate}${type === 'percent' ? '%' : '/kg'}`,
      })}
      open={(rule, close) => form(close, rule)}
    />
  );
}

const TYPES = [
  { value: 'percent', label: 'Percentage' },
  { value: 'flat', label: 'Flat/kg' },
] as const;

/** No name stands for all. What is no longer on the list has to be chosen again, or the rule would become one for all. */
const idOf = (list: readonly { id: number; name: string }[] = [], name?: string) =>
  name ? (list.find(one => one.name === name)?.id ?? '') : 0;

/**
 * The form is drawn once both lists are in, because its starting record needs ids looked up in
 * them. On saving, a chosen cut decides the animal, whatever the animal field still holds. With
 * cut_id 0 no cut is found, so the picked animal is kept, and 0 stands in if the entry has none.
 */
function RuleForm({ rule, ...form }: FormProps & { rule?: Rule }) {
  // Cuts are narrowed to the rule's animal before the name is looked up. Say Steak is cut 7 for
  // beef and cut 9 for goat: a goat rule for Steak finds 9, where a search by name alone would
  // stop at 7. A rule without an animal compares each cut's animal with itself, so no cut is
  // dropped.
  const cuts = useLoad(butcheryCuts);
  // This is the load, not the list. Inside the inner Loaded the same name stands for the list from
  // the answer.
  const animals = useLoad(butcheryAnimals);
  return (
    <Loaded load={cuts}>
      {answer => (
        <Loaded load={animals}>
          {({ animals }) => (
            <EntryForm
              {...form}
              title="Commission Rule"
              record={
                rule && {
                  ...rule,
                  cut_id: idOf(
                    answer.cuts?.filter(
                      one => one.animal_type === (rule.animal_type || one.animal_type),
                    ),
                    rule.cut,
                  ),
                  animal_type_id: idOf(animals, rule.animal_type),
                }
              }
              fields={{
                rate: {
                  label: 'Rate',
                  kind: 'quantity',
                  need: 'Enter the rate',
                  zero: true,
                  about: false,
                },
                type: { label: 'Type', options: TYPES, start: 'percent' },
                cut_id: {
                  label: 'Cut',
                  options: [
                    { value: 0, label: 'All cuts' },
                    ...(answer.cuts ?? []).map(({ id, name, animal_type }) => ({
                      value: id,
                      label: join(name, animal_type),
                    })),
                  ],
                  start: 0,
                  need: 'Which cut is it for?',
                },
                animal_type_id: {
                  label: 'Animal Type',
                  options: [{ value: 0, label: 'All animals' }, ...choicesOf(animals)],
                  start: 0,
                  need: 'Which animal is it for?',
                  when: { cut_id: 0 },
                },
              }}
              call={butcheryCommissionSave}
              entry={({ animal_type_id = 0, ...typed }) => ({
                id: rule?.id,
                ...typed,
                // Two animals may have a cut of one name.
                animal_type_id:
                  answer.cuts?.find(({ id }) => id === typed.cut_id)?.animal_type_id ??
                  animal_type_id,
              })}
              button="Save"
            />
          )}
        </Loaded>
      )}
    </Loaded>
  );
}

/** What each seller sold and earned. */
export const CrewScreen = () => (
  <RecordList
    title="Crew Pay"
    load={useLoad(butcheryCrew)}
    rows={answer => answer.staff}
    empty="No staff earnings this period."
    row={({ id, name, sales_kg, sales_amount, commission }) => ({
      key: id,
      title: name,
      lines: [`Sales: ${sales_kg?.toFixed(1) ?? ''}kg · ${money(sales_amount)}`],
      right: money(commission),
      rightTone: 'good',
      under: 'Commission',
    })}
  />
);

/**
 * The rows come from the same saleRow as today's sales, but these lines carry no butcher, so
 * saleRow has to work without one.
 */
export const MySalesScreen = () => (
  <RecordList
    title="My Sales"
    load={useLoad(butcheryMySales)}
    rows={answer => answer.sales}
    head={({ total_kg, total_amount }) => (
      <StatGrid
        stats={[
          { label: 'Total Weight', value: kilos(total_kg) },
          { label: 'Total Amount', value: money(total_amount), tone: 'good' },
        ]}
      />
    )}
    row={saleRow}
  />
);

/**
 * The answer is a single set of figures with no rows, so it is drawn with Page and Loaded instead
 * of RecordList.
 */
export function MyEarningsScreen() {
  const earnings = useLoad(butcheryMyEarnings);
  return (
    <Page title="My Earnings">
      <Loaded load={earnings}>
        {({ sales_amount, sales_kg, commission }) => (
          <StatGrid
            stats={[
              { label: 'Sales', value: money(sales_amount), sub: kilos(sales_kg) },
              { label: 'Commission', value: money(commission), tone: 'good' },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}
