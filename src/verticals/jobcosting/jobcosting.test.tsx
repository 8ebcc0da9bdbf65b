import { walk } from '../../testing/walk';
import { screens } from './app';

walk('jobcosting', screens);
