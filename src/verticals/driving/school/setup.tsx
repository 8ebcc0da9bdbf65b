/*
 * Shows three views of the school that save nothing: its profile, its classes and packages, and
 * its progress through set-up. The first two take different parts of the same drivingSchool
 * answer, and the third has a call of its own. Missing parts get a fallback text, an empty list or
 * a zero count.
 */
import { Lines, Loaded, money, Page, RecordList, Rows, Tip, useLoad } from '../../../kit';
import { drivingSchool, drivingSetup } from './calls';

/** The school as its papers name it. */
export function BusinessProfileScreen() {
  // The fallbacks use ||, so an empty name reads 'Not set' just as a missing one does. With ?? its
  // line would stay blank.
  const school = useLoad(drivingSchool);
  return (
    <Page title="Business Profile">
      <Loaded load={school}>
        {({ business }) => (
          <Lines
            lines={[
              { label: 'Name', value: business?.name || 'Not set' },
              { label: 'Phone', value: business?.phone || 'Not set' },
              { label: 'City', value: business?.city || 'Not set' },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The pill of an active class. An inactive class stays in the list too, with a pill that has a
 * text but no ink.
 */
const ACTIVE = { text: 'Active', ink: 'good' };

/** What the school teaches, and the packages that it sells. */
export function ClassesPackagesScreen() {
  // Both lists default to empty, so a school that has neither sees the two empty texts.
  const school = useLoad(drivingSchool);
  return (
    <Page title="Classes & Packages">
      <Loaded load={school}>
        {({ classes = [], packages = [] }) => (
          <>
            <Rows
              label="License Classes"
              empty="No classes configured."
              rows={classes.map(({ id, code, name, active }) => ({
                key: id,
                title: `${code} - ${name}`,
                pill: active ? ACTIVE : { text: 'Inactive' },
              }))}
            />
            <Rows
              label="Packages"
              empty="No packages created."
              rows={packages.map(({ id, name, class_name, lesson_count, price }) => ({
                key: id,
                title: name,
                lines: [`${class_name} . ${lesson_count} lessons`],
                right: money(price),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What is still to do before the school is fully set up. */
export function SetupProgressScreen() {
  // The tip at the end depends on the complete flag of the answer, not on done being equal to
  // total. It reads setup.data directly and needs the ?. because there is no data until the load
  // has ended.
  const setup = useLoad(drivingSetup);
  return (
    <RecordList
      title="Setup Progress"
      line={({ done = 0, total = 0 }) => `${done} of ${total} steps complete`}
      load={setup}
      rows={({ steps }) => steps}
      row={({ key, label, done }) => ({
        key,
        title: `${done ? '✅' : '⬜'} ${label}`,
        struck: done,
      })}
      below={
        setup.data?.complete ? <Tip title="All set! Your driving school is ready." /> : undefined
      }
    />
  );
}
