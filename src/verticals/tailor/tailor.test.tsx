import { walk } from '../../testing/walk';
import { app } from './app';
import { screens as hostScreens } from './host/screens';

const screens = { ...app.screens, ...hostScreens };

walk('tailor', screens);
