/*
 * Holds the standalone app's screens about children, from check-in and enrolment to reports,
 * consents, attendance and the carer's room. The first ones wrap shared lists and forms, giving
 * them their own texts, calls and next steps; the last three load an answer themselves and shape
 * it into rows. My day and its report are a pair: the pick passes the child's id along with go,
 * and the report leaves through back.
 */
import { humanize, RecordList, type ScreenProps, said, useLoad, useSave } from '../../../kit';
import { CONSENTS } from '../care/calls';
import { ReportForm } from '../care/report';
import { PickChild } from '../care/today';
import { Checkin as CheckinList } from '../door/checkin';
import { bandOf } from '../door/rates';
import { searchBy, useParents } from '../looks';
import { EnrolForm } from '../office/enrol';
import {
  daycareStandaloneConsent,
  daycareStandaloneConsents,
  daycareStandaloneMyroom,
  daycareStandaloneRates,
  daycareStandaloneReport,
} from './calls';

/**
 * Words the message from the server's answer, with the row's own name when child_name is absent. A
 * child who was already on site gets a warning with the earlier time and no second success.
 * Without a check_in_time, the success text drops its 'at' part.
 */
export const CheckinScreen = ({ go }: ScreenProps) => (
  <CheckinList
    onEnrol={() => go('newenrol')}
    tell={({ name }, _, { child_name = name, already_on_site, check_in_time }) =>
      already_on_site
        ? said(`Already on site since ${check_in_time}`, undefined, 'warn')
        : said(`${child_name} checked in${check_in_time ? ` at ${check_in_time}` : ''}`)
    }
  />
);

/**
 * onDone is empty, so finishing an enrolment leads to no other screen from here; the message from
 * told is what marks it as done.
 */
export const NewenrolScreen = () => (
  <EnrolForm
    told={({ name }, hasSibling) =>
      said(`${name} enrolled${hasSibling ? ' (sibling detected)' : ''}`)
    }
    onDone={() => {}}
  />
);

export const MydayScreen = ({ go }: ScreenProps) => (
  <PickChild
    title="My day"
    line="Select a child to write its report"
    empty="No children currently on site"
    keep={({ status }) => status === 'on_site'}
    onPick={({ id }) => go('myday-report', { child: id })}
  />
);

/**
 * Needs the child's id as a parameter, which MydayScreen supplies. The id is all that is known
 * here, so the name in the message comes from the answer.
 */
export const MydayReportScreen = ({ child, back }: ScreenProps & { child: number }) => (
  <ReportForm
    child={child}
    call={daycareStandaloneReport}
    told={({ child_name }) => `Report sent for ${child_name}`}
    onDone={back}
  />
);

/**
 * ConsentsScreen looks up a label here for each entry of CONSENTS, so a kind added there needs one
 * here.
 */
const KINDS = {
  photo: 'Photos',
  outings: 'Outings',
  medication: 'Medication',
  emergency: 'Emergency',
};

/** What each parent allows. A tap turns it round. */
export function ConsentsScreen() {
  const children = useLoad(daycareStandaloneConsents);
  const parentOf = useParents();
  const save = useSave(daycareStandaloneConsent);
  return (
    <RecordList
      title="Consents"
      line={answer => `${answer.children?.length ?? 0} children`}
      load={children}
      rows={answer => answer.children}
      search={searchBy(parentOf)}
      row={child => ({
        key: child.id,
        title: child.name,
        lines: [child.room, parentOf(child)],
        actions: CONSENTS.map(kind => {
          // Without as const this would widen to string, and could then neither index the child
          // nor fit the call's field.
          const field = `consent_${kind}` as const;
          // An absent consent counts as not given, so the first tap on it sends true.
          const given = Boolean(child[field]);
          // Marks one button and not the whole child: with '12 consent_photo' under way, the
          // Outings button of child 12 is not busy. sending and send must be given the same text,
          // or the busy state would never match.
          const row = `${child.id} ${field}`;
          return {
            label: `${KINDS[kind]}: ${given ? 'Yes' : 'No'}`,
            danger: !given,
            busy: save.sending(row),
            onPress: () => save.send({ child_id: child.id, field, value: !given }, row),
          };
        }),
      })}
    />
  );
}

/** How regularly each child comes. */
export function PerchildScreen() {
  // A child without a rate shows 0%, while bandOf receives the undefined itself and chooses the
  // tone from that.
  const rates = useLoad(daycareStandaloneRates);
  return (
    <RecordList
      title="Attendance per child"
      line={answer => `${answer.children?.length ?? 0} children`}
      load={rates}
      rows={answer => answer.children}
      search={{ hint: 'Search a child', texts: child => [child.name, child.room] }}
      row={({ id, name, room, present_days, total_days, rate }) => ({
        key: id,
        title: name,
        lines: [`${room} · ${present_days}/${total_days} days`],
        right: `${rate ?? 0}%`,
        rightTone: bandOf(rate),
      })}
    />
  );
}

/** The carer's own children: who is here, and what must never reach them. */
export function MyroomScreen() {
  const room = useLoad(daycareStandaloneMyroom);
  // Reads the loaded data and falls back to an empty list, so it gives 0 when there is none. A
  // child with a status other than the two asked for is in neither count, so the two need not add
  // up to the rows listed.
  const count = (status: string) =>
    (room.data?.children ?? []).filter(child => child.attendance_status === status).length;
  return (
    <RecordList
      title="My room"
      line={answer =>
        `${answer.room} · ${answer.staff_name} · ${count('on_site')} on site · ${count('not_arrived')} not arrived`
      }
      load={room}
      failed="Could not load room"
      rows={answer => answer.children}
      row={child => ({
        key: child.id,
        title: child.name,
        lines: [`Age: ${child.age}`, child.medical_notes],
        under: child.daily_report_sent ? 'Report sent' : undefined,
        underTone: 'good',
        pill: [
          child.attendance_status === 'on_site'
            ? { text: `In ${child.check_in_time}`, ink: 'good' }
            : { text: humanize(child.attendance_status) },
          Boolean(child.allergies) && {
            text: `Allergies: ${child.allergies}`,
            ink: 'bad',
          },
        ],
      })}
    />
  );
}
