/*
 * Shows a link that opens into a small form, saves a customer from it and hands the saved record
 * to the parent through onAdded.
 */
import { useState } from 'react';
import { Field, FormButtons, FormCard, Link, notice, useDraft, useSave } from '../../kit';
import { type Customer, containerSaveCustomer } from './calls';

export function NewCustomer({ onAdded }: { onAdded: (customer: Customer) => void }) {
  const [open, setOpen] = useState(false);
  // The draft sits above the early return, so the hooks run in the same order whether the form is
  // open or shut.
  const { entry, bind } = useDraft({ name: '', phone: '' });
  const save = useSave(containerSaveCustomer, { done: onAdded });
  // Trimmed first, so a name of spaces counts as empty and gives the error notice.
  const [name, phone] = [entry.name.trim(), entry.phone.trim()];
  if (!open) return <Link label="+ New Customer" onPress={() => setOpen(true)} />;
  return (
    <FormCard>
      <Field label="Customer name" kind="name" {...bind('name')} />
      <Field label="Phone" kind="phone" hint="+254..." {...bind('phone')} />
      <FormButtons
        label="Create Customer"
        busy={save.sending()}
        onPress={() =>
          name && phone ? save.send({ name, phone }) : notice('Error', 'Name and phone required')
        }
        onCancel={() => setOpen(false)}
      />
    </FormCard>
  );
}
