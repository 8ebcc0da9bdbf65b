/*
 * Shows the owner's view of the practice: dashboard, profit, staff use, expenses and settings.
 * Most screens load a single answer through useLoad and draw it as tiles, lines, bars or rows, and
 * pressing a client leads to that client's detail screen. Profile and rules are two forms over the
 * same settings calls, while expenses and staff open their forms from within a list. Some sums on
 * the dashboard and the expenses total appear only when may grants 'business'. Rounding, tones and
 * the fee fields come from the sibling modules, which keeps figures alike across the screens.
 */
import {
  Bars,
  Button,
  ButtonRow,
  EntryForm,
  FormCard,
  formatDay,
  humanize,
  join,
  Lines,
  Loaded,
  may,
  money,
  Page,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  signTone,
  today,
  useLoad,
  wordChoices,
} from '../../kit';
import {
  EXPENSES,
  retainerByClient,
  retainerDashboard,
  retainerExpense,
  retainerExpenses,
  retainerPnl,
  retainerProfit,
  retainerSettings,
  retainerSettingsSave,
  retainerStaff,
  retainerStaffSave,
  retainerUnprofitable,
  retainerUtilization,
} from './calls';
import { CYCLES, fee } from './clients';
import { goodIf, SKY, tenth } from './looks';

/**
 * A tile the user may not see is false in the array, so StatGrid has to accept such entries. The
 * unprofitable tile gets its press handler from link, whereas the clients and arrears tiles call
 * go directly. An alert can be pressed only if it names a client, and the whole alert block is
 * left out when there are none. The quick actions sit outside Loaded, so they do not depend on the
 * dashboard's answer, and they open the forms without a client.
 */
export const DashboardScreen = ({ go, link, me }: ScreenProps) => (
  <Page title="Dashboard">
    <Loaded load={useLoad(retainerDashboard)}>
      {({ alerts = [], unprofitable_count = 0, ...sums }) => (
        <>
          <StatGrid
            stats={[
              {
                label: 'Clients',
                value: sums.clients_count ?? 0,
                onPress: () => go('rt-clients'),
              },
              may('business', me) && {
                label: 'Collected',
                value: money(sums.collected_this_month),
                tone: 'good',
              },
              {
                label: 'Arrears',
                value: money(sums.arrears_total),
                tone: 'bad',
                onPress: () => go('rt-arrears'),
              },
              may('business', me) && {
                label: 'Active Retainers',
                value: money(sums.active_retainers),
                tone: SKY,
              },
              { label: 'Hours This Week', value: sums.hours_this_week ?? 0, tone: 'warn' },
              {
                label: 'Unprofitable',
                value: unprofitable_count,
                tone: goodIf(unprofitable_count === 0),
                onPress: link('rt-unprofitable'),
              },
            ]}
          />
          {alerts.length ? (
            <Rows
              label="Alerts"
              rows={alerts.map(({ message, client_id }) => ({
                title: message,
                tint: 'bad',
                onPress: client_id
                  ? () => go('rt-client-detail', { clientId: client_id })
                  : undefined,
              }))}
            />
          ) : null}
        </>
      )}
    </Loaded>
    <SectionLabel>Quick Actions</SectionLabel>
    <ButtonRow>
      <Button label="Log Time" onPress={() => go('rt-log-time')} />
      <Button secondary label="Record Payment" onPress={() => go('rt-record-payment')} />
      <Button secondary label="Add Client" onPress={() => go('rt-new-client')} />
    </ButtonRow>
  </Page>
);

/**
 * The pill's ink is looked up by the verdict's exact word, so a verdict other than the two listed
 * has no ink. A plus is put before profits and before zero, as in "+" followed by the formatted
 * 1200, while a loss relies on money for its sign. The tone is taken from the raw number, not from
 * the formatted text.
 */
export const ProfitabilityScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Client Profitability"
    load={useLoad(retainerProfit)}
    rows={answer => answer.clients}
    row={({ id, name, verdict, profit_loss: profit, ...one }) => ({
      key: id,
      title: name,
      pill: {
        text: verdict,
        ink: { Profitable: 'good', Unprofitable: 'bad' }[verdict],
      },
      lines: [
        `Retainer ${money(one.retainer)} · ${tenth(one.hours)} hrs`,
        `Eff. Rate ${money(one.effective_rate)} · Target ${money(one.target_rate)}`,
      ],
      right: `${profit >= 0 ? '+' : ''}${money(profit)}/mo`,
      rightTone: signTone(profit),
      // The id is the client's own, the same one that the client list passes on.
      onPress: () => go('rt-client-detail', { clientId: id }),
    })}
  />
);

/**
 * The page line counts the clients in the answer, with an empty list standing in if there is none.
 * Since "Losing" already says which way the money goes, the sign is dropped: a profit_loss of
 * -1500 is shown as a loss of 1500.
 */
export const UnprofitableScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Unprofitable Clients"
    line={({ clients = [] }) => `${plural(clients.length, 'client')} below target rate`}
    load={useLoad(retainerUnprofitable)}
    rows={answer => answer.clients}
    empty="All clients are profitable!"
    emptyTone="good"
    row={({ id, name, retainer, hours, effective_rate, target_rate, profit_loss }) => ({
      key: id,
      title: name,
      lines: [
        `Retainer ${money(retainer)} | ${tenth(hours)} hrs`,
        `Eff. rate ${money(effective_rate)}/hr vs target ${money(target_rate)}/hr`,
      ],
      right: `Losing ${money(Math.abs(profit_loss))}/mo`,
      rightTone: 'bad',
      tint: 'bad',
      onPress: () => go('rt-client-detail', { clientId: id }),
    })}
  />
);

/**
 * The three profit lines carry their raw number in of, because the value is already formatted text
 * and cannot give a sign. The map takes of out again, uses it for the tone and passes on the rest,
 * so Lines never receives it. A net profit of -2000 thus gets its tone from -2000 itself. Gross,
 * net and margin are shown as they arrive; nothing is added up here.
 */
export const PnlScreen = () => (
  <Page title="Profit & Loss">
    <Loaded load={useLoad(retainerPnl)}>
      {({ gross_profit = 0, net_profit = 0, margin_pct = 0, ...sums }) => (
        <>
          <Lines
            label="Revenue"
            lines={[
              { label: 'Retainer Revenue', value: money(sums.retainer_revenue) },
              { label: 'Overage Revenue', value: money(sums.overage_revenue) },
              { label: 'Total Revenue', value: money(sums.revenue), strong: true, tone: 'good' },
            ]}
          />
          <Lines
            label="Costs"
            lines={[
              { label: 'Staff Cost', value: money(sums.staff_cost), tone: 'bad' },
              { label: 'Expenses', value: money(sums.expenses), tone: 'bad' },
            ]}
          />
          <Lines
            label="Profit"
            lines={[
              { label: 'Gross Profit', value: money(gross_profit), of: gross_profit },
              { label: 'Net Profit', value: money(net_profit), of: net_profit },
              { label: 'Margin', value: `${margin_pct}%`, of: margin_pct },
            ].map(({ of, ...line }) => ({ ...line, strong: true, tone: signTone(of) }))}
          />
        </>
      )}
    </Loaded>
  </Page>
);

/**
 * The tests run from the top down, so each limit belongs to the better tone: 70 is good, 69 and 40
 * are warn, and 39 is bad. A missing percentage counts as 0, which draws an empty share with the
 * bad tone. The percentage comes with the answer, and the logged and available hours appear beside
 * it only as a note.
 */
export const UtilizationScreen = () => (
  <Page title="Staff Utilization">
    <Loaded load={useLoad(retainerUtilization)}>
      {({ staff = [] }) => (
        <Bars
          empty="No staff configured. Go to Staff & Roles."
          bars={staff.map(({ id, name, role, utilization_pct: used = 0, ...hours }) => ({
            key: id,
            label: name,
            value: `${used}%`,
            share: used,
            tone: used >= 70 ? 'good' : used >= 40 ? 'warn' : 'bad',
            note: `${role} | ${tenth(hours.hours_logged)}h / ${hours.hours_available}h`,
          }))}
        />
      )}
    </Loaded>
  </Page>
);

/**
 * The share is used twice, as the text and as the length of the bar, so the two cannot disagree.
 * It comes ready from the answer and is not derived from the totals in the notes.
 */
export const RevenueByClientScreen = ({ go }: ScreenProps) => (
  <Page title="Revenue by Client">
    <Loaded load={useLoad(retainerByClient)}>
      {({ clients = [] }) => (
        <Bars
          empty="No revenue data this month"
          bars={clients.map(({ id, name, total, share_pct: share }) => ({
            key: id,
            label: name,
            value: `${share}%`,
            share,
            note: money(total),
            onPress: () => go('rt-client-detail', { clientId: id }),
          }))}
        />
      )}
    </Loaded>
  </Page>
);

/**
 * The sums by category come as an object, and its entries become lines in the order of its keys;
 * without one, the empty default gives no lines. In a row, an expense that does not recur puts a
 * falsy value into join in place of the word.
 */
export const ExpensesScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Expenses"
    line={({ total }) => (may('business', me) ? `Total: ${money(total)}` : '')}
    load={useLoad(retainerExpenses)}
    rows={answer => answer.expenses}
    empty="No expenses this month"
    head={({ by_category = {} }) => (
      <Lines
        lines={Object.entries(by_category).map(([category, amount]) => ({
          label: humanize(category),
          value: money(amount),
        }))}
      />
    )}
    add={{
      label: '+ Record',
      // The list supplies onClose and the form passes it on, so the form can close itself. There
      // is no field for the day: entry adds the current one as date_str when the values are
      // prepared for the call. The confirmation shows the typed amount, not one from the answer.
      form: onClose => (
        <EntryForm
          title="Record Expense"
          fields={{
            category: {
              label: 'Category',
              options: wordChoices(EXPENSES),
              start: 'other',
            },
            amount: {
              label: 'Amount (KSh)',
              kind: 'whole',
              hint: '5000',
              need: 'Enter a valid amount',
            },
            description: {
              label: 'Description',
              kind: 'note',
              hint: 'What was this for?',
              need: 'Description is required',
            },
          }}
          call={retainerExpense}
          entry={typed => ({ ...typed, date_str: today() })}
          button="Record Expense"
          done={(_, { amount }) => ['Expense recorded', money(amount)]}
          onClose={onClose}
        />
      ),
    }}
    row={({ id, description, amount, date, category, recurring }) => ({
      key: id,
      title: description,
      lines: [join(formatDay(date), category, recurring && 'Recurring')],
      right: money(amount),
      rightTone: 'bad',
    })}
  />
);

/**
 * Loads and saves through the same settings calls as the retainer rules, but offers different keys
 * of that record. A key added here must be one the settings hold, or the form has no stored value
 * to start from. Missing settings give an empty record, so the form still opens.
 */
export const BusinessProfileScreen = () => (
  <Page title="Business Profile">
    <Loaded load={useLoad(retainerSettings)}>
      {({ settings = {} }) => (
        <FormCard>
          <EntryForm
            record={settings}
            fields={{
              business_name: { label: 'Business Name', kind: 'name', hint: 'Acacia Advocates' },
              paybill_number: { label: 'M-Pesa Paybill', kind: 'digits', hint: '123456' },
              invoice_prefix: { label: 'Invoice Prefix', kind: 'reference', hint: 'INV' },
            }}
            call={retainerSettingsSave}
            button="Save Profile"
            done={() => ['Saved', 'Business profile updated']}
          />
        </FormCard>
      )}
    </Loaded>
  </Page>
);

/**
 * The rollover hour has 0 as a real value, midnight, so unlike a fee field it does not treat a
 * stored 0 as unset. It starts at 0 and an emptied field also means 0. Grace days and the overage
 * rate have usual values instead, 7 and 3000, the same figures that the client forms use.
 */
export const RulesScreen = () => (
  <Page title="Retainer Rules">
    <Loaded load={useLoad(retainerSettings)}>
      {({ settings = {} }) => (
        <FormCard>
          <EntryForm
            record={settings}
            fields={{
              billing_cycle: { label: 'Default Billing Cycle', options: CYCLES },
              grace_days: { label: 'Grace Days', kind: 'whole', usual: 7 },
              default_overage_rate: {
                label: 'Default Overage Rate (KSh/hr)',
                kind: 'whole',
                usual: 3000,
              },
              day_rollover_hour: {
                label: 'Day Rollover Hour (0-23)',
                kind: 'whole',
                start: 0,
                ifEmpty: 0,
              },
            }}
            call={retainerSettingsSave}
            button="Save Rules"
            done={() => ['Saved', 'Retainer rules updated']}
          />
        </FormCard>
      )}
    </Loaded>
  </Page>
);

/**
 * The form below starts at 'associate', so that word has to stay in this list.
 */
const ROLES = wordChoices(['owner', 'manager', 'associate']);

/**
 * Opening a row edits that person, and two names have to be bridged on the way. The answer calls
 * the hours available_hours but the field is available_hours_month, so the record copies the value
 * under the field's name; without that the field would find no stored hours. The record's id is
 * replaced by user_id, which must come after the spread to win. For the call, entry goes back to
 * the person: id is the person's own, or undefined when it is 0 or missing, and user_id is sent
 * beside it.
 */
export const StaffRolesScreen = () => (
  <RecordList
    title="Staff & Roles"
    load={useLoad(retainerStaff)}
    rows={answer => answer.staff}
    empty="No staff configured yet"
    row={({ user_id, name, role, hourly_rate, monthly_cost, available_hours }) => ({
      key: user_id,
      title: name,
      right: humanize(role),
      lines: [
        `Rate: ${money(hourly_rate)}/hr | Cost: ${money(monthly_cost)}/mo`,
        `${available_hours}h available`,
      ],
    })}
    open={(person, onClose) => (
      <EntryForm
        title={`Edit: ${person.name}`}
        record={{
          ...person,
          id: person.user_id,
          available_hours_month: person.available_hours,
        }}
        fields={{
          role: { label: 'Role', options: ROLES, start: 'associate' },
          hourly_rate: fee('Hourly Rate (KSh)'),
          monthly_cost: fee('Monthly Cost (KSh)'),
          available_hours_month: { label: 'Available Hours/Month', kind: 'whole', usual: 160 },
        }}
        call={retainerStaffSave}
        entry={typed => ({ ...typed, id: person.id || undefined, user_id: person.user_id })}
        button="Save"
        onClose={onClose}
      />
    )}
  />
);
