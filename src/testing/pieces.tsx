import { screen } from '@testing-library/react-native';
import { type ComponentType, createElement } from 'react';

type Props = Record<string, never>;
type Kit = Record<string, ComponentType<Props>>;

/** Marks where these pieces of the kit stand on a page, with what the screen gave them. */
export const marked = (kit: Kit, ...names: string[]): Kit => {
  const mark = (name: string, Piece: ComponentType<Props>) => (props: Props) => (
    <>
      {createElement('Mark', { testID: `piece:${name}`, props })}
      <Piece {...props} />
    </>
  );
  const pieces = names.map(name => [name, mark(name, kit[name] as ComponentType<Props>)]);
  return { ...kit, ...Object.fromEntries(pieces) };
};

/** Those that stand there, from the top. */
export const piecesOf = <P,>(...names: string[]) =>
  screen.queryAllByTestId(new RegExp(`^piece:(${names.join('|')})$`)).map(({ props }) => ({
    name: String(props.testID).slice('piece:'.length),
    props: props.props as P,
  }));
