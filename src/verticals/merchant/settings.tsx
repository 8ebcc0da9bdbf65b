/*
 * Shows the shop's settings either as lines to read or as a form to change them. `editing` decides
 * between the two inside the loaded answer, so neither appears before there is a shop to show. One
 * call serves both: it is loaded with an empty entry, and the form sends its fields to it on
 * saving. An answer without `config` counts as an empty shop, so the texts fall back to "Not set".
 */
import {
  Button,
  EntryForm,
  FormCard,
  Lines,
  Link,
  Loaded,
  Page,
  plural,
  type ScreenProps,
  useLoad,
  useOpenHere,
} from '../../kit';
import { merchantConfig } from './calls';
import { placeOf } from './who';

/** What the shop is and where. */
export function SettingsScreen({ go }: ScreenProps) {
  // The entry is empty because this use only asks; a field put in here would go out with each
  // load.
  const config = useLoad(merchantConfig, {});
  // Holds 'form' while the form is open and undefined otherwise, which is why closing passes
  // undefined.
  const [editing, edit] = useOpenHere();
  return (
    <Page title="Settings">
      <Loaded load={config} failed="Could not load your settings">
        {({ config: shop = {} }) =>
          editing ? (
            <FormCard>
              <EntryForm
                record={shop}
                fields={{
                  trade_freetext: { label: 'What do you sell?', hint: 'e.g. general shop' },
                  county: { label: 'County', kind: 'name', hint: 'Nairobi' },
                  ward: { label: 'Ward', kind: 'name', hint: 'Kangemi' },
                  reminder_template: {
                    label: 'Reminder template',
                    kind: 'note',
                    hint: 'Hi {name}, you owe {amount}.',
                  },
                }}
                call={merchantConfig}
                button="Save"
                done={() => ['Settings saved.']}
                onClose={() => edit(undefined)}
              />
            </FormCard>
          ) : (
            <>
              <Lines
                lines={[
                  { label: 'What you sell', value: shop.trade_freetext || 'Not set' },
                  { label: 'Location', value: shop.county ? placeOf(shop) : 'Not set' },
                  { label: 'Agent verified', value: shop.agent_verified ? 'Yes' : 'No' },
                  { label: 'Credit meter', value: plural(shop.credit_meter_days, 'day') },
                ]}
              />
              <Button label="Edit settings" onPress={() => edit('form')} />
              <Link label="Set up step by step →" onPress={() => go('onboarding')} />
            </>
          )
        }
      </Loaded>
    </Page>
  );
}
