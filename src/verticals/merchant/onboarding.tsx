/*
 * Walks a new shop through what it sells, where it is and a summary, then saves the answers and
 * goes on to the Sell screen. The current step and the answers live in one draft, so moving back
 * and forth loses nothing. Until the shop's settings have loaded there are no buttons to move on
 * with.
 */
import {
  Button,
  ButtonRow,
  Field,
  Lines,
  Loaded,
  Note,
  Page,
  type ScreenProps,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { merchantConfig, merchantOnboarding } from './calls';
import { placeOf } from './who';

/**
 * The length of this list sets the number of steps and which one is last. A title added here also
 * needs its own branch below, or its step shows the summary.
 */
const TITLES = ['Welcome to Pelivox', 'Where are you?', 'Ready to go'];

/** Three steps from a new shop to its first sale. */
export function OnboardingScreen({ goInstead }: ScreenProps) {
  const config = useLoad(merchantConfig, {});
  // A shop that has only just begun has none.
  const stored = config.data?.config;
  // `step` is split off so that `finish` can send the rest of the draft as it is.
  const {
    entry: { step, ...entry },
    bind,
    form,
  } = useDraft({
    step: 0,
    trade_freetext: stored?.trade_freetext ?? '',
    county: stored?.county ?? '',
    ward: stored?.ward ?? '',
  });
  // The step has no field of its own, so the draft's change handler is called directly.
  const setStep = bind('step').onChange;
  const save = useSave(merchantOnboarding, { form, done: () => goInstead('sell') });
  // Counted from 0: with three titles the last step is 2, shown as "Step 3 of 3".
  const last = step === TITLES.length - 1;
  const finish = () => save.send({ action: 'complete', ...entry });
  return (
    <Page
      title={TITLES[step] ?? ''}
      line={`Step ${step + 1} of ${TITLES.length}`}
      footer={
        config.data ? (
          <ButtonRow>
            {step ? (
              <Button
                secondary
                label="Back"
                disabled={save.sending()}
                onPress={() => setStep(step - 1)}
              />
            ) : null}
            <Button
              label={last ? 'Start selling' : 'Continue'}
              disabled={!entry.trade_freetext.trim()}
              busy={save.sending()}
              onPress={last ? finish : () => setStep(step + 1)}
            />
          </ButtonRow>
        ) : null
      }
    >
      <Loaded load={config}>
        {() =>
          step === 0 ? (
            <>
              <Note>
                We will help you track your sales, expenses, and debts. Let us set up your business.
              </Note>
              <Field
                label="What do you sell?"
                hint="e.g. cereals and pulses"
                {...bind('trade_freetext')}
              />
            </>
          ) : step === 1 ? (
            <>
              <Field label="County" kind="name" hint="Nairobi" {...bind('county')} />
              <Field label="Ward / Market" kind="name" hint="Kangemi" {...bind('ward')} />
            </>
          ) : (
            <>
              <Lines
                lines={[
                  { label: 'You sell', value: entry.trade_freetext },
                  { label: 'Location', value: placeOf(entry) },
                ]}
              />
              <Note>Your first sale takes 3 seconds. Tap a product tile, and you are done.</Note>
            </>
          )
        }
      </Loaded>
    </Page>
  );
}
