/*
 * Takes a crew through its day: the list of sites leads to a visit, where the crew checks in,
 * later checks out, and can report an issue at any stage. How far a visit has come is read from
 * its check-in and check-out times, not kept in local state, so the buttons follow what the loaded
 * visit says. Checking out and reporting both end by going back to the list of sites.
 */
import {
  Button,
  EntryForm,
  FormCard,
  join,
  Lines,
  Loaded,
  Note,
  Page,
  plural,
  RecordList,
  type ScreenProps,
  Tip,
  tw,
  useLoad,
} from '../../../kit';
import { visitChip } from '../looks';
import {
  cleaningCheckIn,
  cleaningCheckOut,
  cleaningIssue,
  cleaningMySites,
  cleaningVisit,
  SEVERITIES,
} from './calls';

/** Where a crew goes today. */
export const MySitesScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="My Sites Today"
    line={({ sites = [] }) => `${plural(sites.length, 'visit')} assigned`}
    load={useLoad(cleaningMySites)}
    rows={answer => answer.sites}
    empty="No visits assigned for today"
    row={one => {
      // The row and its "Check In" button do the same: they open the visit, and the check-in
      // itself is saved there. A visit whose status is 'done' loses the button but can still be
      // opened.
      const open = () => go('visit', { visitId: one.id });
      return {
        key: one.id,
        title: one.client_name,
        lines: [
          one.address || 'No address',
          `${one.service_name ?? '-'} | ${one.scheduled_time ?? '-'}`,
        ],
        pill: visitChip(one.status ?? 'scheduled'),
        onPress: open,
        actions: [one.status !== 'done' && { label: 'Check In', secondary: false, onPress: open }],
      };
    }}
  />
);

/** One visit: the crew checks in when it comes, and out when it leaves. */
export function VisitScreen({ visitId, go, goInstead }: ScreenProps & { visitId: number }) {
  const load = useLoad(cleaningVisit, { visit_id: visitId });
  return (
    <Page title="Visit Details">
      <Loaded load={load}>
        {({ visit = {} }) => {
          // The two times give three stages: no check-in time offers "Check In", a check-in time
          // alone offers "Check Out", and both together show the visit as completed, with no form.
          const { checkin_time, checkout_time, duration, notes } = visit;
          const lines = [
            { label: 'Client', value: visit.client_name ?? '-' },
            { label: 'Service', value: visit.service_name ?? '-' },
            { label: 'Scheduled', value: visit.scheduled_date ?? '-' },
            checkin_time && { label: 'Checked In', value: checkin_time, tone: 'good' },
            checkout_time && { label: 'Checked Out', value: checkout_time, tone: 'good' },
            duration && { label: 'Duration', value: `${duration} min` },
          ];
          // One form serves both steps, so the call and its wording are chosen together; a button
          // that said one thing and called the other would record the wrong step. `as const` keeps
          // the two sets as exact literal types.
          const words = checkin_time
            ? ({
                call: cleaningCheckOut,
                button: 'Check Out',
                busyLabel: 'Checking Out...',
                refused: 'Check-out failed',
              } as const)
            : ({
                call: cleaningCheckIn,
                button: 'Check In',
                busyLabel: 'Checking In...',
                refused: 'Check-in failed',
              } as const);
          // The visit's id is put in by `entry`, since the typed fields hold just the notes. The
          // question is asked for a check-out alone; for a check-in it gives undefined.
          return (
            <>
              <Lines lines={lines} />
              {checkin_time && checkout_time ? (
                <>
                  {notes ? <Note>{notes}</Note> : null}
                  <Tip title="Visit Completed" />
                </>
              ) : (
                <FormCard>
                  <EntryForm
                    {...words}
                    record={visit}
                    id={visitId}
                    fields={{
                      notes: {
                        label: 'Notes',
                        kind: 'note',
                        hint: 'Add notes about this visit...',
                      },
                    }}
                    entry={typed => ({ visit_id: visitId, ...typed })}
                    // "Check Out" stands where "Check In" was: one press too many would end the visit.
                    question={() =>
                      checkin_time
                        ? [
                            'Check out?',
                            join(visit.client_name, `in since ${checkin_time}`),
                            'Check Out',
                          ]
                        : undefined
                    }
                    done={() => {
                      // The stage is the one from before the save, as `checkin_time` was read when
                      // this form was drawn. After a check-in the page stays open, because
                      // checking out comes next on the same page.
                      if (!checkin_time) return ['Checked In', 'You have checked in successfully.'];
                      // A finished visit has no further step here, so the crew is taken to its
                      // list of sites.
                      goInstead('my-sites');
                      return ['Checked Out', 'Visit completed.'];
                    }}
                  />
                </FormCard>
              )}
              <Button
                secondary
                label="Report Issue"
                onPress={() => go('report-issue', { visitId })}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/**
 * Keyed by the values in SEVERITIES, which the report form looks up one by one. A severity added
 * there needs a colour here as well, or the lookup finds none.
 */
const FILLS = {
  low: '#166534',
  medium: tw.yellow800,
  high: tw.orange800,
  critical: tw.red800,
};

/** Tells the office what is wrong at a site. */
export const ReportIssueScreen = ({ visitId, goInstead }: ScreenProps & { visitId?: number }) => (
  <Page title="Report Issue">
    {visitId ? <Lines lines={[{ label: 'Visit ID', value: `#${visitId}` }]} /> : null}
    <FormCard>
      <EntryForm
        fields={{
          severity: {
            label: 'Severity',
            options: SEVERITIES.map(value => ({
              value,
              label: value.toUpperCase(),
              fill: FILLS[value],
            })),
            start: 'medium',
          },
          description: {
            label: 'Description *',
            kind: 'note',
            hint: 'Describe the issue in detail...',
            need: 'Please describe the issue.',
          },
        }}
        call={cleaningIssue}
        entry={typed => ({ visit_id: visitId, ...typed })}
        button="Submit Report"
        lacks="Required"
        refused="Failed to report issue"
        done={() => {
          // Leads to the list of sites even when the report was opened from a visit. Without a
          // visitId the report is still sent, with `visit_id` undefined.
          goInstead('my-sites');
          return ['Reported', 'Issue has been reported.'];
        }}
      />
    </FormCard>
  </Page>
);
