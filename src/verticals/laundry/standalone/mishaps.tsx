/*
 * Records something that went wrong with a ticket, either damage or a rewash, through one shared
 * form. The two screens hold only wording, options, the call and two functions; `Mishap` owns the
 * draft, the checks and the save. Typed text is cut down to the ticket's digits, joined with the
 * chosen kind and the details, and passed through `sends`, which gives each call its own payload
 * shape.
 */
import type { Call } from '../../../api/call';
import { Button, Choices, Field, Page, said, Tip, useDraft, useSave } from '../../../kit';
import { laundryStandaloneTicketDamage, laundryStandaloneTicketRewash } from './calls';

/** A garment that suffered, written down against the number on the customer's paper. */
export const DamageScreen = () => (
  <Mishap
    title="Record damage"
    line="Write it down while the customer is there."
    button={['Record damage', 'Recording...']}
    kinds={{
      label: 'Type of damage',
      options: [
        'Torn',
        'Stained',
        'Shrunken',
        'Colour bleed',
        'Missing button',
        'Lost item',
        'Burnt',
        'Other',
      ],
    }}
    details={{ label: 'Details', hint: 'Describe what happened...' }}
    advice="Always record damage before returning items — it protects both you and the customer."
    call={laundryStandaloneTicketDamage}
    sends={(ticket_id, kind, details) => ({
      ticket_id,
      description: details ? `${kind}: ${details}` : kind,
    })}
    says={number => `Damage recorded for ticket #${number}`}
  />
);

/** Finished work that came back. */
export const RewashScreen = () => (
  <Mishap
    title="Flag for rewash"
    line="Work that came back. Record why — it costs you twice."
    button={['Flag for rewash', 'Flagging...']}
    kinds={{
      label: 'Reason',
      options: [
        'Still dirty',
        'Wrong items',
        'Stain not removed',
        'Shrinkage',
        'Colour bleed',
        'Other',
      ],
    }}
    details={{ label: 'Notes (optional)', hint: 'What happened?' }}
    call={laundryStandaloneTicketRewash}
    sends={(ticket_id, reason, notes) => ({ ticket_id, reason, notes })}
    says={number => `Ticket #${number} flagged for rewash`}
  />
);

/** The digits of a ticket's number, also typed as it is printed: "#1042", "LD-1042". */
const digitsOf = (number: string) => /^(?:#|LD\W?)?\s*(\d+)$/i.exec(number.trim())?.[1] ?? '';

/**
 * `P` is the payload type. It ties `sends` to `call`, so a screen whose `sends` builds the wrong
 * shape for its call does not compile.
 */
interface MishapProps<P> {
  title: string;
  line: string;
  /** What the button says, and what it says while it sends. */
  button: [label: string, busyLabel: string];
  /**
   * The chosen option's own words are what `sends` receives as `kind`, so rewording an option also
   * changes what is recorded.
   */
  kinds: { label: string; options: string[] };
  details: { label: string; hint: string };
  advice?: string;
  call: Call<P, object>;
  /**
   * Gets the details already trimmed, and '' when there are none. Damage folds both into one text,
   * "Torn" with "left sleeve" giving "Torn: left sleeve", or just "Torn" without details; rewash
   * keeps reason and notes apart.
   */
  sends: (ticket_id: number, kind: string, details: string) => P;
  /**
   * Gets the digits as typed and not the converted number, so "0042" keeps its zeros in the
   * message while `sends` gets 42.
   */
  says: (number: string) => string;
}

function Mishap<P>(props: MishapProps<P>) {
  const { title, line, button, kinds, details, advice, call, sends, says } = props;
  const { entry, bind, form } = useDraft({ number: '', kind: '', details: '' });
  // "LD-1042" and "# 1042" both become "1042". Text that does not fit becomes '', which brings up
  // the note under the field and also keeps `mishap` falsy.
  const number = digitsOf(entry.number);
  const save = useSave(call, {
    form,
    done: () => said(says(number)),
  });
  // Needs a readable number and a chosen kind. Details are not required, even where the label does
  // not say that they are optional.
  const mishap = number && entry.kind && sends(Number(number), entry.kind, entry.details.trim());
  return (
    <Page
      title={title}
      line={line}
      footer={<Button danger label={button[0]} busyLabel={button[1]} {...save.button(mishap)} />}
    >
      <Field
        label="Ticket number"
        kind="digits"
        big
        hint="e.g. 1042"
        note={entry.number && !number ? 'Type the number on the ticket, such as 1042' : undefined}
        {...bind('number')}
      />
      <Choices {...kinds} {...bind('kind')} />
      <Field {...details} kind="note" {...bind('details')} />
      <Tip tone="warn" title={advice} />
    </Page>
  );
}
