import { useEffect } from 'react';
import { type Load, money, type ScreenProps, type ScreenTable, useLoad } from '../../kit';
import { merchantToday, type Today } from './calls';

export interface TakingsProps extends ScreenProps {
  today: Load<Today>;
}

/** Keeps the day's takings in view on all of these screens, whichever of them a sale was followed by. */
export const withTakings = (screens: ScreenTable): ScreenTable =>
  Object.fromEntries(
    Object.entries(screens).map(([key, { screen: Screen, ...entry }]) => {
      const screen = (props: ScreenProps) => {
        const { showFigure } = props;
        const today = useLoad(merchantToday);
        const sold = today.failure ? undefined : today.data?.sold;
        useEffect(() => {
          if (!today.waiting) showFigure(sold === undefined ? undefined : `${money(sold)} today`);
        }, [today.waiting, sold, showFigure]);
        return <Screen {...props} today={today} />;
      };
      return [key, { ...entry, screen: Object.assign(screen, { needs: Screen.needs }) }];
    }),
  );
