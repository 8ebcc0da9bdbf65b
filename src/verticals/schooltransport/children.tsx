/*
 * Lists the children, enrols or edits one, and shows one child's record with its fees, payments
 * and attendance. The list opens the form or a child's detail, the detail can open the form again,
 * and a saved form leads on to the detail. These screens pass each other a child's id, not its
 * record, and each loads what it shows. Route and stop are chosen apart from the typed fields, in
 * a draft of their own, and join them only when the entry is sent.
 */
import {
  Button,
  ButtonRow,
  Choices,
  choicesOf,
  dial,
  EntryForm,
  join,
  Lines,
  Loaded,
  may,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  useDraft,
  useLoad,
  useSave,
  words,
} from '../../kit';
import {
  type ChildEntry,
  transportChild,
  transportChildren,
  transportChildSave,
  transportRoute,
  transportRoutes,
  transportWithdraw,
} from './calls';
import { feeRow, paymentRow } from './looks';

/** Families without a phone are enrolled with the country code alone. */
const hasNumber = (phone = '') => phone.replace(/\D/g, '').length >= 9;

/** Everyone who rides, and what is still owed for them. */
export function ChildrenScreen({ go }: ScreenProps) {
  const children = useLoad(transportChildren);
  // Undefined until the answer is there, so the title is plain "Children" at first, and "Children
  // (0)" once an empty list has come. It counts the whole answer, not what a search leaves over.
  const count = children.data?.children?.length;
  return (
    <RecordList
      title={count === undefined ? 'Children' : `Children (${count})`}
      action={<Button small label="+ Enrol Child" onPress={() => go('childForm')} />}
      load={children}
      rows={answer => answer.children}
      empty="No children found"
      search={{
        hint: 'Search children or parents...',
        // Route and grade are shown in the row but are not searched.
        texts: ({ name, parent_name }) => [name, parent_name],
        none: 'No children found',
      }}
      row={({ id, name, parent_name, route, grade, balance }) => ({
        key: id,
        title: name,
        lines: [join(parent_name, route || 'No route', grade)],
        right: balance > 0 ? money(balance) : undefined,
        rightTone: 'bad',
        onPress: () => go('childDetail', { childId: id }),
      })}
    />
  );
}

/**
 * With a childId it edits that child, without one it enrols a new one. The checks are for
 * truthiness, so an id of 0 counts as an enrolment.
 */
export function ChildFormScreen({ childId, goInstead, me }: ScreenProps & { childId?: number }) {
  // An enrolment has no stored child to ask for, so null goes in place of the arguments. The hook
  // itself cannot move behind the condition: React needs the same hooks in the same order on every
  // render.
  const stored = useLoad(transportChild, childId ? { id: childId } : null);
  // Used for both cases. An edit calls it only once the stored child has arrived, because
  // ChildFields takes its starting route and stop from the child. Whoever enrols sets the fee; on
  // an edit that takes the 'business' right.
  const form = (child?: ChildEntry) => (
    <ChildFields
      id={childId}
      child={child}
      setsFee={!childId || may('business', me)}
      onSaved={id => goInstead('childDetail', { childId: id })}
    />
  );
  return (
    <Page title={childId ? 'Edit Child' : 'Enrol Child'}>
      {childId ? (
        <Loaded load={stored}>
          {({ child }) => (child ? form(child) : <Note>Child not found</Note>)}
        </Loaded>
      ) : (
        form()
      )}
    </Page>
  );
}

interface ChildFieldsProps {
  /**
   * Undefined for a new child, which is then sent with child_id 0.
   */
  id?: number;
  /**
   * The stored record on an edit. Without it the draft starts with no route and no stop.
   */
  child?: ChildEntry;
  /**
   * Switches the fee field. When the typed values hold no fee_amount, the entry falls back to the
   * stored fee, or to 0 for a new child, so somebody who may not set the fee does not wipe it by
   * saving another field.
   */
  setsFee: boolean;
  onSaved: (id: number) => void;
}

/**
 * Joins two sources into one save: what is typed in EntryForm and the place held in the draft. In
 * the entry the place is spread last, so route_id and stop_id are those of the draft.
 */
function ChildFields({ id, child, setsFee, onSaved }: ChildFieldsProps) {
  // Only the route choice waits for this load; the typed fields are outside its Loaded and do not
  // depend on it.
  const routes = useLoad(transportRoutes);
  // 0 stands for none in both. The stop choice is rendered only while route_id is not 0.
  const { route_id = 0, stop_id = 0 } = child ?? {};
  // Route and stop sit in one draft because a stop belongs to its route. Going from route 3, stop
  // 12 to route 7 gives route_id 7 and stop_id 0, so stop 12 is not saved with the wrong route.
  // Choosing a stop keeps the route.
  const { entry: place, edit, form } = useDraft({ route_id, stop_id }, id);
  return (
    <EntryForm
      record={child}
      id={id}
      fields={{
        name: {
          label: 'Child Name *',
          kind: 'name',
          hint: 'Full name',
          need: 'Child name is required',
        },
        parent_name: {
          label: 'Parent Name *',
          kind: 'name',
          need: 'Parent name is required',
        },
        parent_phone: {
          label: 'Parent Phone *',
          kind: 'phone',
          start: '+254',
          need: 'Parent phone is required',
        },
        school: { label: 'School' },
        grade: { label: 'Grade' },
        fee_amount: {
          label: 'Fee Amount (KSh/term)',
          kind: 'whole',
          ifEmpty: 0,
          when: setsFee,
        },
      }}
      call={transportChildSave}
      form={form}
      entry={({ fee_amount = child?.fee_amount ?? 0, ...typed }) => ({
        child_id: id ?? 0,
        fee_amount,
        ...typed,
        ...place,
      })}
      button="Save"
      done={(answer, { name }) => {
        // An edit keeps the id it came with; a new child has none yet and takes the one in the
        // answer.
        onSaved(id ?? answer.id);
        return [`${name} saved`];
      }}
    >
      <Loaded load={routes}>
        {({ routes }) => (
          // Another tap on the route takes the child off its stop.
          <Choices
            label="Route"
            optional
            options={choicesOf(routes)}
            value={place.route_id}
            onChange={route_id => edit({ route_id, stop_id: 0 })}
          />
        )}
      </Loaded>
      {place.route_id ? (
        <StopChoice
          routeId={place.route_id}
          value={place.stop_id}
          onChange={stop_id => edit({ ...place, stop_id })}
        />
      ) : null}
    </EntryForm>
  );
}

interface StopChoiceProps {
  /**
   * Not 0 here, as the caller renders the choice only once a route is chosen.
   */
  routeId: number;
  /**
   * 0 while no stop is chosen.
   */
  value: number;
  onChange: (id: number) => void;
}

/**
 * A component of its own so that the route is loaded only once one is chosen; ChildFields could
 * not call the hook conditionally. A route without stops shows no choice, and stop_id then stays
 * as it was in the draft.
 */
function StopChoice({ routeId, value, onChange }: StopChoiceProps) {
  const route = useLoad(transportRoute, { id: routeId });
  return (
    <Loaded load={route}>
      {({ stops = [] }) =>
        stops.length ? (
          <Choices label="Stop" options={choicesOf(stops)} value={value} onChange={onChange} />
        ) : null
      }
    </Loaded>
  );
}

/** One child: where it rides, what was paid for it, and how often it came. */
export function ChildDetailScreen({ childId, go }: ScreenProps & { childId: number }) {
  const loaded = useLoad(transportChild, { id: childId });
  // Its button is rendered only while the status is 'active', and it carries a question that names
  // the child, the grade and the route.
  const withdraw = useSave(transportWithdraw);
  // The page header is drawn outside Loaded, so it needs values before the child has arrived. Both
  // are used in the body too: the name goes along to the payment screen, and the status decides
  // whether Withdraw is offered.
  const { name = 'Child', status = '' } = loaded.data?.child ?? {};
  return (
    <Page title={name} line={words(status).toUpperCase()}>
      <Loaded load={loaded}>
        {({ child, fees = [], payments = [], attendance = [] }) =>
          child ? (
            <>
              <Lines
                lines={[
                  { label: 'Parent', value: child.parent_name },
                  { label: 'Phone', value: child.parent_phone },
                  { label: 'School', value: child.school || '-' },
                  { label: 'Grade', value: child.grade || '-' },
                  { label: 'Route', value: child.route || 'None' },
                  { label: 'Stop', value: child.stop || 'None' },
                  { label: 'Fee', value: money(child.fee_amount) },
                  { label: 'Enrolled', value: child.enrollment_date || '-' },
                ]}
              />
              <ButtonRow>
                <Button secondary label="Edit" onPress={() => go('childForm', { childId })} />
                <Button
                  label="Record Payment"
                  onPress={() => go('recordPayment', { childId, childName: name })}
                />
                {status === 'active' ? (
                  <Button
                    secondary
                    danger
                    label="Withdraw"
                    {...withdraw.button({ child_id: childId }, childId, [
                      'Withdraw this child?',
                      join(name, child.grade, child.route),
                      'Withdraw',
                    ])}
                  />
                ) : null}
                {hasNumber(child.parent_phone) ? (
                  <Button
                    secondary
                    label={`Call ${child.parent_name}`}
                    onPress={() => dial(child.parent_phone)}
                  />
                ) : null}
              </ButtonRow>
              <Rows label="Fees" rows={fees.map(feeRow)} />
              <Rows label="Payments" rows={payments.map(paymentRow)} />
              <Rows
                label="Recent Attendance"
                rows={attendance.slice(0, 10).map(({ date, am_boarded, pm_alighted }) => ({
                  title: date,
                  lines: [
                    join(
                      `AM: ${am_boarded ? 'Boarded' : 'Absent'}`,
                      `PM: ${pm_alighted ? 'Alighted' : '-'}`,
                    ),
                  ],
                }))}
              />
            </>
          ) : (
            <Note>Child not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
