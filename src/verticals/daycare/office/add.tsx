import {
  Button,
  Choices,
  choicesOf,
  Field,
  isValid,
  Loaded,
  Page,
  readAmount,
  type ScreenProps,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { daycareTerms } from '../calls';
import { daycareChildAdd } from './calls';

/** Puts a child on the roll with the little that is known at the door. */
export function DaycareAddScreen({ back }: ScreenProps) {
  const terms = useLoad(daycareTerms);
  const { entry, bind } = useDraft({
    child_name: '',
    parent_name: '',
    parent_phone: '',
    term_id: undefined as number | undefined,
    fee: '',
  });
  const save = useSave(daycareChildAdd, { done: back });
  const { term_id } = entry;
  const [child_name, parent_name] = [entry.child_name.trim(), entry.parent_name.trim()];
  const fee_amount = readAmount(entry.fee, undefined);
  const child = child_name &&
    parent_name &&
    isValid(fee_amount) && {
      child_name,
      parent_name,
      parent_phone: entry.parent_phone.trim(),
      term_id,
      fee_amount,
    };
  return (
    <Page
      title="Add child"
      line="Enrol a new child."
      footer={<Button label="Enrol child" {...save.button(child)} />}
    >
      <Field label="Child's name" kind="name" hint="Full name" {...bind('child_name')} />
      <Field label="Parent's name" kind="name" hint="Full name" {...bind('parent_name')} />
      <Field label="Parent's phone" kind="phone" hint="0700 000 000" {...bind('parent_phone')} />
      <Loaded load={terms}>
        {list => <Choices label="Term" options={choicesOf(list)} {...bind('term_id')} />}
      </Loaded>
      <Field label="Fee amount" kind="amount" hint="5000" {...bind('fee')} />
    </Page>
  );
}
