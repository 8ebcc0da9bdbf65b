/*
 * Shows which consents each child has and lets staff switch them one at a time. The screen loads
 * all children, narrows them by the search, and only then cuts the list to what is shown, so a
 * search also covers children further down. Each card saves its own toggles, with one request for
 * each switch.
 */
import { View } from 'react-native';
import {
  Card,
  humanize,
  Link,
  Loaded,
  Note,
  Page,
  Row,
  SPACE,
  searchIn,
  Toggle,
  useLoad,
  useMore,
  useSave,
  useSearch,
} from '../../../kit';
import { searchBy, useParents } from '../looks';
import { CONSENTS, type ConsentingChild, daycareConsents, daycareConsentUpdate } from './calls';

/** What each parent allows. */
export function ConsentsScreen() {
  const load = useLoad(daycareConsents);
  const parentOf = useParents();
  const { hint, texts } = searchBy(parentOf);
  const [wanted, searchField] = useSearch(hint);
  const { children = [] } = load.data ?? {};
  const [shown, more] = useMore(searchIn(wanted, children, texts));
  return (
    <Page title="Parental Consents">
      {searchField}
      <Loaded load={load}>{() => (shown.length ? null : <Note>No children found.</Note>)}</Loaded>
      {shown.map(child => (
        <ChildConsents key={child.id} child={child} parent={parentOf(child)} />
      ))}
      {more ? <Link {...more} /> : null}
    </Page>
  );
}

function ChildConsents({ child, parent }: { child: ConsentingChild; parent?: string }) {
  const { id, name, consents = {} } = child;
  // One gap is enough: photo, outings and medication without emergency still marks the card as
  // missing. A child without any record lacks all four.
  const isMissing = !CONSENTS.every(kind => consents[kind]);
  const save = useSave(daycareConsentUpdate);
  return (
    <Card>
      <Row
        last
        item={{
          title: name,
          lines: [parent],
          pill: isMissing && { text: 'Missing', ink: 'warn' },
          tint: isMissing ? 'warn' : undefined,
        }}
      />
      <View style={{ gap: SPACE[2], padding: SPACE[4], paddingTop: 0 }}>
        {CONSENTS.map(field => {
          // Names one toggle of one child, such as "5 photo", so that a request under way flips
          // that toggle and leaves the others alone.
          const row = `${id} ${field}`;
          const given = Boolean(consents[field]);
          return (
            <Toggle
              key={field}
              label={humanize(field)}
              // It moves at once, and back if the server says no.
              value={given !== save.sending(row)}
              onChange={value => save.send({ child_id: id, field, value }, row)}
            />
          );
        })}
      </View>
    </Card>
  );
}
