import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  readOpen,
  type ScreenProps,
  useBackStep,
  useLoad,
  useOpenHere,
  useTheme,
} from '../../../kit';
import { merchantCustomers, merchantProducts, type Product } from '../calls';
import { ProductForm } from '../productForm';
import { takings, useToday } from '../takings';
import { Outcome } from './outcome';
import { PayBar } from './payBar';
import { withOneMore } from './sale';
import { SaleDetails } from './saleDetails';
import { Tiles } from './tiles';
import { useTill } from './till';

/** From this window width on, the sale stands beside the tiles and not in their place. */
const ROOMY = 1000;
/** The page is this low while the keyboard of a phone is up. */
const LOW = 440;

/** The till: tap what they buy, tap how they paid. */
export function SellScreen(props: ScreenProps) {
  const { link, showFigure } = props;
  const theme = useTheme();
  const roomy = useWindowDimensions().width >= ROOMY;
  const [height, setHeight] = useState(LOW);
  const products = useLoad(merchantProducts, undefined, { keep: true });
  const customers = useLoad(merchantCustomers, undefined, { keep: true });
  const today = useToday(props);
  const till = useTill(({ today_total }, sold) => {
    if (today_total === undefined) today.reload();
    else showFigure(takings(today_total));
    products.reload();
    // Whoever is new is known the next time.
    if (sold?.customer_name) customers.reload();
  }, customers.data);
  /** Also after "Back": what was typed there is what they pay. */
  const [opened, setOpened] = useOpenHere();
  const [adding, setAdding] = useState(false);
  const open = till.begun && (opened === 'sale' || roomy);

  /** What is still missing is asked for in the opened sale. */
  const openUnless = (complete: boolean) => setOpened(complete ? undefined : 'sale');
  const closeSale = () => {
    till.clearEntry();
    setOpened(undefined);
  };
  useBackStep(open && !roomy, closeSale);

  const add = (product: Product) => {
    setOpened(undefined);
    till.change(sale => withOneMore(sale, product));
  };
  const pay = (
    <>
      <Outcome till={till} />
      <PayBar
        till={till}
        open={open || roomy}
        onPay={async method => openUnless(await till.pay(method))}
        onComplete={async () => openUnless(await till.complete())}
        onToggle={roomy ? undefined : open ? closeSale : () => setOpened('sale')}
      />
    </>
  );
  /** Then the payment scrolls with the sale, or nobody would see what they type. */
  const low = open && !roomy && height < LOW;
  return (
    <View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.fill, roomy && styles.beside, { backgroundColor: theme.bg }]}
    >
      {open && !roomy ? null : (
        <Tiles
          // One "Retry" is for all that the till needs.
          products={{ ...products, reload: readOpen }}
          sale={till.sale}
          onTap={add}
          onNew={() => setAdding(true)}
          onSetUp={link('onboarding')}
        />
      )}
      <View
        style={[
          { backgroundColor: theme.surf, borderColor: theme.line },
          roomy ? styles.side : open ? styles.fill : styles.foot,
        ]}
      >
        {open || roomy ? (
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.details}>
            {open ? <SaleDetails till={till} known={customers.data} /> : null}
            {low ? <View style={styles.payLow}>{pay}</View> : null}
          </ScrollView>
        ) : null}
        {low ? null : <View style={styles.pay}>{pay}</View>}
      </View>
      {adding ? <ProductForm inSheet onClose={() => setAdding(false)} /> : null}
    </View>
  );
}
SellScreen.needs = [merchantProducts, merchantCustomers];

const styles = StyleSheet.create({
  fill: { flex: 1 },
  beside: { flexDirection: 'row' },
  side: { width: 380, borderLeftWidth: 1 },
  foot: { borderTopWidth: 1 },
  details: { padding: 16 },
  pay: { paddingHorizontal: 16, paddingTop: 10, paddingBottom: 16, gap: 10 },
  payLow: { paddingTop: 16, gap: 10 },
});
