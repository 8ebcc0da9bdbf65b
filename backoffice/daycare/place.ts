/*
 * Builds what the daycare holds beside its children's records, as one new object for each call of
 * openPlace. The menu turns DISHES round: that table is written by meal, while the result is
 * looked up by weekday and then by meal. Dates count from today, so the certificates keep the same
 * distance from their expiry whenever the program starts.
 */
import type { WeekMenu } from '../../src/verticals/daycare/care/calls';
import { day } from '../practice';

/** What the kitchen cooks: the days side by side, a meal a line. */
const DISHES: Record<string, string[]> = {
  breakfast: ['Uji and bread', 'Tea and mandazi', 'Uji and egg', 'Milk and bread', 'Uji'],
  'snack am': ['Banana', 'Pawpaw', 'Mango', 'Orange', 'Banana'],
  lunch: ['Rice and beans', 'Ugali and sukuma', 'Githeri', 'Rice and ndengu', 'Pilau'],
  'snack pm': ['Yoghurt', 'Groundnuts', 'Yoghurt', 'Sweet potato', ''],
  tea: ['Tea and bread', 'Milk', 'Tea and bread', 'Milk', 'Cake'],
};

/**
 * The weekday's index i picks the dish, so 'tue' (i = 1) has 'Ugali and sukuma' for lunch. A list
 * shorter than five gives '' for the days left over. The days are new objects, so writing a dish
 * into the menu leaves DISHES as it was.
 */
const writeMenu = (): WeekMenu =>
  Object.fromEntries(
    ['mon', 'tue', 'wed', 'thu', 'fri'].map((weekday, i) => [
      weekday,
      Object.fromEntries(Object.entries(DISHES).map(([meal, dishes]) => [meal, dishes[i] ?? ''])),
    ]),
  );

/** What the daycare has beside its children: papers, buses, texts and a kitchen. */
export function openPlace() {
  // day counts back from today, so a negative number lies ahead: day(-19) runs out in 19 days,
  // day(8) ran out 8 days ago.
  const certificates = [
    { staff_id: 2, name: 'First aid', expires: day(-220) },
    { staff_id: 3, name: 'First aid', expires: day(-19) },
    { staff_id: 4, name: 'Food handling', expires: day(8) },
    { staff_id: 1, name: 'Childcare diploma', expires: day(-900) },
  ];
  const routes = [
    {
      id: 1,
      name: 'South B and Hazina',
      driver: 'Musa Barasa',
      vehicle: 'KDA 214T',
      stops: [
        { id: 1, name: 'Hazina gate', time: '06:50' },
        { id: 2, name: 'Plainsview shops', time: '07:05' },
        { id: 3, name: 'Daycare', time: '07:25' },
      ],
    },
    {
      id: 2,
      name: 'Imara Daima',
      driver: '',
      vehicle: 'KCX 680B',
      stops: [
        { id: 4, name: 'Imara station', time: '06:40' },
        { id: 5, name: 'Daycare', time: '07:30' },
      ],
    },
  ];
  const templates = [
    {
      id: 1,
      name: 'Early closing',
      body: 'We close at 1 pm this Friday. Please fetch your child in time.',
    },
    {
      id: 2,
      name: 'Fees reminder',
      body: 'The fees for this term are due. Thank you for paying in time.',
    },
    { id: 3, name: 'Visit day', body: 'You are welcome to our visit day on Saturday from 9 am.' },
  ];
  return { certificates, routes, templates, menu: writeMenu() };
}
