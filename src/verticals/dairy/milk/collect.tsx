import { useState } from 'react';
import { useOutbox } from '../../../core/offline/useOutbox';
import {
  Button,
  Choices,
  cents,
  Field,
  isValid,
  join,
  Loaded,
  money,
  Page,
  readQuantity,
  StatGrid,
  said,
  useDraft,
  useLoad,
} from '../../../kit';
import { BANDS, bandKeys, bandName, defaultShift, litres, SHIFT_OPTIONS, SHIFTS } from '../words';
import { type Band, dairyCollect, dairyFarmers, dairyRates } from './calls';
import { FarmerPicker, farmerIn } from './farmerPicker';

/** Takes in one farmer's milk. The shift stays for the next one in the queue. */
export function DairyCollectScreen() {
  const farmers = useLoad(dairyFarmers, undefined, { keep: true });
  const rates = useLoad(dairyRates, undefined, { keep: true });
  const [shift, setShift] = useState(defaultShift);
  const { entry, bind, clear } = useDraft(
    {
      farmer_id: undefined as number | undefined,
      litres: '',
      quality_band: 'a' as Band,
    },
    { about: 'farmer_id' },
  );
  const { farmer_id, quality_band } = entry;

  const rateOf = (wanted: Band) =>
    rates.data?.rates?.find(({ band }) => band === wanted)?.rate || BANDS[wanted].rate;
  const farmer = farmerIn(farmers, farmer_id);
  const amount = readQuantity(entry.litres, 0);
  const brought = isValid(amount) ? amount : 0;
  const value = cents(brought * rateOf(quality_band));

  const save = useOutbox(dairyCollect, {
    title: milk => `${farmerIn(farmers, milk.farmer_id)?.name} · ${litres(milk.litres)}`,
    done: (answer, milk) => {
      clear();
      if (answer) farmers.reload();
      said(
        join(
          farmerIn(farmers, milk.farmer_id)?.name,
          litres(milk.litres),
          SHIFTS[milk.shift],
          bandName(milk.quality_band),
          answer ? money(answer.amount ?? value) : 'waits on this phone until it can be sent',
        ),
      );
    },
  });

  const bands = (
    <Choices
      label="Quality Band"
      {...bind('quality_band')}
      options={bandKeys.map(band => ({
        value: band,
        label: bandName(band),
        sub: `KSh ${rateOf(band)}/L`,
        fill: BANDS[band].tone,
      }))}
    />
  );

  return (
    <Page
      title="Record collection"
      line="Farmer, litres, shift, quality band."
      footer={
        <Button
          label={
            !farmer
              ? 'Select a farmer first'
              : brought
                ? `Record collection · ${money(value)}`
                : 'Enter litres first'
          }
          {...save.button(
            farmer && brought && { farmer_id: farmer.id, litres: brought, shift, quality_band },
          )}
        />
      }
    >
      <FarmerPicker farmers={farmers} {...bind('farmer_id')} />
      {farmer ? (
        <>
          <Field big autoFocus label="Litres" kind="quantity" hint="Litres" {...bind('litres')} />
          <Choices label="Shift" options={SHIFT_OPTIONS} value={shift} onChange={setShift} />
          {/* Without a network one warning is enough: the farmers' above. */}
          {farmers.failure && rates.data ? bands : <Loaded load={rates}>{() => bands}</Loaded>}
          {brought ? (
            <StatGrid
              stats={[
                {
                  label: 'Value',
                  value: money(value),
                  sub: `${brought}L x KSh ${rateOf(quality_band)}/L`,
                },
              ]}
            />
          ) : null}
        </>
      ) : null}
    </Page>
  );
}
DairyCollectScreen.needs = [dairyFarmers, dairyRates];
