import {
  Button,
  Field,
  isValid,
  Loaded,
  Page,
  readWhole,
  said,
  Toggle,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { dailyProfile } from './calls';

const ROLLOVER_HOUR = 21;
const MAX_SALE = 500000;

/** The business and the rules of its till. */
export function ProfileScreen() {
  const profile = useLoad(dailyProfile, { action: 'get' });
  const stored = profile.data;
  const { entry, bind } = useDraft({
    name: stored?.name ?? '',
    location: stored?.location ?? '',
    phone: stored?.phone ?? '',
    hour: String(stored?.day_rollover_hour ?? ROLLOVER_HOUR),
    max: String(stored?.max_sale_amount || MAX_SALE),
    require_category: stored?.require_category ?? false,
    allow_card: stored?.allow_card ?? false,
  });
  const save = useSave(dailyProfile, { done: () => said('Saved!') });

  const { hour, max, ...rest } = entry;
  const day_rollover_hour = readWhole(hour, ROLLOVER_HOUR);
  const max_sale_amount = readWhole(max, MAX_SALE) || MAX_SALE;
  const submit = () =>
    isValid(day_rollover_hour) &&
    isValid(max_sale_amount) &&
    save.send({ action: 'update', ...rest, day_rollover_hour, max_sale_amount });

  return (
    <Page
      title="Business Profile"
      footer={
        stored ? (
          <Button
            label="Save Changes"
            disabled={!isValid(day_rollover_hour) || !isValid(max_sale_amount)}
            busy={save.sending()}
            onPress={submit}
          />
        ) : null
      }
    >
      <Loaded load={profile}>
        {() => (
          <>
            <Field label="Business name" hint="e.g. Mama Njeri Shop" {...bind('name')} />
            <Field label="Location" hint="e.g. Gikomba Market, Nairobi" {...bind('location')} />
            <Field label="Phone" kind="phone" hint="+254..." {...bind('phone')} />
            <Field
              label="Day rollover hour (0-23)"
              kind="whole"
              hint={String(ROLLOVER_HOUR)}
              note="The hour when the business day resets. Default: 21 (9pm)"
              {...bind('hour')}
            />
            <Field
              label="Max sale amount (KSh)"
              kind="whole"
              hint={String(MAX_SALE)}
              {...bind('max')}
            />
            <Toggle label="Require category on sales" {...bind('require_category')} />
            <Toggle label="Allow card payments" {...bind('allow_card')} />
          </>
        )}
      </Loaded>
    </Page>
  );
}
