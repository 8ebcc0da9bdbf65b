import { walk } from '../../testing/walk';
import { app } from './app';

walk('itsupport', app.screens);
