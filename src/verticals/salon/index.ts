/** One file for both apps of this kind: what two files share would come with everybody's first page. */
export { app } from './app';
export { app as standalone } from './standalone/app';
