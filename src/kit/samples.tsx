import { useState } from 'react';
import type { Purpose } from '../api/rights';
import { Alerts, Bars, Lines, Note, Rows, StatGrid } from './blocks';
import { Choices } from './choices';
import type { ScreenTable } from './frame/screens';
import { Page } from './page';

/** Sample screens: an app shows what a report will look like, with figures that are nobody's. */

export interface Sample {
  menu: string;
  title: string;
  line: string;
  blocks: Record<string, string[]>;
  /** Left out: it shows those who run the business what a report will look like. */
  for?: Purpose;
}

/**
 * A sample page in few words. Each block says how it is drawn and its caption; its lines hold a name, a
 * value, a note, and last a state or, for a bar, how full it is in percent. Alerts and chips are lines as
 * they are.
 *
 *     due: samplePage('Tickets', 'Due', 'Promised for today', {
 *       'rows Today': ['Ann Wairimu | 4 pm | #1178 · 5 shirts | Ready'],
 *     }),
 */
export const samplePage = (
  menu: string,
  title: string,
  line: string,
  blocks: Record<string, string[]>,
): Sample => ({ menu, title, line, blocks });

/** A screen table of sample screens, each of which says that it is one. */
export const sampleScreens = (samples: Record<string, Sample>): ScreenTable =>
  Object.fromEntries(
    Object.entries(samples).map(
      ([key, { title, menu, line, blocks, for: purpose = 'business' }]) => [
        key,
        {
          title,
          menu,
          for: purpose,
          screen: () => (
            <Page title={title} line={line}>
              <Note>Sample data: these are not your figures.</Note>
              {Object.entries(blocks).map(([name, lines]) => (
                <Block key={name} name={name} lines={lines} />
              ))}
            </Page>
          ),
        },
      ],
    ),
  );

function Block({ name, lines }: { name: string; lines: string[] }) {
  const [kind, ...caption] = name.split(' ');
  const label = caption.join(' ');
  const entries = lines.map(text => {
    const [title = '', value = '', note, last] = text.split('|').map(part => part.trim());
    return { title, value, note, last };
  });
  switch (kind) {
    case 'stats':
      return (
        <StatGrid
          label={label}
          stats={entries.map(({ title, value, note }) => ({ label: title, value, sub: note }))}
        />
      );
    case 'bars':
      return (
        <Bars
          label={label}
          bars={entries.map(({ title, last, ...bar }) => ({
            ...bar,
            label: title,
            share: Number.parseFloat(last ?? '0'),
          }))}
        />
      );
    case 'lines':
      return (
        <Lines
          label={label}
          lines={entries.map(({ title, ...line }) => ({ ...line, label: title }))}
        />
      );
    case 'alerts':
      return <Alerts label={label || undefined} alerts={lines} />;
    case 'chips':
      return <Chips label={label} options={lines} />;
    default:
      return (
        <Rows
          label={label}
          rows={entries.map(({ title, value, note, last }) => ({
            title,
            lines: [note],
            right: value,
            pill: last ? { text: last } : undefined,
          }))}
        />
      );
  }
}

/** They only show what a choice will look like. */
function Chips({ label, options }: { label: string; options: string[] }) {
  const [chosen, setChosen] = useState(options[0]);
  return <Choices label={label} options={options} value={chosen} onChange={setChosen} />;
}
