import { walk } from '../../testing/walk';
import { app } from './app';
import { screens } from './host/screens';

walk('gym', screens);
walk('gym', app.screens);
