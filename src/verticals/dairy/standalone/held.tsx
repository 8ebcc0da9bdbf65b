import type { ReactNode } from 'react';
import { type Load, Loaded, Note } from '../../../kit';

interface HeldProps<A> {
  load: Load<A>;
  /** Said where the server has nothing to show. */
  none?: string;
  children: (answer: NonNullable<Load<A>['data']>) => ReactNode;
}

/** What was loaded, unless the answer holds nothing: that is no page of zeros. */
export function Held<A>({ load, none, children }: HeldProps<A>) {
  return (
    <Loaded load={load}>
      {answer =>
        answer && Object.keys(answer).length ? children(answer) : none ? <Note>{none}</Note> : null
      }
    </Loaded>
  );
}
