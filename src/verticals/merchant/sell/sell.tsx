import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { type ScreenProps, Sheet, useLoad, useTheme } from '../../../kit';
import { type Method, merchantProducts } from '../calls';
import { ProductForm } from '../productForm';
import { useTakings } from '../takings';
import { isOwner } from '../who';
import { LastSale, PayBar } from './payBar';
import { withOneMore } from './sale';
import { SaleDetails } from './saleDetails';
import { Tiles } from './tiles';
import { useTill } from './till';

/** From this window width on, the whole sale stands beside the tiles. */
const ROOMY = 1000;
const QUICK: readonly Method[] = ['cash', 'mpesa', 'credit'];
const ALL: readonly Method[] = [...QUICK, 'diamonds'];

/** The till: tap what they buy, tap how they paid. */
export function SellScreen({ go, me, showFigure }: ScreenProps) {
  const theme = useTheme();
  const roomy = useWindowDimensions().width >= ROOMY;
  const products = useLoad(merchantProducts, undefined, { keep: true });
  const today = useTakings(showFigure);
  const till = useTill(() => Promise.all([products.reload(), today.reload()]));
  const [open, setOpen] = useState<'sale' | 'product'>();

  /** What is still missing is asked for in the opened sale. */
  const showUnless = (done: boolean) => setOpen(done ? undefined : 'sale');
  const close = () => {
    till.clearEntry();
    setOpen(undefined);
  };
  const pay = {
    till,
    onPay: (method: Method) => showUnless(till.pay(method)),
    onComplete: () => showUnless(till.complete()),
  };
  const panel = [styles.panel, { backgroundColor: theme.surf, borderColor: theme.line }];

  return (
    <View style={[styles.screen, roomy && styles.beside, { backgroundColor: theme.bg }]}>
      <Tiles
        products={products}
        sale={till.sale}
        onTap={product => till.change(sale => withOneMore(sale, product))}
        onNew={() => setOpen('product')}
        onSetUp={isOwner(me) ? () => go('onboarding') : undefined}
      />
      {roomy ? (
        <View style={[panel, styles.side]}>
          <ScrollView keyboardShouldPersistTaps="handled">
            {till.sale.lines.length || till.sale.payments.length ? (
              <SaleDetails till={till} />
            ) : null}
          </ScrollView>
          <LastSale till={till} />
          <PayBar {...pay} methods={ALL} />
        </View>
      ) : (
        <View style={panel}>
          <LastSale till={till} />
          <PayBar {...pay} methods={QUICK} onOpen={() => setOpen('sale')} />
        </View>
      )}
      {open === 'sale' && !roomy ? (
        <Sheet title="This sale" onClose={close}>
          <SaleDetails till={till} />
          <PayBar {...pay} methods={ALL} />
        </Sheet>
      ) : null}
      {open === 'product' ? (
        <Sheet title="Add product" onClose={close}>
          <ProductForm reload={products.reload} onClose={close} />
        </Sheet>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  beside: { flexDirection: 'row' },
  panel: { borderTopWidth: 1, padding: 16, paddingTop: 10, gap: 10 },
  side: { width: 380, borderTopWidth: 0, borderLeftWidth: 1, paddingTop: 16 },
});
