/*
 * Lists the packages and moves one subscriber to another in two presses: the first picks a
 * package, the second confirms and saves. The note on the present package appears once the
 * subscriber has loaded.
 */
import { useState } from 'react';
import {
  join,
  Note,
  RecordList,
  type ScreenProps,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { wispPackageChange, wispPackages, wispSubscriber } from './calls';

/** Moves a subscriber onto another package. */
export function PackageChangeScreen({ id, goInstead }: ScreenProps & { id: number }) {
  const packages = useLoad(wispPackages);
  const { data: subscriber } = useLoad(wispSubscriber, { id });
  // Holds at most one package id, so picking another row moves the confirm button there. Undefined
  // matches no package.
  const [picked, pick] = useState<number>();
  const change = useSave(wispPackageChange, {
    refused: 'Could not change the package',
    done: () => goInstead('subscriber', { id }),
    // Clearing the pick returns the row to "Move to this package", so another try has to be
    // confirmed again.
    failed: ({ message }) => {
      pick(undefined);
      return message;
    },
  });
  return (
    <RecordList
      title="Change package"
      above={subscriber && <Note>{`${subscriber.name} is on ${subscriber.package_name}`}</Note>}
      load={packages}
      empty="No packages configured."
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [
          join(
            `${one.speed_down ?? 0}/${one.speed_up ?? 0} Mbps`,
            one.data_cap && `${one.data_cap} GB cap`,
          ),
          one.description,
        ],
        right: wholeMoney(one.monthly_price),
        actions: [
          picked === one.id
            ? {
                label: `Confirm — move to ${one.name}`,
                busyLabel: 'Changing…',
                secondary: false,
                ...change.button({ subscriber_id: id, package_id: one.id }, id),
              }
            : { label: 'Move to this package', onPress: () => pick(one.id) },
        ],
      })}
    />
  );
}
