import type { ReactNode } from 'react';
import {
  FormPlace,
  join,
  Loaded,
  Note,
  Page,
  type PillLook,
  RecordList,
  Tip,
  useLoad,
} from '../../../kit';
import { daycareChildrenToday, type PresentChild } from '../calls';
import { searchBy, useParents } from '../looks';

interface PickChildProps {
  title: string;
  line: string;
  empty?: string;
  /** Who is offered; everybody expected today when left out. */
  keep?: (child: PresentChild) => boolean;
  pill?: (child: PresentChild) => PillLook;
  onPick: (child: PresentChild) => void;
}

/** Today's children, to pick the one that something is written down for. */
export function PickChild(props: PickChildProps) {
  const { title, line, empty = 'No children found', keep, pill, onPick } = props;
  const today = useLoad(daycareChildrenToday);
  const parentOf = useParents();
  return (
    <RecordList
      title={title}
      line={line}
      load={today}
      rows={({ children }) => (keep ? children?.filter(keep) : children)}
      empty={empty}
      search={searchBy(parentOf)}
      row={child => ({
        key: child.id,
        title: child.name,
        lines: [child.class_name || 'Unassigned', parentOf(child)],
        pill: pill?.(child),
        onPress: () => onPick(child),
      })}
    />
  );
}

export const consentPill = (given?: boolean) =>
  given ? { text: 'Consent', ink: 'good' } : { text: 'No consent', ink: 'bad' };

interface ForChildProps {
  id: number;
  title: (name: string) => string;
  children: (child: PresentChild) => ReactNode;
}

/** A form for the child that was picked, as it is known now: a consent may have changed since. */
export function ForChild({ id, title, children }: ForChildProps) {
  const today = useLoad(daycareChildrenToday);
  const parentOf = useParents();
  const child = today.data?.children?.find(one => one.id === id);
  return (
    <Page title={title(child?.name ?? '…')} line={child && parentOf(child)}>
      <Loaded load={today}>
        {() =>
          child ? (
            <FormPlace name={id} called={join(child.name, parentOf(child))}>
              {children(child)}
            </FormPlace>
          ) : (
            <Note>This child is not on today's list.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/** Stands where a form would be that the parent has not allowed. */
export const NoConsent = ({ title, body }: { title: string; body: string }) => (
  <Tip tone="bad" title={`No Consent: ${title}`} body={body} />
);
