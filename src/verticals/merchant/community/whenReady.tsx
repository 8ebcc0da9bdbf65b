import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { Loaded, SectionLabel, Tip } from '../../../kit';
import { isNotReady } from './client';

type WhenReadyProps<A> = ComponentProps<typeof Loaded<A>> & {
  /** Stands over the notice; the content brings its own. */
  label?: string;
};

/** Like `Loaded`. What the directory has no path for yet can't be retried: it is no fault. */
export const WhenReady = <A,>({ label, ...props }: WhenReadyProps<A>) =>
  isNotReady(props.load.failure) ? (
    <View>
      {label ? <SectionLabel>{label}</SectionLabel> : null}
      <Tip title="Not ready yet" body={props.load.failure} />
    </View>
  ) : (
    <Loaded {...props} />
  );
