/*
 * Plans the crews' work: a week of visits on a board, the visits that still lack a crew, and the
 * list of crews. Each screen loads its own answer and hands it to a kit component that draws the
 * rows. A row on the board leads on to the visit page, while an unassigned row opens CrewChoice,
 * which loads the crews and saves the pairing of visit and crew. The screens share calls but no
 * state, so the crews are loaded once for the choice and again for the crew list.
 */
import {
  Board,
  Button,
  ButtonRow,
  EntryForm,
  type FormProps,
  humanize,
  Loaded,
  may,
  Note,
  Page,
  plural,
  RecordList,
  type ScreenProps,
  SectionLabel,
  Steps,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { visitChip } from '../looks';
import {
  CREW_ROLES,
  cleaningAssign,
  cleaningCrewSave,
  cleaningCrews,
  cleaningSchedule,
  cleaningUnassigned,
  DAYS,
} from './calls';

/** A week's visits, day by day. The server knows which days the week has. */
export function WeekScheduleScreen({ go }: ScreenProps) {
  // Weeks are counted from the current one: 0 is this week, and a step of -1 from there asks for
  // week_offset -1. The offset is the sole state here; the label and the visits follow from the
  // answer to it.
  const { entry, edit } = useDraft({ week_offset: 0 }, { about: 'week_offset' });
  const { week_offset } = entry;
  const week = useLoad(cleaningSchedule, { week_offset });
  // Until a label has come, "This Week" is shown just for offset 0; for another week the heading
  // stays blank rather than name the wrong one. A day's visits are looked up by the day's name
  // first and then by its position in DAYS, so the first day is also found under 0, and a day
  // under neither key gets an empty column.
  return (
    <Page title="Week Schedule">
      <Steps
        span="week"
        now={week.data?.week_label || (week_offset ? '' : 'This Week')}
        onStep={by => edit({ week_offset: week_offset + by })}
      />
      <Loaded load={week}>
        {({ schedule = {} }) => (
          <Board
            empty="No visits"
            columns={DAYS.map((day, i) => ({
              title: humanize(day),
              rows: (schedule[day] ?? schedule[i] ?? []).map(one => ({
                key: one.id,
                title: one.client_name,
                lines: [`${one.crew_name ?? 'Unassigned'} | ${one.time ?? '-'}`],
                pill: visitChip(one.status ?? 'scheduled'),
                onPress: () => go('visit', { visitId: one.id }),
              })),
            }))}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** Gives each visit that has no crew to one. */
export function AssignCrewScreen() {
  const visits = useLoad(cleaningUnassigned);
  return (
    <RecordList
      title="Assign Crew"
      line={({ visits = [] }) => plural(visits.length, 'unassigned visit')}
      load={visits}
      rows={answer => answer.visits}
      empty="All visits are assigned"
      row={one => ({
        key: one.id,
        title: one.client_name,
        lines: [`${one.date} | ${one.service_name ?? '-'}`],
      })}
      open={({ id }, close) => <CrewChoice id={id} onClose={close} />}
    />
  );
}

/**
 * Offers the crews for one visit, whose id comes from the row that was opened. Pressing a crew's
 * button saves at once, with no separate confirm step.
 */
function CrewChoice({ id, onClose }: FormProps & { id: number }) {
  const crews = useLoad(cleaningCrews);
  const assign = useSave(cleaningAssign, {
    refused: 'Assignment failed',
    // Runs after the save: the message comes first, then the choice is closed, as its visit now
    // has a crew.
    done: () => {
      said('Assigned', 'Crew assigned successfully.');
      onClose();
    },
  });
  return (
    <Loaded load={crews}>
      {({ crews = [] }) =>
        crews.length ? (
          <>
            <SectionLabel>Select Crew:</SectionLabel>
            <ButtonRow>
              {crews.map(crew => (
                <Button
                  key={crew.id}
                  small
                  label={`${crew.name} (${crew.member_count ?? 0} members)`}
                  {...assign.button({ visit_id: id, crew_id: crew.id }, id)}
                />
              ))}
            </ButtonRow>
          </>
        ) : (
          <Note>No crews available</Note>
        )
      }
    </Loaded>
  );
}

export function CrewsScreen({ me }: ScreenProps) {
  const crews = useLoad(cleaningCrews);
  return (
    <RecordList
      title="Crew & Roles"
      add={
        may('business', me) && {
          label: '+ Add Crew',
          // The form exists just for those who may do 'business'; for others `add` is falsy and
          // the list stands without it.
          form: close => (
            <EntryForm
              fields={{
                name: {
                  label: 'Crew Name *',
                  hint: 'e.g. Team Alpha',
                  need: 'Crew name is required.',
                },
                leader_name: { label: 'Leader Name', kind: 'name', hint: 'Crew leader name' },
                leader_phone: { label: 'Leader Phone', kind: 'phone', hint: '+254...' },
                role: { label: 'Role', options: CREW_ROLES, start: 'crew_leader', stays: true },
              }}
              call={cleaningCrewSave}
              button="Save Crew"
              lacks="Required"
              refused="Failed to save"
              onClose={close}
            />
          ),
        }
      }
      load={crews}
      rows={answer => answer.crews}
      empty="No crews added yet"
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [`Leader: ${one.leader_name || '-'}`, `Phone: ${one.leader_phone || '-'}`],
        right: String(one.member_count ?? 0),
        under: 'Members',
      })}
    />
  );
}
