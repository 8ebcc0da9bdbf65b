import type { VerticalApp } from '../../kit';

export const app: VerticalApp = { screens: {}, start: '' };
