import { useState } from 'react';
import { Platform, StyleSheet, Text } from 'react-native';
import type { Call } from '../../api/call';
import { ask, Button, FONT, FormCard, Loaded, Page, useLoad, useSave, useTheme } from '../../kit';

/** All that the server said, as it came. */
function Whole({ answer }: { answer: unknown }) {
  const theme = useTheme();
  return (
    <FormCard>
      <Text selectable style={[styles.text, { color: theme.ink }]}>
        {JSON.stringify(answer, null, 2)}
      </Text>
    </FormCard>
  );
}

interface RawProps<P> {
  title: string;
  line: string;
  call: Call<P, object>;
  params: P;
}

function Raw<P>({ title, line, call, params }: RawProps<P>) {
  const load = useLoad(call, params, { refused: 'Failed to load' });
  return (
    <Page title={title} line={line}>
      <Loaded load={load}>{answer => <Whole answer={answer} />}</Loaded>
    </Page>
  );
}

/**
 * A screen that prints what the server answers, as text. It is meant so: these screens promise to show all
 * of it, whatever it holds.
 */
export const raw = (title: string, line: string, call: Call<void, object>) => ({
  title,
  screen: () => <Raw title={title} line={line} call={call} params={undefined} />,
});

/** The same about one record, whose id is handed to it under this name. */
export const rawAbout = <K extends string>(
  id: K,
  title: string,
  line: string,
  call: Call<Record<K, number>, object>,
) => ({
  title,
  ids: [id],
  screen: (props: Record<K, number>) => (
    <Raw title={title} line={line} call={call} params={{ [id]: props[id] } as Record<K, number>} />
  ),
});

interface ActionProps {
  title: string;
  line: string;
  call: Call<void, object>;
}

function Action({ title, line, call }: ActionProps) {
  const [answer, setAnswer] = useState<object>();
  const save = useSave(call, { refused: 'Failed to load', done: setAnswer });
  const start = async () => {
    if (await ask(`${title}?`, line)) save.send();
  };
  return (
    <Page title={title} line={line}>
      <Button label={title} busyLabel="Sending..." busy={save.sending()} onPress={start} />
      {answer ? <Whole answer={answer} /> : null}
    </Page>
  );
}

/** The same for what the server does: only when somebody asks for it. */
export const rawAction = (title: string, line: string, call: Call<void, object>) => ({
  title,
  screen: () => <Action title={title} line={line} call={call} />,
});

const styles = StyleSheet.create({
  text: {
    fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }),
    fontSize: FONT.sm,
    lineHeight: 20,
  },
});
