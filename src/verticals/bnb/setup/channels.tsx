import type { ScreenProps } from '../../../kit';
import { bnbChannels, bnbSaveChannel } from './calls';
import { KeepList } from './keep';

/** The sites that send guests, and what they take for it. */
export const OtaChannelsScreen = ({ me }: ScreenProps) => (
  <KeepList
    me={me}
    title="OTA Channels"
    one="OTA Channel"
    load={bnbChannels}
    save={bnbSaveChannel}
    empty="No OTA channels configured."
    fields={{
      name: { label: 'Channel Name *', need: 'Name is required', hint: 'e.g. Airbnb' },
      commission_rate: {
        label: 'Commission Rate (%)',
        kind: 'quantity',
        ifEmpty: 0,
        hint: '15',
        start: '15',
      },
      payout_method: {
        label: 'Payout Method',
        start: 'mpesa',
        options: [
          { value: 'mpesa', label: 'M-Pesa' },
          { value: 'bank', label: 'Bank' },
        ],
      },
    }}
    row={channel => ({
      title: channel.name,
      lines: [`Payout: ${channel.payout_method === 'mpesa' ? 'M-Pesa' : 'Bank'}`],
      right: `${channel.commission_rate}%`,
    })}
  />
);
