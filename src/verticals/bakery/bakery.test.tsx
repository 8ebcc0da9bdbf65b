import { walk } from '../../testing/walk';
import { app } from './app';
import { screens } from './screens';

walk('bakery', { ...app.screens, ...screens });
