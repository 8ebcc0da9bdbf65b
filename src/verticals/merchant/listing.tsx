/*
 * Shows whether the shop is on the community map and lets the owner list it, remove it or edit its
 * details. All of this goes through `merchantListing`: an empty object loads the listing, `active`
 * alone switches it, and the form saves hours and diamonds. The screen shows either the form or
 * the summary, depending on `editing`.
 */
import {
  Button,
  EntryForm,
  FormCard,
  Lines,
  Loaded,
  Note,
  Page,
  said,
  Tip,
  useLoad,
  useOpenHere,
  useSave,
} from '../../kit';
import { merchantListing } from './calls';

/** The shop on the community map. An agent has to verify it first. */
export function ListingScreen() {
  const listing = useLoad(merchantListing, {});
  // Holds "form" while the details are being edited; closing the form sets it back to undefined
  // and brings the summary back.
  const [editing, edit] = useOpenHere();
  // The button sends the opposite of the current `active`. A listed shop can be removed even
  // without verification, but an unlisted one needs `agent_verified` first; without it the button
  // gets no request and the note below explains why.
  const change = useSave(merchantListing, {
    refused: 'Could not change your listing right now.',
    done: (_, { active }) => said(active ? 'Listed on the map.' : 'Removed from the map.'),
  });
  return (
    <Page title="Listing" line="How people nearby find your shop">
      <Loaded load={listing} failed="Could not load your listing">
        {({ listing: shop = {} }) =>
          editing ? (
            <FormCard>
              <EntryForm
                record={shop}
                fields={{
                  hours: { label: 'Opening hours', kind: 'note', hint: 'Mon–Sat 7am–6pm' },
                  accepts_diamonds: { label: 'Accept diamonds', kind: 'toggle' },
                }}
                call={merchantListing}
                button="Save"
                done={() => ['Listing saved.']}
                onClose={() => edit(undefined)}
              />
            </FormCard>
          ) : (
            <>
              {shop.agent_verified ? null : (
                <Tip tone="warn" title="Get verified by a Pelivox agent to appear on the map." />
              )}
              <Lines
                lines={[
                  {
                    label: 'Status',
                    value: shop.active ? 'Listed' : 'Not listed',
                    tone: shop.active ? 'good' : 'dim',
                  },
                  { label: 'Accepts diamonds', value: shop.accepts_diamonds ? 'Yes' : 'No' },
                  { label: 'Hours', value: shop.hours || 'Not set' },
                ]}
              />
              <Button
                label={shop.active ? 'Remove from map' : 'List on map'}
                {...change.button((shop.active || shop.agent_verified) && { active: !shop.active })}
              />
              {shop.active || shop.agent_verified ? null : (
                <Note>A Pelivox agent has to verify your shop before it can go on the map.</Note>
              )}
              <Button secondary label="Edit listing details" onPress={() => edit('form')} />
            </>
          )
        }
      </Loaded>
    </Page>
  );
}
