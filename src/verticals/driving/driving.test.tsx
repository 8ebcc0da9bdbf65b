/*
 * Runs the shared walk over the driving app's screen table.
 */
import { walk } from '../../testing/walk';
import { screens } from './screens';

walk('driving', screens);
