/*
 * Shows how much of the set-up is done, as a bar and as a list of steps that lead to the screens
 * where they are carried out. The server names the steps and says which are done, and `SCREEN`
 * turns a step's key into a screen key. When all are complete, a tip and a button to the dashboard
 * follow.
 */
import { Bars, Button, Loaded, Page, Rows, type ScreenProps, Tip, useLoad } from '../../kit';
import { dailySetup } from './calls';

/** Where each step of the set-up is done. */
const SCREEN: Record<string, string> = {
  profile: 'profile',
  categories: 'categories',
  staff: 'staff',
  first_sale: 'record',
};

/** How far a new business has come, and what is left to do. */
export function SetupScreen({ go, link }: ScreenProps) {
  const setup = useLoad(dailySetup);
  return (
    <Page title="Setup Progress">
      <Loaded load={setup}>
        {({ steps = [], completed = 0, total = 0 }) => {
          // Without the check a total of 0 would give NaN. 2 of 3 steps give 67. The closing tip
          // compares the counts and not this figure, since rounding can reach 100 early: 299 of
          // 300 does.
          const percent = total ? Math.round((completed / total) * 100) : 0;
          return (
            <>
              <Bars
                bars={[
                  {
                    label: `${completed} of ${total} steps completed`,
                    value: `${percent}%`,
                    share: percent,
                  },
                ]}
              />
              <Rows
                rows={steps.map(({ key, label, done }) => {
                  // Undefined for a step that `SCREEN` doesn't list, and its row then can't be
                  // pressed. A finished step keeps its link, so its screen can be opened again.
                  const screen = SCREEN[key];
                  return {
                    key,
                    lead: done ? '✓' : '○',
                    title: label,
                    struck: done,
                    right: done ? undefined : 'Go ›',
                    rightTone: 'good',
                    onPress: screen ? link(screen) : undefined,
                  };
                })}
              />
              {total > 0 && completed === total ? (
                <>
                  <Tip title="All set!" body="Your Daily Takings app is ready to use." />
                  <Button label="Go to Dashboard" onPress={() => go('dashboard')} />
                </>
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
