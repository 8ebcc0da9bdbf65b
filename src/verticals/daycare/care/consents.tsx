import { humanize, RecordList, Toggle, useLoad, useSave } from '../../../kit';
import { searchBy, useParents } from '../looks';
import { CONSENTS, type ConsentingChild, daycareConsents, daycareConsentUpdate } from './calls';

const missing = ({ consents }: ConsentingChild) => CONSENTS.filter(kind => !consents?.[kind]);

/** What each parent allows. */
export function ConsentsScreen() {
  const children = useLoad(daycareConsents);
  const parentOf = useParents();
  const save = useSave(daycareConsentUpdate);
  return (
    <RecordList
      title="Parental Consents"
      load={children}
      rows={answer => answer.children}
      empty="No children found."
      search={searchBy(parentOf)}
      row={child => ({
        key: child.id,
        title: child.name,
        lines: [
          parentOf(child),
          missing(child).length ? `Not given: ${missing(child).join(', ')}` : undefined,
        ],
        pill: missing(child).length ? { text: 'Missing', ink: 'warn' } : undefined,
      })}
      open={({ id, consents }) =>
        CONSENTS.map(field => {
          const row = `${id} ${field}`;
          const given = Boolean(consents?.[field]);
          return (
            <Toggle
              key={field}
              label={humanize(field)}
              // It moves at once, and back if the server says no.
              value={given !== save.sending(row)}
              onChange={value => save.send({ child_id: id, field, value }, row)}
            />
          );
        })
      }
    />
  );
}
