/*
 * Lists the offers of a business, live ones first, and opens the offer screen to create or change
 * one. A single load is split by state, and the two parts supply the row order, the section counts
 * and the warning about having no live offer. The button for a first offer waits until the load
 * has data, so it does not appear while the answer is still unknown.
 */
import { Button, join, money, RecordList, type ScreenProps, Tip, useLoad } from '../../../kit';
import { communityOffers, type Offer } from './calls';
import { fmtDiamondWorth, ksh, shortDay } from './format';

/**
 * Whatever is not live falls into the second section, where the pill says Paused for that state
 * and Expired for any other.
 */
const isLive = (offer: Offer) => offer.state === 'live';

/** What members unlock with their diamonds. Without a live offer the business is not listed. */
export function OffersScreen({ go }: ScreenProps) {
  const offers = useLoad(communityOffers);
  const all = offers.data?.offers ?? [];
  const live = all.filter(isLive);
  const others = all.filter(offer => !isLive(offer));
  return (
    <RecordList
      title="Offers"
      line="What a member unlocks with diamonds."
      action={<Button small label="Create an offer" onPress={() => go('v1m-offer')} />}
      load={offers}
      head={() =>
        live.length ? null : (
          <Tip
            tone="warn"
            title="You are not listed without a live offer"
            body="A merchant with no live offer is a directory entry, not a participant — members have no reason to visit."
          />
        )
      }
      rows={() => [...live, ...others]}
      section={offer =>
        isLive(offer) ? `Live (${live.length})` : `Paused and expired (${others.length})`
      }
      row={offer => ({
        key: offer.id,
        title: offer.item_name,
        faint: !isLive(offer),
        lines: [
          join(
            `${ksh(offer.discount_amount_kes)} off`,
            offer.item_price && `${money(offer.item_price)} → ${money(offer.member_price)}`,
          ),
          join(redeemed(offer), offer.ends_at && `ends ${shortDay(offer.ends_at)}`),
        ],
        right: `${offer.diamond_cost} diamonds`,
        under: fmtDiamondWorth(offer.diamond_cost),
        pill: isLive(offer) ? undefined : { text: offer.state === 'paused' ? 'Paused' : 'Expired' },
        // The id makes the offer screen open in its editing form. The create buttons leave it out.
        onPress: () => go('v1m-offer', { id: offer.id }),
      })}
      empty={[
        'No offers yet',
        'Pick an item and say how much off it, and how many diamonds it costs.',
      ]}
      below={
        offers.data && !all.length ? (
          <Button label="Create your first offer" onPress={() => go('v1m-offer')} />
        ) : null
      }
    />
  );
}

/**
 * With 12 redemptions and a limit of 200 this reads "12 redeemed of 200". A limit that is missing
 * or 0 drops the second part, and a missing count reads as 0.
 */
const redeemed = ({ redemption_count, max_redemptions }: Offer) =>
  `${redemption_count ?? 0} redeemed${max_redemptions ? ` of ${max_redemptions}` : ''}`;
