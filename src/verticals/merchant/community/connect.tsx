/*
 * Stands between the directory's screens and a business that may not be connected yet. onListing
 * wraps a screen and picks what to show from the demo switch, the kept code and the person's role.
 * ConnectScreen checks a typed code with the directory and hands it to keepCode, which tells the
 * listeners behind useCode, so a wrapped screen replaces the form without any navigation.
 */
import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isWeb, settings } from '../../../api/settings';
import {
  Button,
  ErrorLine,
  Field,
  may,
  Note,
  Page,
  Rows,
  type ScreenProps,
  said,
  useDraft,
  useSave,
  Waiting,
} from '../../../kit';
import { business, checkCode, isDemo, NOT_CONNECTED, onDemo } from './client';
import { keepCode, useCode } from './code';
import { openSamples } from './samples';

// Runs when this module is loaded, which hands over the opener of the samples before a wrapped
// screen is drawn.
onDemo(openSamples);

/** A screen that lives on the directory. Until the business is connected, it asks for the code. */
export const onListing = <P extends ScreenProps>(Screen: ComponentType<P>) =>
  function OnListing(props: P) {
    // Read before the branches, since React needs hooks to run in the same order on each render.
    // The demo is tested next, so it shows its screen whatever the code is.
    const code = useCode();
    if (isDemo())
      return (
        <View style={styles.fill}>
          <View style={styles.mark}>
            <Note>Sample data: these are not your figures.</Note>
          </View>
          <Screen {...props} />
        </View>
      );
    // Undefined means the store has not been read yet, and an empty string means there is no code.
    // Treating both alike would flash the form at a connected business on each start.
    if (code === undefined) return <Waiting />;
    if (code) return <Screen {...props} />;
    if (may('owner', props.me)) return <ConnectScreen />;
    return (
      <Page title="Not connected yet">
        <Note>Ask the owner to connect the listing.</Note>
      </Page>
    );
  };

/** Joins the business to its listing on the community directory, with the code from its agent. */
export function ConnectScreen() {
  const connected = Boolean(useCode());
  // Taken at render, so the code is filed under the business that this form was drawn for, even if
  // another one is current when the answer comes.
  const owner = business();
  const {
    entry: { secret },
    bind,
    form,
  } = useDraft({ secret: '' });
  const [wrong, setWrong] = useState<string>();
  const connect = useSave(checkCode, {
    form,
    // The code is kept only after the check has succeeded, and it is the one that was sent, not
    // what the field holds by then.
    done: (_, sent) => {
      keepCode(sent.code, owner);
      setWrong(undefined);
      said('Connected. Your wallet, redemptions and counter QR are live.');
    },
    // Only a refusal with the NOT_CONNECTED code blames the code itself. Any other failure, also
    // one without a refusal, is put down to the connection.
    failed: ({ refusal }) =>
      setWrong(
        refusal?.code === NOT_CONNECTED
          ? 'That code was not accepted. Check it with your Pelivox agent.'
          : 'Could not reach the community directory. Check your connection and try again.',
      ),
  });
  const host = settings.communityUrl.replace(/^https?:\/\//, '');
  // A blank or all-space entry gives an empty string instead of a body, so there is no code to
  // check.
  const button = connect.button(secret.trim() && { code: secret.trim() });
  const disconnect = () => {
    // Without arguments this stores an empty code for the current business, which turns this
    // screen back into the form.
    keepCode();
    said('Disconnected. The community screens will stop loading.');
  };

  return (
    <Page
      title="Connect listing"
      line="Your community listing — wallet, redemptions and counter QR — lives on Pelivox Community, which is a separate account from this shop's login. Your community code links the two."
    >
      <Rows
        rows={[
          {
            title: 'Community directory',
            lines: [`Directory: ${host || 'same origin'}`],
            pill: connected
              ? { text: 'Connected', ink: 'good' }
              : { text: 'Not connected', ink: 'warn' },
          },
        ]}
      />
      {connected ? (
        <>
          <Note>
            This business is connected. Disconnecting only removes the code from this device. It
            does not close your listing or touch your wallet.
          </Note>
          <Button secondary label="Disconnect" onPress={disconnect} />
        </>
      ) : (
        <>
          <Field
            label="Enter your community code"
            kind="secret"
            hint="Paste the code"
            note={`Ask your Pelivox agent for it. It is issued once your directory listing is approved.${isWeb ? ' A browser forgets it when you close this tab.' : ''}`}
            onSubmit={button.onPress}
            {...bind('secret')}
          />
          <ErrorLine>{wrong}</ErrorLine>
          <Button label="Connect" busyLabel="Checking…" {...button} />
        </>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  mark: { padding: 16, paddingBottom: 0 },
});
