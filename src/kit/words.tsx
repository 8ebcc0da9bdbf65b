import { Text, type TextProps } from 'react-native';
import { withDays } from './format';

/** Text in which a day reads as people say it, however the server wrote it. */
export const Words = ({ children, ...props }: TextProps) => (
  <Text {...props}>{typeof children === 'string' ? withDays(children) : children}</Text>
);
