import { useState } from 'react';
import {
  Button,
  Field,
  FormButtons,
  FormCard,
  type FormProps,
  Lines,
  Link,
  Loaded,
  Page,
  plural,
  type ScreenProps,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { merchantConfig, type Settings } from './calls';

/** What the shop is and where. */
export function SettingsScreen({ go }: ScreenProps) {
  const config = useLoad(merchantConfig, {});
  const [editing, setEditing] = useState(false);
  return (
    <Page title="Settings">
      <Loaded load={config} failed="Could not load your settings">
        {({ config: shop }) =>
          !shop ? null : editing ? (
            <SettingsForm shop={shop} reload={config.reload} onClose={() => setEditing(false)} />
          ) : (
            <>
              <Lines
                lines={[
                  { label: 'What you sell', value: shop.trade_freetext || 'Not set' },
                  {
                    label: 'Location',
                    value: [shop.ward, shop.county].filter(Boolean).join(', ') || 'Not set',
                  },
                  { label: 'Agent verified', value: shop.agent_verified ? 'Yes' : 'No' },
                  { label: 'Credit meter', value: plural(shop.credit_meter_days, 'day') },
                ]}
              />
              <Button label="Edit settings" onPress={() => setEditing(true)} />
              <Link label="Set up step by step →" onPress={() => go('onboarding')} />
            </>
          )
        }
      </Loaded>
    </Page>
  );
}

interface SettingsFormProps extends FormProps {
  shop: Settings;
}

function SettingsForm({ shop, reload, onClose }: SettingsFormProps) {
  const { entry, bind } = useDraft({
    trade_freetext: shop.trade_freetext ?? '',
    county: shop.county ?? '',
    ward: shop.ward ?? '',
    reminder_template: shop.reminder_template ?? '',
  });
  const save = useSave(merchantConfig, {
    reload,
    done: () => {
      said('Settings saved.');
      onClose();
    },
  });
  return (
    <FormCard>
      <Field label="What do you sell?" hint="e.g. general shop" {...bind('trade_freetext')} />
      <Field label="County" kind="name" hint="Nairobi" {...bind('county')} />
      <Field label="Ward" kind="name" hint="Kangemi" {...bind('ward')} />
      <Field
        label="Reminder template"
        kind="note"
        hint="Hi {name}, you owe {amount}."
        {...bind('reminder_template')}
      />
      <FormButtons
        label="Save"
        busy={save.sending()}
        onPress={() => save.send(entry)}
        onCancel={onClose}
      />
    </FormCard>
  );
}
