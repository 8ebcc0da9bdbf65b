/*
 * Demonstrates moving several jobs to another stage at once, working only on the sample floor and
 * on local state. Tapping a row adds or removes its title from the selection, the field holds the
 * target stage, and the button turns both into a message. The jobs themselves do not change, so
 * their pills keep the old stage.
 */
import { useState } from 'react';
import { Button, Field, FormCard, Note, Page, plural, Rows, Tip } from '../../../kit';
import { FLOOR } from './samples';

/** Shows how several jobs move on at once. Nothing is sent. */
export function BulkScreen() {
  // Jobs are remembered by title, so the titles in `FLOOR` must be unique. Three are marked there,
  // and the screen opens with "Move all 3 to".
  const [selected, select] = useState(
    FLOOR.filter(job => job.isSelected).map(({ title }) => title),
  );
  const [stage, setStage] = useState('Ready for collection');
  const [moved, setMoved] = useState('');
  const jobs = plural(selected.length, 'job');
  return (
    <Page title="Move several jobs">
      <Note>Sample data: these are not your jobs.</Note>
      <Rows
        label="On the floor — tap to select"
        rows={FLOOR.map(({ title, line, state }) => {
          const isSelected = selected.includes(title);
          return {
            title,
            lines: [line],
            right: isSelected ? 'Selected' : undefined,
            pill: { text: state, ink: isSelected ? 'good' : 'dim' },
            // Filters the title out or appends it, making a new array each time so that React sees
            // the change. The message quotes the number of jobs, so it is cleared as soon as the
            // selection differs; editing the stage clears it for the same reason.
            onPress: () => {
              select(isSelected ? selected.filter(one => one !== title) : [...selected, title]);
              setMoved('');
            },
          };
        })}
      />
      <FormCard>
        <Field
          label={`Move all ${selected.length || 'none'} to`}
          hint="Ready for collection"
          value={stage}
          onChange={text => {
            setStage(text);
            setMoved('');
          }}
        />
        <Button
          icon="plus"
          label={selected.length ? `Move ${jobs}` : 'Select a job first'}
          disabled={!selected.length}
          onPress={() =>
            setMoved(
              `${jobs} moved to ${stage.toLowerCase()}. Each keeps its own history — who moved it, and when.`,
            )
          }
        />
        {moved ? <Tip title="Moved" body={moved} /> : null}
      </FormCard>
      <Tip
        title="Stages are the whole point"
        body="A forty-set school order sits in one stage at a time. Knowing it is in sewing on Tuesday is what lets you promise Friday and mean it."
      />
    </Page>
  );
}
