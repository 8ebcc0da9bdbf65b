/** One file for both apps of this kind: what two files share would come with everybody's first page. */
export { screens } from './screens';
export { app } from './standalone/app';
