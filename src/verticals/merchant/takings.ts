import { useEffect } from 'react';
import { money, type ScreenProps, useLoad } from '../../kit';
import { merchantToday } from './calls';

/** Loads the day's money, and keeps what was sold in view in the frame. */
export function useTakings(showFigure: ScreenProps['showFigure']) {
  const today = useLoad(merchantToday);
  const sold = today.failure ? undefined : today.data?.sold;
  useEffect(() => {
    if (!today.waiting) showFigure(sold === undefined ? undefined : `${money(sold)} today`);
  }, [today.waiting, sold, showFigure]);
  return today;
}
