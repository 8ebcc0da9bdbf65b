/*
 * Holds the butchery's setup screens: cuts with their prices, animal types, business settings and
 * the audit log. Cuts and animal types share a pattern, a list whose add button and rows open one
 * form for both new and existing records. A record passed to that form makes it an edit, and its
 * id goes along with what was typed. The settings are a single record and so have a form without a
 * list, while the audit log can only be read.
 */
import {
  choicesOf,
  EntryForm,
  type FormProps,
  join,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  type ScreenProps,
  useLoad,
} from '../../kit';
import {
  type Animal,
  butcheryAnimalSave,
  butcheryAnimals,
  butcheryAudit,
  butcheryCutSave,
  butcheryCuts,
  butcherySettings,
  butcherySettingsSave,
  type Cut,
} from './calls';

/** What is sold, and for how much a kilo. */
export function CutsAndPricesScreen({ me }: ScreenProps) {
  const cuts = useLoad(butcheryCuts);
  // Asks the save call itself who may use it, so the buttons follow the rule of the request. For
  // anyone else the list stays, without the add button and with rows that do not open.
  const mayChange = may(butcheryCutSave.for, me);
  // The list calls this with close alone to add and with a cut to edit, which is why the cut comes
  // last and may be missing.
  const form = (onClose: () => void, cut?: Cut) => <CutForm cut={cut} onClose={onClose} />;
  return (
    <RecordList
      title="Cuts & Prices"
      add={mayChange && { label: 'Add Cut', form }}
      load={cuts}
      rows={answer => answer.cuts}
      empty="No cuts yet. Add your first one."
      search={{ hint: 'Search a cut', texts: cut => [cut.name, cut.animal_type] }}
      row={({ id, name, animal_type, price_per_kg, active }) => ({
        key: id,
        title: name,
        lines: [join(animal_type, !active && 'Not sold now')],
        right: money(price_per_kg),
        under: 'a kilo',
        faint: !active,
      })}
      open={mayChange ? (cut, close) => form(close, cut) : undefined}
    />
  );
}

/**
 * The cut decides the title, the starting values and the id that is sent; a new cut goes out with
 * its id undefined. The remaining props, onClose among them, pass straight through to EntryForm.
 */
function CutForm({ cut, ...form }: FormProps & { cut?: Cut }) {
  // The form is drawn only once the animals are there, since the required animal type is picked
  // from them.
  const animals = useLoad(butcheryAnimals);
  return (
    <Loaded load={animals}>
      {({ animals }) => (
        <EntryForm
          {...form}
          title={cut ? 'Edit Cut' : 'New Cut'}
          record={cut}
          fields={{
            name: { label: 'Name', hint: 'e.g. Steak', need: 'What is it called?' },
            animal_type_id: {
              label: 'Animal Type',
              options: choicesOf(animals),
              need: 'Which animal is it from?',
            },
            price_per_kg: { label: 'Price per kg', kind: 'amount', need: 'Enter the price' },
            active: { label: 'Sold now', kind: 'toggle', start: true },
          }}
          call={butcheryCutSave}
          entry={typed => ({ id: cut?.id, ...typed })}
          button="Save"
        />
      )}
    </Loaded>
  );
}

/** The kinds of animal whose carcasses come in. */
export function AnimalTypesScreen({ me }: ScreenProps) {
  // Decides three things together: the add button, whether a row opens, and the word Edit at its
  // right. Changing one alone would promise an edit that does not open, or hide one that does.
  const mayChange = may(butcheryAnimalSave.for, me);
  const animals = useLoad(butcheryAnimals, undefined, { refused: 'Failed to load animal types' });
  // The Active switch belongs to an existing type only; for a new one its condition is false.
  const form = (onClose: () => void, animal?: Animal) => (
    <EntryForm
      title={animal ? 'Edit animal type' : 'New animal type'}
      record={animal}
      fields={{
        name: {
          label: 'Name',
          hint: 'e.g. Beef',
          need: true,
          maxLength: 50,
          autoFocus: true,
        },
        active: { label: 'Active', kind: 'toggle', start: true, when: animal !== undefined },
      }}
      call={butcheryAnimalSave}
      entry={typed => ({ id: animal?.id, ...typed })}
      button="Save"
      refused="Failed to save"
      onClose={onClose}
    />
  );
  return (
    <RecordList
      title="Animal Types"
      add={mayChange && { label: 'Add animal type', form }}
      load={animals}
      rows={answer => answer.animals}
      empty="No animal types yet. Add your first one."
      row={({ id, name }) => ({
        key: id,
        title: name,
        right: mayChange ? 'Edit' : undefined,
        rightTone: 'primary',
      })}
      open={mayChange ? (animal, close) => form(close, animal) : undefined}
    />
  );
}

/**
 * The whole settings record is sent back, not just the four fields. The loaded settings are spread
 * first and the typed values over them, so a setting without a field keeps its value; the other
 * way round, the old values would overwrite what was typed. An answer without settings starts from
 * an empty record, and a till number that is null or missing starts as empty text.
 */
export function SettingsScreen() {
  const loaded = useLoad(butcherySettings, undefined, { refused: 'Failed to load settings' });
  return (
    <Page title="Business Settings">
      <Loaded load={loaded}>
        {({ settings = {} }) => (
          <EntryForm
            record={{ ...settings, mpesa_till: settings.mpesa_till || '' }}
            fields={{
              business_name: { label: 'Business Name', hint: 'e.g. Kamau Butchery' },
              location: { label: 'Location', hint: 'e.g. Ngong Road, Nairobi' },
              mpesa_till: { label: 'M-Pesa Till Number', kind: 'digits', hint: 'e.g. 123456' },
              currency_symbol: { label: 'Currency Symbol', hint: 'KSh' },
            }}
            call={butcherySettingsSave}
            entry={typed => ({ ...settings, ...typed })}
            button="Save Settings"
            refused="Failed to save"
            done={() => ['Settings saved']}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** Who did what. */
export const AuditScreen = () => (
  <RecordList
    title="Audit Log"
    load={useLoad(butcheryAudit)}
    rows={answer => answer.entries}
    empty="No audit entries yet."
    row={({ timestamp, user, model, action }) => ({
      over: join(timestamp, user),
      title: `${model}: ${action}`,
    })}
  />
);
