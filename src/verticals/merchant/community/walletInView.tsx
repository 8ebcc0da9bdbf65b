/*
 * Wraps each screen of a table so that opening it also loads the wallet and reports its balance
 * through `showFigure`.
 */
import { useEffect } from 'react';
import { type ScreenProps, type ScreenTable, useLoad } from '../../../kit';
import { communityWallet } from './calls';
import { isDemo } from './client';
import { useCode } from './code';
import { ConnectScreen } from './connect';
import { fmtLocalFromUSD } from './format';

/** Keeps what the campaign wallet holds in view on all of these screens. */
export const withWallet = (screens: ScreenTable): ScreenTable =>
  Object.fromEntries(
    Object.entries(screens).map(([key, { screen: Screen, ...entry }]) => {
      // Created once per entry while the table is built. Building it during a render would give
      // React a new component type each time and reset the screen's state.
      const screen = (props: ScreenProps) => {
        const { showFigure } = props;
        // With another code it is another wallet.
        const isOpen = (useCode() || isDemo()) && Screen !== ConnectScreen;
        const { data, waiting } = useLoad(communityWallet, isOpen ? undefined : null);
        const balance = data && `${fmtLocalFromUSD(data.balance_usd)} in your campaign wallet`;
        // While a load is waiting the earlier figure stays.
        useEffect(() => {
          if (!waiting) showFigure(balance);
        }, [waiting, balance, showFigure]);
        return <Screen {...props} />;
      };
      return [key, { ...entry, screen }];
    }),
  );
