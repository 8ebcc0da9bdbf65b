/*
 * Sends the cash that was counted and then shows the outcome in place of the form. `submit` reads
 * the draft and sends it only if it is a valid whole number; the answer lands in `result`, which
 * switches `CountScreen` over to `Result`.
 */
import { useState } from 'react';
import {
  Button,
  Field,
  isValid,
  join,
  Lines,
  money,
  notice,
  Page,
  readWhole,
  type ScreenProps,
  StatGrid,
  useDraft,
  useSave,
} from '../../kit';
import { type CountResult, dailyCount } from './calls';
import { varianceText, varianceTone } from './looks';

/** Counts the cash in the till, and shows at once whether it is all there. */
export function CountScreen({ go }: ScreenProps) {
  const [result, setResult] = useState<CountResult>();
  const { entry: count, bind, form } = useDraft({ counted: '', note: '' });
  const save = useSave(dailyCount, {
    form,
    refused: 'Failed',
    done: setResult,
    // Tells the same outcome in a notice, without touching `result`, so it does not need this
    // screen.
    missed: ({ counted_cash, variance }) =>
      notice('Till Count Result', join(`Counted ${money(counted_cash)}`, varianceText(variance))),
  });
  const submit = () => {
    const counted = readWhole(count.counted);
    // Ask `isValid`, not whether the number is truthy: 0 is a proper count of an empty till. An
    // empty note becomes undefined.
    if (isValid(counted)) save.send({ counted_cash: counted, note: count.note || undefined });
    else notice('Enter a valid amount');
  };

  // Has to stay below the hooks, since React needs the same hooks to run on each render.
  if (result) return <Result {...result} onDone={() => go('money')} />;
  return (
    <Page
      title="Count the Till"
      line="Count the physical cash in the till and enter the total below."
      footer={<Button label="Submit Count" busy={save.sending()} onPress={submit} />}
    >
      <Field autoFocus big label="Counted cash (KSh)" kind="whole" hint="0" {...bind('counted')} />
      <Field
        label="Note (optional)"
        hint="e.g. end of day count"
        maxLength={200}
        {...bind('note')}
      />
    </Page>
  );
}

function Result(props: CountResult & { onDone: () => void }) {
  const { counted_cash, expected_cash, variance, onDone } = props;
  // A variance of 0 is a case of its own, with neither Short nor Over. At -100 the tile says
  // Short, and the last line shows KSh -100.
  const tone = varianceTone(variance);
  return (
    <Page title="Till Count Result" footer={<Button label="Done" onPress={onDone} />}>
      <StatGrid
        stats={[
          {
            label: variance ? (variance < 0 ? 'Short' : 'Over') : 'Exact match!',
            value: variance ? varianceText(variance) : money(0),
            tone,
          },
        ]}
      />
      <Lines
        lines={[
          { label: 'Counted', value: money(counted_cash) },
          { label: 'Expected', value: money(expected_cash) },
          { label: 'Variance', value: money(variance), tone: variance ? tone : undefined },
        ]}
      />
    </Page>
  );
}
