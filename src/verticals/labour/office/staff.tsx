/*
 * Lists the people named in the loaded settings with their roles, keyed by position so that two
 * entries with the same name stay apart.
 */
import { RecordList, useLoad } from '../../../kit';
import { capital } from '../looks';
import { labourConfig } from './calls';

/** Who uses the business's app, and as what. */
export function StaffScreen() {
  const config = useLoad(labourConfig);
  return (
    <RecordList
      title="Staff & Roles"
      load={config}
      empty="No staff configured"
      rows={({ staff }) => staff}
      row={({ name, role }, i) => ({ key: i, title: name, lines: [capital(role)] })}
    />
  );
}
