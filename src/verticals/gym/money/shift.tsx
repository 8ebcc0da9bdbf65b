/*
 * Covers the end of a shift in two steps: first the day's totals and payments, to compare with the
 * drawer, then the record of who counted it and handed it over. The first screen leads to the
 * second through go('shifts'), but no figures are carried across, so the counted cash is typed in
 * afresh. The second screen narrows its list by what the person signed in may see, and its form
 * and its empty text follow the same rights.
 */
import {
  daysBetween,
  EntryForm,
  formatMoment,
  humanize,
  join,
  Lines,
  Link,
  may,
  money,
  Note,
  plural,
  RecordList,
  type ScreenProps,
  today,
  useLoad,
} from '../../../kit';
import { gymShiftClose, gymShiftSave, gymShifts } from './calls';

/** What the drawer should hold at the end of the day, payment by payment. */
export function ShiftScreen({ go }: ScreenProps) {
  // Totals and payments come in one answer, so they describe the same moment. The totals are shown
  // as received and not added up from the lines. Cash is coloured only above 0, and a payment
  // below 0, which is money given back, is marked bad.
  const shift = useLoad(gymShiftClose);
  // The note below the list waits for the data, so that nobody is told to check a cash total which
  // is not on the page yet.
  return (
    <RecordList
      title="Close the shift"
      line={({ payment_count, staff_name }) =>
        join(`${plural(payment_count, 'payment')} today`, staff_name)
      }
      action={<Link label="Hand over the drawer" onPress={() => go('shifts')} />}
      load={shift}
      head={({ cash_total = 0, ...totals }) => (
        <Lines
          label="Drawer totals"
          lines={[
            {
              label: 'Cash in drawer',
              value: money(cash_total),
              tone: cash_total > 0 ? 'good' : undefined,
            },
            { label: 'M-Pesa', value: money(totals.mpesa_total) },
            { label: 'Card', value: money(totals.card_total) },
            { label: 'Bank', value: money(totals.bank_total) },
            {
              label: 'Total collected',
              value: money(totals.grand_total),
              strong: true,
              tone: 'good',
            },
          ]}
        />
      )}
      rows={answer => answer.lines}
      section={() => "Today's payments"}
      empty="No payments today"
      row={({ id, member_name, plan, payment_method, amount }) => ({
        key: id,
        title: member_name,
        lines: [join(plan, payment_method)],
        right: money(amount),
        rightTone: amount < 0 ? 'bad' : undefined,
      })}
      below={
        shift.data && (
          <Note>
            Check the cash total against the drawer before you hand it over. M-Pesa and card entries
            are not in the drawer.
          </Note>
        )
      }
    />
  );
}

/** The drawer, handed from one person to the next. */
export function ShiftsScreen({ me }: ScreenProps) {
  const shifts = useLoad(gymShifts);
  // The widest right: with it the rows are not filtered at all, neither by date nor by name.
  const seesWeek = may('business', me);
  // The middle right: every handover of today, whoever counted. Without either right, a person
  // sees today's handovers under their own name only. If two people close today, each of them sees
  // one row, someone with this right sees both, and yesterday's rows need the right above.
  const seesDay = may('day', me);
  // The name is compared exactly with the one on the account, which is why the form starts from
  // that name and, for those without the day right, offers no other. The row filter and the empty
  // text test the same two rights, so a change to one has to be made in the other, or the text
  // will describe a different list.
  return (
    <RecordList
      title="Drawer handovers"
      line="Count the cash, then hand it over"
      add={{
        label: '+ Hand over',
        // The form is given `close` and passes it on as onClose, so the list decides how the form
        // goes away.
        form: close => (
          <EntryForm
            title="Hand over the drawer"
            fields={{
              staff_name: {
                label: 'Who counted',
                kind: 'name',
                start: me?.name,
                // Under another name they would never see it again.
                options: !seesDay && me?.name ? [me.name] : undefined,
                need: 'Enter who counted',
              },
              shift: {
                label: 'Shift',
                options: [
                  { value: 'morning', label: 'Morning' },
                  { value: 'evening', label: 'Evening' },
                ],
                need: 'Choose the shift',
              },
              opening_float: {
                label: 'Float at the start (KSh)',
                kind: 'amount',
                need: 'Enter the float',
                zero: true,
              },
              counted_cash: {
                label: 'Cash counted (KSh)',
                kind: 'amount',
                need: 'Count the cash',
                zero: true,
              },
            }}
            call={gymShiftSave}
            button="Save shift"
            refused="Could not save shift"
            done={() => ['Shift saved']}
            onClose={close}
          />
        ),
      }}
      load={shifts}
      rows={({ shifts: all = [] }) =>
        all.filter(
          ({ closed_at, staff_name }) =>
            seesWeek ||
            (daysBetween(closed_at, today()) === 0 && (seesDay || staff_name === me?.name)),
        )
      }
      empty={[
        seesWeek
          ? 'No handovers yet'
          : `No handovers ${seesDay ? 'today' : 'under your name today'}`,
        'The first one is saved at the end of a shift',
      ]}
      row={one => ({
        key: one.id,
        title: one.staff_name,
        lines: [
          join(formatMoment(one.closed_at), humanize(one.shift)),
          `Float at the start ${money(one.opening_float)}`,
        ],
        right: money(one.counted_cash),
        under: 'Counted',
      })}
    />
  );
}
