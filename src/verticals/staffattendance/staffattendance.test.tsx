import { walk } from '../../testing/walk';
import { screens } from './app';

walk('staffattendance', screens);
