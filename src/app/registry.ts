import type { ScreenTable, Tab, VerticalApp } from '../kit';

/** What the host shell shows beside the screens of this kind. */
export interface Shell {
  landing: string;
  tabs: readonly Tab[];
  cta: { label: string; target: string };
  /** What people look for most, and the list where they find it. */
  search: { label: string; target: string };
  roleNote: string;
}

/** All that the app knows of a kind of business before it loads the rest. */
export interface Vertical {
  module: string;
  title: string;
  /** Names that open it in a demo link. */
  demo?: readonly string[];
  /** Its tabs in the host shell, for a kind that lives there. */
  shell?: Shell;
  /** Its screens there. */
  screens?: () => Promise<{ screens: ScreenTable }>;
  /** Its app with a frame of its own; for a kind of the host shell, what a demo link opens. */
  app?: () => Promise<{ app: VerticalApp }>;
}

/** `tabs('record Record', …)` reads shorter than twenty records do. */
const tabs = (...list: string[]): Tab[] =>
  list.map(text => {
    const [key = '', ...label] = text.split(' ');
    return { key, label: label.join(' ') };
  });

/**
 * Every kind of business, most important first: where a business runs several, it opens with the first.
 */
export const registry: readonly Vertical[] = [
  {
    module: 'pelivox_dairy',
    title: 'Dairy',
    demo: ['dairy', 'dairycollection'],
    shell: {
      landing: 'dairy',
      tabs: tabs(
        'dairy-collect Record',
        'dairy Today',
        'dairy-farmers Farmers',
        'dairy-statement Statement',
      ),
      cta: { label: 'Record collection', target: 'dairy-collect' },
      search: { label: 'Search a farmer', target: 'dairy-farmers' },
      roleNote:
        'A clerk records collections and sees his own shift. Only the owner sees the payout.',
    },
    screens: () => import('../verticals/dairy'),
    app: () => import('../verticals/dairy'),
  },
  {
    module: 'pelivox_laundry',
    title: 'Laundry',
    demo: ['laundry', 'laundrydrycleaning'],
    shell: {
      landing: 'laundry-dashboard',
      tabs: tabs(
        'laundry-intake Intake',
        'laundry-rack Rack',
        'laundry-today Today',
        'laundry-uncollected Uncollected',
      ),
      cta: { label: 'New ticket', target: 'laundry-intake' },
      search: { label: 'Search a ticket or customer', target: 'laundry-rack' },
      roleNote:
        'Staff take in and hand out. Only the owner sees the money and what is still on the shelf.',
    },
    screens: () => import('../verticals/laundry/screens'),
    app: () => import('../verticals/laundry/standalone/app'),
  },
  {
    module: 'pelivox_bnb',
    title: 'Guest house',
    demo: ['bnb', 'bnbmanagement'],
    shell: {
      landing: 'bnb',
      tabs: tabs('bnb Today', 'bnb-board Rooms', 'bnb-checkin Check in', 'bnb-revpar RevPAR'),
      cta: { label: 'Check in', target: 'bnb-checkin' },
      search: { label: 'Search a guest or room', target: 'bnb-board' },
      roleNote: 'Desk staff check guests in and out. Only the owner sees revenue per room.',
    },
    screens: () => import('../verticals/bnb/screens'),
    app: () => import('../verticals/bnb/screens'),
  },
  {
    module: 'pelivox_boda',
    title: 'Boda fleet',
    demo: ['boda', 'bodafleet'],
    shell: {
      landing: 'boda',
      tabs: tabs('boda-remit Record', 'boda Today', 'boda-riders Riders', 'boda-arrears Arrears'),
      cta: { label: 'Record remittance', target: 'boda-remit' },
      search: { label: 'Search a rider or plate', target: 'boda-riders' },
      roleNote: 'A rider sees his own day. Only the owner sees who is behind.',
    },
    screens: () => import('../verticals/boda'),
    app: () => import('../verticals/boda'),
  },
  {
    module: 'pelivox_daycare',
    title: 'Daycare',
    demo: ['daycare', 'daycaretuition'],
    shell: {
      landing: 'daycare',
      tabs: tabs(
        'daycare-checkin Check in',
        'daycare-checkout Check out',
        'daycare-onsite On site',
        'daycare Fees',
        'daycare-arrears Arrears',
      ),
      cta: { label: 'Check in', target: 'daycare-checkin' },
      search: { label: 'Search a child or parent', target: 'daycare-checkin' },
      roleNote: 'A teacher sees her own room. Only the owner sees fees and arrears.',
    },
    screens: () => import('../verticals/daycare'),
    app: () => import('../verticals/daycare'),
  },
  {
    module: 'pelivox_courier',
    title: 'Courier',
    demo: ['courier', 'courierlastmile'],
    shell: {
      landing: 'courier',
      tabs: tabs(
        'courier-record Record',
        'courier-board Board',
        'courier-money Money',
        'courier-cod-recon COD',
      ),
      cta: { label: 'Record parcel', target: 'courier-record' },
      search: { label: 'Search a parcel or tracking number', target: 'courier-board' },
      roleNote:
        'A rider sees his own deliveries and his own COD. Only the owner sees the reconciliation.',
    },
    screens: () => import('../verticals/courier'),
    app: () => import('../verticals/courier'),
  },
  {
    module: 'pelivox_equipment',
    title: 'Equipment hire',
    demo: ['equipment', 'equipmenthire'],
    shell: {
      landing: 'equipment',
      tabs: tabs(
        'equipment Today',
        'equipment-book Book out',
        'equipment-return Return',
        'equipment-availability Free',
      ),
      cta: { label: 'Book out', target: 'equipment-book' },
      search: { label: 'Search an item or customer', target: 'equipment-customers' },
      roleNote: 'Crew dispatch and count back in. Only the owner sees deposits and damage.',
    },
    screens: () => import('../verticals/equipment'),
    app: () => import('../verticals/equipment'),
  },
  {
    module: 'pelivox_salon',
    title: 'Salon',
    demo: ['salon', 'salonbarbershop'],
    shell: {
      landing: 'salon',
      tabs: tabs(
        'salon-record Record',
        'salon-overview Today',
        'salon-diary Diary',
        'salon-variance Variance',
      ),
      cta: { label: 'Record a session', target: 'salon-record' },
      search: { label: 'Search a client', target: 'salon-clients' },
      roleNote:
        'A stylist sees her own diary and her own earnings. Only the owner sees the variance.',
    },
    screens: () => import('../verticals/salon'),
    app: () => import('../verticals/salon'),
  },
  {
    module: 'pelivox_water',
    title: 'Water delivery',
    shell: {
      landing: 'water',
      tabs: tabs(
        'water-sell Sell',
        'water Today',
        'water-rounds Rounds',
        'water-container-recon Containers',
      ),
      cta: { label: 'Record sale', target: 'water-sell' },
      search: { label: 'Search a customer', target: 'water-customers' },
      roleNote: 'A rider sees his own round. Only the owner sees the containers and the money.',
    },
    screens: () => import('../verticals/water/screens'),
  },
  {
    module: 'pelivox_container',
    title: 'Container deposits',
    demo: ['containertracker', 'containers'],
    shell: {
      landing: 'ct',
      tabs: tabs('ct Today', 'ct-issue Issue', 'ct-return Return', 'ct-out Out'),
      cta: { label: 'Issue containers', target: 'ct-issue' },
      search: { label: 'Search a customer or container', target: 'ct-customers' },
      roleNote: 'Staff issue and take back. Only the owner sees what is still out there.',
    },
    screens: () => import('../verticals/container/screens'),
    app: () => import('../verticals/container/screens'),
  },
  {
    module: 'pelivox_bakery',
    title: 'Bakery',
    demo: ['bakery', 'bakerycosting'],
    app: () => import('../verticals/bakery/app'),
  },
  {
    module: 'pelivox_gym',
    title: 'Gym',
    demo: ['gym', 'gymfitness'],
    app: () => import('../verticals/gym/app'),
  },
  {
    module: 'pelivox_landlord',
    title: 'Landlord',
    demo: ['landlord', 'smalllandlord'],
    app: () => import('../verticals/landlord/app'),
  },
  {
    module: 'pelivox_tailor',
    title: 'Tailoring',
    demo: ['tailor'],
    app: () => import('../verticals/tailor/app'),
  },
  {
    module: 'pelivox_butchery',
    title: 'Butchery',
    app: () => import('../verticals/butchery/app'),
  },
  {
    module: 'pelivox_booking_deposit',
    title: 'Booking deposits',
    app: () => import('../verticals/bookingdeposit/app'),
  },
  {
    module: 'pelivox_appointment',
    title: 'Appointments',
    app: () => import('../verticals/appointment/app'),
  },
  {
    module: 'pelivox_credit',
    title: 'Credit book',
    demo: ['creditbook', 'credit'],
    app: () => import('../verticals/credit/app'),
  },
  {
    module: 'pelivox_daily_takings',
    title: 'Daily takings',
    demo: ['dailytakings'],
    app: () => import('../verticals/dailytakings/app'),
  },
  {
    module: 'pelivox_jobcosting',
    title: 'Job costing',
    app: () => import('../verticals/jobcosting/app'),
  },
  {
    module: 'pelivox_retainer',
    title: 'Retainer time',
    app: () => import('../verticals/retainer/app'),
  },
  {
    module: 'pelivox_it_support',
    title: 'IT support',
    app: () => import('../verticals/itsupport/app'),
  },
  {
    module: 'pelivox_driving',
    title: 'Driving school',
    app: () => import('../verticals/driving/app'),
  },
  {
    module: 'pelivox_rent',
    title: 'Rent collection',
    app: () => import('../verticals/rent/app'),
  },
  {
    module: 'pelivox_labour',
    title: 'Labour outsourcing',
    shell: {
      landing: 'labour',
      tabs: tabs(
        'labour Today',
        'labour-mark-attendance Attendance',
        'labour-guards Workers',
        'labour-invoices Invoices',
      ),
      cta: { label: 'Mark attendance', target: 'labour-mark-attendance' },
      search: { label: 'Search a worker', target: 'labour-guards' },
      roleNote: 'Who came is marked at the site. Pay and invoices follow from it.',
    },
    screens: () => import('../verticals/labour/screens'),
  },
  {
    module: 'pelivox_field_service',
    title: 'Field service',
    demo: ['fieldservice'],
    app: () => import('../verticals/fieldservice/app'),
  },
  {
    module: 'pelivox_payslip',
    title: 'Payroll',
    app: () => import('../verticals/payslip/app'),
  },
  {
    module: 'pelivox_quote',
    title: 'Quotes and invoices',
    app: () => import('../verticals/quote/app'),
  },
  {
    module: 'pelivox_poultry',
    title: 'Poultry farm',
    app: () => import('../verticals/poultry/app'),
  },
  {
    module: 'pelivox_religious',
    title: 'Congregation',
    app: () => import('../verticals/religious/app'),
  },
  {
    module: 'pelivox_school_transport',
    title: 'School transport',
    app: () => import('../verticals/schooltransport/app'),
  },
  {
    module: 'pelivox_tours',
    title: 'Tours',
    demo: ['tours', 'tourstravel'],
    app: () => import('../verticals/tours/app'),
  },
  {
    module: 'pelivox_staff_attendance',
    title: 'Staff attendance',
    app: () => import('../verticals/staffattendance/app'),
  },
  {
    module: 'pelivox_waste',
    title: 'Waste collection',
    app: () => import('../verticals/waste/app'),
  },
  {
    module: 'pelivox_ticket',
    title: 'Event tickets',
    demo: ['ticket', 'ticketinout'],
    app: () => import('../verticals/ticket/app'),
  },
  {
    module: 'pelivox_wisp',
    title: 'Internet provider',
    app: () => import('../verticals/wisp/app'),
  },
  {
    module: 'pelivox_merchant',
    title: 'Shop',
    app: () => import('../verticals/merchant/app'),
  },
  {
    module: 'pelivox_chama',
    title: 'Savings group',
    app: () => import('../verticals/chama/app'),
  },
  {
    module: 'pelivox_cleaning',
    title: 'Cleaning services',
    app: () => import('../verticals/cleaning/app'),
  },
  {
    module: 'pelivox_carwash',
    title: 'Car wash',
    demo: ['carwash', 'carwashdemo'],
    shell: {
      landing: 'record',
      tabs: tabs('record Record', 'today Today', 'money Money', 'owed Owed'),
      cta: { label: 'Record a wash', target: 'record' },
      search: { label: 'Search a number plate', target: 'today' },
      roleNote: 'An attendant records and sees his own work. Only the owner sees all the money.',
    },
    screens: () => import('../verticals/carwash'),
    app: () => import('../verticals/carwash'),
  },
];

/** The community marketplace by itself, at a web address of its own. */
export const community: Vertical = {
  module: 'community',
  title: 'Community',
  // The shop shows half of its screens, so both come in one file.
  app: async () => ({ app: (await import('../verticals/merchant/app')).communityApp }),
};

const find = (module: string) => registry.find(vertical => vertical.module === module) as Vertical;

/** The app of every shop without a kind of its own, and of guests. */
export const merchant = find('pelivox_merchant');
const carwash = find('pelivox_carwash');

/** By themselves these modules say nothing about the kind of business. */
const UNCOUNTED = ['base', 'api', 'ops', 'website', 'carwash'].map(name => `pelivox_${name}`);

/** The kinds of business that these modules stand for, most important first. There is always one. */
export function kindsOf(modules: readonly string[], guestApp?: string): readonly Vertical[] {
  const isCounted = (key: string) => key.startsWith('pelivox_') && !UNCOUNTED.includes(key);
  if (guestApp === 'merchant' || !modules.some(isCounted)) return [merchant];
  const held = registry.filter(({ module }) => modules.includes(module));
  return held.length ? held : [carwash];
}

/** The app of a business that runs one kind, and that with an app of its own. */
export function ownApp(modules: readonly string[], guestApp?: string): Vertical | undefined {
  const [kind, other] = kindsOf(modules, guestApp);
  return other || kind?.shell ? undefined : kind;
}

/** The app that a demo link names, also of a kind that lives in the host shell. */
export function demoApp(slug: string): Vertical {
  const name = slug.replace(/-/g, '').toLowerCase();
  const { module, title, app } = registry.find(({ demo }) => demo?.includes(name)) ?? merchant;
  return { module, title, app };
}
