import {
  Button,
  Choices,
  choicesOf,
  Field,
  isValid,
  Loaded,
  LoadFailure,
  money,
  notice,
  Page,
  readWhole,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { dailyCategories, dailyProfile, dailySale, METHODS, type Method } from './calls';

/** Records one sale and stays open for the next. */
export function RecordScreen() {
  const categories = useLoad(dailyCategories, { action: 'list' });
  const profile = useLoad(dailyProfile, { action: 'get' });
  const {
    entry: sale,
    bind,
    clear,
  } = useDraft({
    amount: '',
    method: 'cash' as Method,
    category: 0,
    note: '',
  });
  const save = useSave(dailySale, {
    refused: 'Failed to record sale',
    done: (_, { amount }) => {
      clear('amount', 'category', 'note');
      said('Sale recorded!', money(amount));
    },
  });
  const record = () => {
    const amount = readWhole(sale.amount);
    if (!isValid(amount) || amount === 0) notice('Enter a valid amount');
    else
      save.send({
        amount,
        method: sale.method,
        category_id: sale.category || undefined,
        note: sale.note || undefined,
      });
  };

  return (
    <Page
      title="Record a sale"
      footer={<Button label="Record Sale" busy={save.sending()} onPress={record} />}
    >
      <Field autoFocus big label="Amount (KSh)" kind="whole" hint="0" {...bind('amount')} />
      <Choices
        label="Payment method"
        options={METHODS.filter(({ value }) => value !== 'card' || profile.data?.allow_card)}
        {...bind('method')}
      />
      <LoadFailure load={profile} />
      <Loaded load={categories}>
        {({ categories: all = [] }) => {
          const active = all.filter(category => category.active);
          return active.length ? (
            <Choices
              label="Category"
              options={[{ value: 0, label: 'None' }, ...choicesOf(active)]}
              {...bind('category')}
            />
          ) : null;
        }}
      </Loaded>
      <Field label="Note (optional)" hint="e.g. 2kg beef" maxLength={200} {...bind('note')} />
    </Page>
  );
}
