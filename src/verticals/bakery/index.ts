/** One file for both: what two files share would come with everybody's first page. */
export { app } from './app';
export { screens } from './screens';
