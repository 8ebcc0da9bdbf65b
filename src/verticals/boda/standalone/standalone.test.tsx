import { walk } from '../../../testing/walk';
import { app } from './app';

walk('boda', app.screens);
