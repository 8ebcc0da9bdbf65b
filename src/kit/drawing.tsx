/** A phone draws lines with a library; a browser knows how by itself. */
export { Path, Svg } from 'react-native-svg';
