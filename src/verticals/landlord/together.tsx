/*
 * Puts the rent summary above a list of tenants and lets a payment be recorded from a tenant's
 * row. Summary and tenants are two loads, each shown by its own part of the page. A row starts as
 * the shared `tenantRow` and then replaces its lines and the amount on the right, so the spread
 * has to come first.
 */
import {
  Button,
  join,
  Loaded,
  may,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
  wholeAmount,
} from '../../kit';
import { landlordSummary, landlordTenants } from './calls';
import { tenantRow, tenantSearch } from './looks';
import { paymentForm } from './payments';
import { UnitsScreen } from './portfolio';

/** The rent at a glance, for a business that also does something else. */
export function DashboardScreen({ link, me }: ScreenProps) {
  const summary = useLoad(landlordSummary);
  const tenants = useLoad(landlordTenants);
  const form = paymentForm();
  // Without this right the two sums of money drop out and occupancy stays. A rate of 0 still shows
  // as 0%, since only undefined hides it.
  const seesTotals = may('business', me);
  return (
    <RecordList
      title="Rent"
      line={list => `${list.length} tenants`}
      action={<Button small label="Units" onPress={link('landlord-units')} />}
      above={
        <Loaded load={summary}>
          {({ collected, outstanding, occupancy_rate: rate }) => (
            <StatGrid
              stats={[
                seesTotals && { label: 'Collected', value: wholeAmount(collected), tone: 'good' },
                seesTotals && {
                  label: 'Outstanding',
                  value: wholeAmount(outstanding),
                  tone: 'warn',
                },
                rate !== undefined && { label: 'Occupancy', value: `${rate}%` },
              ]}
            />
          )}
        </Loaded>
      }
      load={tenants}
      empty="No tenants yet"
      search={tenantSearch}
      row={tenant => ({
        ...tenantRow(tenant),
        lines: [
          join(tenant.unit, `Rent: ${wholeAmount(tenant.rent)}`),
          `Last paid: ${tenant.last_payment || '-'}`,
        ],
        right: wholeAmount(tenant.arrears),
      })}
      openLabel="Record payment"
      open={form}
    />
  );
}

/**
 * The wording stands after the spread, so it wins over props of the same name.
 */
export const LandlordUnitsScreen = (screen: ScreenProps) => (
  <UnitsScreen {...screen} empty="No units added" add="+ Add unit" />
);
