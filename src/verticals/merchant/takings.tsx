import { useEffect } from 'react';
import { money, type ScreenProps, useLoad } from '../../kit';
import { merchantToday } from './calls';

/** What the frame keeps in view, also on the screens that don't ask for it. */
export const takings = (sold?: number) => (sold === undefined ? undefined : `${money(sold)} today`);

export function useToday({ showFigure }: ScreenProps) {
  const today = useLoad(merchantToday);
  const { data, waiting, failure } = today;
  // Each answer counts, also one that says the same: a sale may have changed the figure in between.
  useEffect(() => {
    if (!waiting) showFigure(failure ? undefined : takings(data?.sold));
  }, [waiting, data, failure, showFigure]);
  return today;
}
