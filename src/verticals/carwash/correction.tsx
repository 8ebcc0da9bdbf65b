/*
 * Puts a wrongly recorded wash right in two steps that both read today's washes. The first screen
 * lists them and passes on the id of the pressed one. The second finds that wash again by its id,
 * asks for the real service and a reason, and sends the three together as a correction. Once that
 * is saved it goes to Today, and its link leads back to the list for another choice.
 */
import {
  Button,
  Choices,
  Field,
  formatAmount,
  formatTime,
  Link,
  Loaded,
  Note,
  notice,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { carwashCorrect, carwashServices, carwashToday } from './calls';
import { serviceChoices } from './services';
import { washRow } from './today';

/** Finds the wash of today that was recorded wrongly. */
export function CorrectionScreen({ go }: ScreenProps) {
  const day = useLoad(carwashToday);
  return (
    <RecordList
      title="Correct an entry"
      line="Owner and managers only. The original stays in the log."
      load={day}
      rows={({ washes }) => washes}
      section={() => 'Select an entry to correct'}
      row={wash => ({
        ...washRow(wash),
        // Stands after the spread, so it wins over an onPress that washRow might bring.
        onPress: () => go('correct-wash', { washId: wash.id }),
      })}
      empty="No washes today to correct"
    />
  );
}

/** Says what a wash really was. */
export function CorrectWashScreen({ washId, goInstead }: ScreenProps & { washId: number }) {
  const day = useLoad(carwashToday);
  const services = useLoad(carwashServices);
  const { entry, bind, form } = useDraft({ service: 0, reason: '' }, washId);
  const save = useSave(carwashCorrect, {
    form,
    refused: 'Could not save correction',
    done: () => {
      notice('Corrected', 'The correction has been appended. The original stays in the log.');
      goInstead('today');
    },
  });
  const { service } = entry;
  // Trimmed before the check, so a reason of spaces alone counts as none.
  const reason = entry.reason.trim();
  // Undefined while the list loads as well as when the id is not in it, and in both cases the
  // footer button gets no entry. With wash 12 found, service 3 chosen and a reason given, it gets
  // id 12, service_id 3 and the trimmed reason; with service still 0 the chain stops at 0.
  const wash = day.data?.washes?.find(one => one.id === washId);
  return (
    <Page
      title="Correct an entry"
      line="Owner and managers only. The original stays in the log."
      footer={
        <Button
          label="Append the correction"
          {...save.button(
            wash && service && reason && { id: washId, service_id: service, reason },
            washId,
          )}
        />
      }
    >
      <Loaded load={day}>
        {() =>
          wash ? (
            <Rows
              label="Original"
              rows={[
                {
                  title: `${wash.plate} · ${wash.service} · ${formatAmount(wash.amount)}`,
                  lines: [`Recorded ${formatTime(wash.recorded_at)} by ${wash.attendant}`],
                },
              ]}
            />
          ) : (
            <Note>This wash is not among today's, so it can't be corrected here.</Note>
          )
        }
      </Loaded>
      <Link label="Choose a different entry" onPress={() => goInstead('correction')} />
      <Loaded load={services}>
        {list => (
          <Choices
            label="What was it actually?"
            {...bind('service')}
            options={serviceChoices(list)}
          />
        )}
      </Loaded>
      <Field label="Why" kind="note" hint="Customer only took a body wash" {...bind('reason')} />
      <Note>
        There is no offline delete, and no edit that erases. A correction is a new record that
        points at the old one — which is what makes the log worth trusting.
      </Note>
    </Page>
  );
}
