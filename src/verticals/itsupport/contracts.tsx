import {
  Button,
  choicesOf,
  EntryForm,
  type FormProps,
  Loaded,
  Picker,
  RecordList,
  StatGrid,
  sum,
  useDraft,
  useLoad,
  wholeMoney,
} from '../../kit';
import { itClients, itContractCreate, itContracts, itUtilization } from './calls';
import { CLIENT_SEARCH, usedTone } from './looks';

/** Who has bought hours, and how many are used. */
export const ContractsScreen = () => (
  <RecordList
    title="Contracts"
    load={useLoad(itContracts)}
    empty="No contracts"
    search={CLIENT_SEARCH}
    add={{
      label: '+ New Contract',
      form: onClose => <ContractForm onClose={onClose} />,
    }}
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
  const { entry, bind, form } = useDraft({ client_id: undefined as number | undefined });
  const client = clients.data?.find(({ id }) => id === entry.client_id);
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
      {client ? (
        <EntryForm
          id={client.id}
          onClose={onClose}
          fields={{
            name: {
              label: 'Contract Name',
              hint: 'e.g. Monthly Support',
              start: `${client.name} Retainer`,
            },
            hours_per_cycle: {
              label: 'Hours per Month',
              kind: 'quantity',
              start: 10,
              need: 'Enter the hours per month',
            },
            monthly_fee: {
              label: 'Monthly Fee (KSh)',
              kind: 'amount',
              ifEmpty: 0,
              hint: 'e.g. 25000',
            },
            rate_per_hour: {
              label: 'Rate per Hour (KSh)',
              kind: 'amount',
              ifEmpty: 0,
              hint: 'e.g. 2500',
            },
          }}
          form={form}
          call={itContractCreate}
          entry={({ name, ...terms }) => ({
            client_id: client.id,
            name: name || undefined,
            ...terms,
          })}
          button="Create Contract"
          busyLabel="Creating..."
          refused="Could not create contract"
          done={({ contract }) => [
            'Contract Created',
            contract && `Contract created for ${contract.client_name}`,
          ]}
        />
      ) : (
        <Button secondary label="Cancel" onPress={onClose} />
      )}
    </>
  );
}

/** The hours of each contract against what was sold. */
export const UtilizationScreen = () => (
  <RecordList
    title="Contract Utilization"
    line="The feature that pays for this app"
    load={useLoad(itUtilization)}
    head={contracts => {
      const unbilled = sum(contracts, ({ overage_value }) => overage_value);
      return unbilled > 0 ? (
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
