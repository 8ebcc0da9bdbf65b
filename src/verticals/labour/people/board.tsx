import { Button, join, RecordList, type ScreenProps, tw, useLoad } from '../../../kit';
import { pill } from '../looks';
import { labourBoard } from './calls';

const count = (label: string, there: number, required: number) =>
  pill(`${there}/${required} ${label}`, there < required ? tw.red600 : tw.green600);

/** Who works where, and which site is short of people. */
export function DeploymentBoardScreen({ go }: ScreenProps) {
  const sites = useLoad(labourBoard);
  return (
    <RecordList
      title="Deployment Board"
      action={<Button small label="+ Deploy" onPress={() => go('labour-deploy-guard')} />}
      load={sites}
      row={site => {
        const gaps = [
          site.gap_guards > 0 && `${site.gap_guards} guards`,
          site.gap_cleaners > 0 && `${site.gap_cleaners} cleaners`,
        ].filter(Boolean);
        return {
          key: site.site_id,
          title: site.site_name,
          lines: [
            site.client_name,
            ...(site.deployments ?? []).map(one =>
              join(one.worker_name, one.worker_type, one.shift),
            ),
          ],
          pill: [
            count('Guards', site.deployed_guards, site.required_guards),
            site.required_cleaners > 0 &&
              count('Cleaners', site.deployed_cleaners, site.required_cleaners),
          ],
          under: gaps.length ? `Gap: ${gaps.join(', ')}` : undefined,
          underTone: 'bad',
          onPress: () => go('labour-site-detail', { id: site.site_id }),
        };
      }}
    />
  );
}
