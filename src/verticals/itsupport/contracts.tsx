/*
 * Lists the hour contracts of clients, creates new ones, and compares hours used with hours sold.
 * Both lists draw the used percentage three times from one value, as the bar, the text and the
 * tone, with a missing percentage counted as 0. The form keeps raw text in a draft, turns it into
 * numbers on each render, and gives the save button a complete request or something falsy.
 * Permissions are asked twice: for the button that adds a contract and for the total of unbilled
 * hours.
 */
import {
  choicesOf,
  Field,
  FormButtons,
  type FormProps,
  isValid,
  Loaded,
  may,
  Picker,
  RecordList,
  readAmount,
  readQuantity,
  type ScreenProps,
  StatGrid,
  said,
  sum,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../kit';
import { itClients, itContractCreate, itContracts, itUtilization } from './calls';
import { CLIENT_SEARCH, usedTone } from './looks';

/** Who has bought hours, and how many are used. */
export const ContractsScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Contracts"
    load={useLoad(itContracts)}
    empty="No contracts"
    search={CLIENT_SEARCH}
    add={
      may(itContractCreate.for, me) && {
        label: '+ New Contract',
        form: onClose => <ContractForm onClose={onClose} />,
      }
    }
    row={({ id, client_name, name, utilization_pct = 0, ...contract }) => ({
      key: id,
      title: client_name,
      lines: [name, `${contract.hours_used}h / ${contract.hours_per_cycle}h`],
      share: utilization_pct,
      shareTone: usedTone(utilization_pct),
      right: `${utilization_pct}%`,
      rightTone: usedTone(utilization_pct),
      under: `${wholeMoney(contract.monthly_fee)}/mo`,
    })}
  />
);

function ContractForm({ onClose }: FormProps) {
  const clients = useLoad(itClients, {});
  // Everything typed belongs to the chosen client: `about` ties the draft to `client_id`, so a
  // name or rate entered for one client is gone once another is picked. The amounts stay text
  // here, because a half-typed number has to be kept as it is.
  const { entry, bind, form } = useDraft(
    {
      client_id: undefined as number | undefined,
      name: undefined as string | undefined,
      hours: '10',
      fee: '',
      rate: '',
    },
    { about: 'client_id' },
  );
  const save = useSave(itContractCreate, {
    form,
    refused: 'Could not create contract',
    done: ({ contract }) => {
      // The reply may lack the contract; the message then has its title alone, and the form closes
      // all the same.
      said('Contract Created', contract && `Contract created for ${contract.client_name}`);
      onClose();
    },
  });
  const { client_id } = entry;
  const client = clients.data?.find(({ id }) => id === client_id)?.name;
  // Undefined means the name was never touched, so it follows the client: "Grace Njeri" gives
  // "Grace Njeri Retainer". `??` and not `||` matters, since a name the user has emptied is '' and
  // must not spring back while typing. A blank name is sent as undefined.
  const name = entry.name ?? (client ? `${client} Retainer` : '');
  const hours_per_cycle = readQuantity(entry.hours);
  // A fee left empty counts as 0, as does the rate below, so neither blocks the button. "18,000"
  // is read as 18000. The hours have no such fallback and start from "10" instead.
  const monthly_fee = readAmount(entry.fee, 0);
  const rate_per_hour = readAmount(entry.rate, 0);
  return (
    <>
      <Loaded load={clients} failed="Could not load the clients">
        {list => (
          <Picker
            label="Client"
            hint="Search clients..."
            empty="No clients"
            most={4}
            options={choicesOf(list, ({ phone }) => phone)}
            {...bind('client_id')}
          />
        )}
      </Loaded>
      <Field label="Contract Name" hint="e.g. Monthly Support" {...bind('name')} value={name} />
      <Field label="Hours per Month" kind="quantity" {...bind('hours')} />
      <Field label="Monthly Fee (KSh)" kind="amount" hint="e.g. 25000" {...bind('fee')} />
      <Field label="Rate per Hour (KSh)" kind="amount" hint="e.g. 2500" {...bind('rate')} />
      <FormButtons
        label="Create Contract"
        busyLabel="Creating..."
        {...save.button(
          client_id &&
            isValid(hours_per_cycle) &&
            isValid(monthly_fee) &&
            isValid(rate_per_hour) && {
              client_id,
              name: name.trim() || undefined,
              hours_per_cycle,
              monthly_fee,
              rate_per_hour,
            },
        )}
        onCancel={onClose}
      />
    </>
  );
}

/** The hours of each contract against what was sold. */
export const UtilizationScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Contract Utilization"
    line="The feature that pays for this app"
    load={useLoad(itUtilization)}
    head={contracts => {
      // The total covers the whole loaded list, and the card needs both a sum above zero and the
      // `business` permission. Without that permission the rows still show the overage of each
      // contract.
      const unbilled = sum(contracts, ({ overage_value }) => overage_value);
      return unbilled > 0 && may('business', me) ? (
        <StatGrid
          stats={[
            {
              label: 'Unbilled Overage',
              value: wholeMoney(unbilled),
              sub: 'Hours given away beyond contract terms',
              tone: 'bad',
            },
          ]}
        />
      ) : null;
    }}
    empty="No active contracts"
    row={({ id, client_name, hours_sold, hours_used, utilization_pct = 0, ...over }) => ({
      key: id,
      title: client_name,
      lines: [
        `${hours_sold}h sold · ${hours_used}h used`,
        over.overage_hours ? `${over.overage_hours}h over` : undefined,
      ],
      share: utilization_pct,
      shareTone: usedTone(utilization_pct),
      right: `${utilization_pct}%`,
      rightTone: usedTone(utilization_pct),
      under: over.overage_value ? `Overage value: ${wholeMoney(over.overage_value)}` : undefined,
      underTone: 'bad',
    })}
  />
);
