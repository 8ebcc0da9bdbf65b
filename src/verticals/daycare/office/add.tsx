/*
 * Adds a child with one short form and one call, without the steps, consents and pick-up list of
 * the full enrolment. Only the names of child and parent are demanded before it can be sent.
 */
import { choicesOf, EntryForm, LoadFailure, Page, type ScreenProps, useLoad } from '../../../kit';
import { daycareTerms } from '../calls';
import { daycareChildAdd } from './calls';

/** Puts a child on the roll with the little that is known at the door. */
export function AddScreen({ back }: ScreenProps) {
  // The form stands beside LoadFailure, not inside a Loaded, so it can be filled in while the
  // terms are loading or after they failed. That works because the call takes the term as
  // optional.
  const terms = useLoad(daycareTerms);
  return (
    <Page title="Add child" line="Enrol a new child.">
      <LoadFailure load={terms} />
      <EntryForm
        fields={{
          child_name: {
            label: "Child's name",
            kind: 'name',
            hint: 'Full name',
            need: "Enter the child's name",
          },
          parent_name: {
            label: "Parent's name",
            kind: 'name',
            hint: 'Full name',
            need: "Enter the parent's name",
          },
          parent_phone: { label: "Parent's phone", kind: 'phone', hint: '0700 000 000' },
          term_id: { label: 'Term', options: choicesOf(terms.data) },
          fee_amount: { label: 'Fee amount', kind: 'amount', hint: '5000' },
        }}
        call={daycareChildAdd}
        button="Enrol child"
        tells
        onClose={back}
      />
    </Page>
  );
}
