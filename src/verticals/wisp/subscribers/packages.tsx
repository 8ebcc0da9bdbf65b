import { join, RecordList, type ScreenProps, useLoad, useSave, wholeMoney } from '../../../kit';
import { wispPackageChange, wispPackages } from './calls';

/** Moves a subscriber onto another package, which counts from the next invoice on. */
export function PackageChange({ id, goInstead }: ScreenProps & { id: number }) {
  const packages = useLoad(wispPackages);
  const change = useSave(wispPackageChange, {
    refused: 'Could not change the package',
    done: () => goInstead('subscriber', { id }),
  });
  return (
    <RecordList
      title="Change package"
      line="The new price counts from the next invoice on."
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
          {
            label: 'Move to this package',
            busyLabel: 'Changing…',
            ...change.button({ subscriber_id: id, package_id: one.id }, id, [
              'Move to this package?',
              `${wholeMoney(one.monthly_price)} a month, from the next invoice on.`,
              `Confirm — move to ${one.name}`,
            ]),
          },
        ],
      })}
    />
  );
}
