import { walk } from '../../testing/walk';
import { screens } from './app';

walk('schooltransport', screens, { parentStatement: { phone: '+254722000701' } });
