import {
  Button,
  Choices,
  cents,
  Field,
  formatAmount,
  formatTime,
  Link,
  Loaded,
  money,
  Note,
  notice,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../kit';
import { correctWash, getServices, getToday, type Service, type Settlement } from './calls';
import { serviceChoices } from './services';
import { washRow } from './today';

/** Finds the wash of today that was recorded wrongly. */
export function CorrectionScreen({ go }: ScreenProps) {
  const day = useLoad(getToday);
  return (
    <RecordList
      title="Correct an entry"
      line="Owner and managers only. The original stays in the log."
      load={day}
      rows={({ washes }) => washes}
      section={() => 'Select an entry to correct'}
      row={wash => ({
        ...washRow(wash),
        onPress: () => go('correct-wash', { washId: wash.id }),
      })}
      empty="No washes today to correct"
    />
  );
}

/** Says what a wash really was. */
export function CorrectWashScreen({ washId, goInstead }: ScreenProps & { washId: number }) {
  const day = useLoad(getToday);
  const services = useLoad(getServices);
  const { entry, bind } = useDraft(
    { service: 0, reason: '', back_by: undefined as Settlement['method'] | undefined },
    washId,
  );
  const save = useSave(correctWash, {
    refused: 'Could not save correction',
    done: ({ balance = 0 }) => {
      const text = 'The correction has been appended. The original stays in the log.';
      const left =
        balance > 0
          ? ` ${money(balance)} is still to pay.`
          : balance < 0
            ? ` Give the customer ${money(-balance)} back.`
            : '';
      notice('Corrected', text + left);
      goInstead('today');
    },
  });
  const { service, back_by } = entry;
  const reason = entry.reason.trim();
  const wash = day.data?.washes?.find(one => one.id === washId);
  const priceOf = (wanted: (one: Service) => boolean) => services.data?.find(wanted)?.price ?? 0;
  // After an earlier correction a part of it may be paid.
  const { amount = 0, payment_status, owed = payment_status === 'paid' ? 0 : amount } = wash ?? {};
  const change =
    priceOf(({ id }) => id === service) / priceOf(({ name }) => name === wash?.service);
  const givesBack = service > 0 && cents(amount * change) < cents(amount - owed);
  return (
    <Page
      title="Correct an entry"
      line="Owner and managers only. The original stays in the log."
      footer={
        <Button
          label="Append the correction"
          {...save.button(
            wash &&
              service &&
              reason &&
              (back_by || !givesBack) && {
                id: washId,
                service_id: service,
                reason,
                back_by: givesBack ? back_by : undefined,
              },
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
      {givesBack ? (
        <Choices
          label="It costs less. How does the difference go back?"
          options={waysToPay('cash', 'mpesa')}
          {...bind('back_by')}
        />
      ) : null}
      <Field label="Why" kind="note" hint="Customer only took a body wash" {...bind('reason')} />
      <Note>
        There is no offline delete, and no edit that erases. A correction is a new record that
        points at the old one — which is what makes the log worth trusting.
      </Note>
    </Page>
  );
}
