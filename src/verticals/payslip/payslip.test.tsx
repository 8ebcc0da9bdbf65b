import { screen } from '@testing-library/react-native';
import { openScreen, press, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';

jest.mock('./files', () => ({ shareFile: jest.fn(), keepFile: jest.fn() }));

walk('payslip', app.screens);
