import type { VerticalApp } from '../kit';

/** All that the app knows of a kind of business before it loads the rest. */
export interface Vertical {
  module: string;
  title: string;
  /** Names that open it in a demo link. */
  demo?: readonly string[];
  /** It wears Pelivox's own colours, and its owner can export the records. */
  branded?: true;
  /** Its app. For demo links some kinds have another one, the standalone app. */
  load: () => Promise<{ app: VerticalApp; standalone?: VerticalApp }>;
}

/**
 * Every kind of business, most important first: where a business runs several, it opens with the first.
 */
export const registry: readonly Vertical[] = [
  {
    module: 'pelivox_dairy',
    title: 'Dairy',
    demo: ['dairy', 'dairycollection'],
    branded: true,
    load: () => import('../verticals/dairy'),
  },
  {
    module: 'pelivox_laundry',
    title: 'Laundry',
    demo: ['laundry', 'laundrydrycleaning'],
    branded: true,
    load: () => import('../verticals/laundry'),
  },
  {
    module: 'pelivox_bnb',
    title: 'Guest house',
    demo: ['bnb', 'bnbmanagement'],
    branded: true,
    load: () => import('../verticals/bnb/app'),
  },
  {
    module: 'pelivox_boda',
    title: 'Boda fleet',
    demo: ['boda', 'bodafleet'],
    branded: true,
    load: () => import('../verticals/boda'),
  },
  {
    module: 'pelivox_daycare',
    title: 'Daycare',
    demo: ['daycare', 'daycaretuition'],
    branded: true,
    load: () => import('../verticals/daycare'),
  },
  {
    module: 'pelivox_courier',
    title: 'Courier',
    demo: ['courier', 'courierlastmile'],
    branded: true,
    load: () => import('../verticals/courier/app'),
  },
  {
    module: 'pelivox_equipment',
    title: 'Equipment hire',
    demo: ['equipmenthire'],
    branded: true,
    load: () => import('../verticals/equipment'),
  },
  {
    module: 'pelivox_salon',
    title: 'Salon',
    demo: ['salon', 'salonbarbershop'],
    branded: true,
    load: () => import('../verticals/salon'),
  },
  {
    module: 'pelivox_water',
    title: 'Water delivery',
    branded: true,
    load: () => import('../verticals/water/app'),
  },
  {
    module: 'pelivox_container',
    title: 'Container deposits',
    demo: ['containertracker', 'containers'],
    branded: true,
    load: () => import('../verticals/container/app'),
  },
  {
    module: 'pelivox_bakery',
    title: 'Bakery',
    demo: ['bakery', 'bakerycosting'],
    load: () => import('../verticals/bakery/app'),
  },
  {
    module: 'pelivox_gym',
    title: 'Gym',
    demo: ['gym', 'gymfitness'],
    load: () => import('../verticals/gym/app'),
  },
  {
    module: 'pelivox_landlord',
    title: 'Landlord',
    demo: ['landlord', 'smalllandlord'],
    load: () => import('../verticals/landlord/app'),
  },
  {
    module: 'pelivox_tailor',
    title: 'Tailoring',
    demo: ['tailor'],
    load: () => import('../verticals/tailor/app'),
  },
  {
    module: 'pelivox_butchery',
    title: 'Butchery',
    load: () => import('../verticals/butchery/app'),
  },
  {
    module: 'pelivox_booking_deposit',
    title: 'Booking + Deposit',
    load: () => import('../verticals/bookingdeposit/app'),
  },
  {
    module: 'pelivox_appointment',
    title: 'Appointments',
    load: () => import('../verticals/appointment/app'),
  },
  {
    module: 'pelivox_credit',
    title: 'Credit book',
    demo: ['creditbook', 'credit'],
    load: () => import('../verticals/credit/app'),
  },
  {
    module: 'pelivox_daily_takings',
    title: 'Daily takings',
    demo: ['dailytakings'],
    load: () => import('../verticals/dailytakings/app'),
  },
  {
    module: 'pelivox_jobcosting',
    title: 'Job costing',
    load: () => import('../verticals/jobcosting/app'),
  },
  {
    module: 'pelivox_retainer',
    title: 'Retainer time',
    load: () => import('../verticals/retainer/app'),
  },
  {
    module: 'pelivox_it_support',
    title: 'IT support',
    load: () => import('../verticals/itsupport/app'),
  },
  {
    module: 'pelivox_driving',
    title: 'Driving school',
    load: () => import('../verticals/driving/app'),
  },
  {
    module: 'pelivox_rent',
    title: 'Rent collection',
    load: () => import('../verticals/rent/app'),
  },
  {
    module: 'pelivox_labour',
    title: 'Labour outsourcing',
    branded: true,
    load: () => import('../verticals/labour/app'),
  },
  {
    module: 'pelivox_field_service',
    title: 'Field service',
    demo: ['fieldservice'],
    load: () => import('../verticals/fieldservice/app'),
  },
  {
    module: 'pelivox_payslip',
    title: 'Payslip + Statutory',
    load: () => import('../verticals/payslip/app'),
  },
  {
    module: 'pelivox_quote',
    title: 'Quotes and invoices',
    load: () => import('../verticals/quote/app'),
  },
  {
    module: 'pelivox_poultry',
    title: 'Poultry farm',
    load: () => import('../verticals/poultry/app'),
  },
  {
    module: 'pelivox_religious',
    title: 'Religious Organisation',
    load: () => import('../verticals/religious/app'),
  },
  {
    module: 'pelivox_school_transport',
    title: 'School transport',
    load: () => import('../verticals/schooltransport/app'),
  },
  {
    module: 'pelivox_tours',
    title: 'Tours',
    demo: ['tours', 'tourstravel'],
    load: () => import('../verticals/tours/app'),
  },
  {
    module: 'pelivox_staff_attendance',
    title: 'Staff attendance',
    load: () => import('../verticals/staffattendance/app'),
  },
  {
    module: 'pelivox_waste',
    title: 'Waste Collection',
    load: () => import('../verticals/waste/app'),
  },
  {
    module: 'pelivox_ticket',
    title: 'Event tickets',
    demo: ['ticket', 'ticketinout'],
    load: () => import('../verticals/ticket/app'),
  },
  {
    module: 'pelivox_wisp',
    title: 'Internet provider',
    load: () => import('../verticals/wisp/app'),
  },
  {
    module: 'pelivox_merchant',
    title: 'Shop',
    load: () => import('../verticals/merchant/app'),
  },
  {
    module: 'pelivox_chama',
    title: 'Savings group',
    load: () => import('../verticals/chama/app'),
  },
  {
    module: 'pelivox_cleaning',
    title: 'Cleaning & Fumigation',
    load: () => import('../verticals/cleaning/app'),
  },
  {
    module: 'pelivox_carwash',
    title: 'Car wash',
    demo: ['carwash', 'carwashdemo'],
    branded: true,
    load: () => import('../verticals/carwash'),
  },
];

/** The community marketplace by itself, at a web address of its own. */
export const community: Vertical = {
  module: 'community',
  title: 'Community',
  // The shop shows half of its screens, so both come in one file.
  load: async () => ({ app: (await import('../verticals/merchant/app')).communityApp }),
};

const find = (module: string) => registry.find(vertical => vertical.module === module) as Vertical;

/** The app of every shop without a kind of its own, and of guests. */
export const merchant = find('pelivox_merchant');
const carwash = find('pelivox_carwash');

/** By themselves these modules say nothing about the kind of business. */
const UNCOUNTED = ['base', 'api', 'ops', 'website'].map(name => `pelivox_${name}`);

/** The kinds of business that these modules stand for, most important first. There is always one. */
export function kindsOf(modules: readonly string[], guestApp?: string): readonly Vertical[] {
  const isCounted = (key: string) => key.startsWith('pelivox_') && !UNCOUNTED.includes(key);
  if (guestApp === 'merchant' || !modules.some(isCounted)) return [merchant];
  const held = registry.filter(({ module }) => modules.includes(module));
  return held.length ? held : [carwash];
}

/** The kind of a business that runs just one, with colours of its own. */
export function onlyKind(modules: readonly string[], guestApp?: string): Vertical | undefined {
  const [kind, other] = kindsOf(modules, guestApp);
  return other || kind?.branded ? undefined : kind;
}

/** What a demo link names. */
export function demoApp(slug: string): Vertical {
  const name = slug.replace(/-/g, '').toLowerCase();
  const { module, title, load } = registry.find(({ demo }) => demo?.includes(name)) ?? merchant;
  return {
    module,
    title,
    load: () => load().then(({ app, standalone = app }) => ({ app: standalone })),
  };
}
