import { money, Note, type Stat, StatGrid } from '../../../kit';

/** "KES 450.50"; nothing for an amount that the server left out. */
export const kes = (amount?: number | null) =>
  amount === undefined || amount === null ? undefined : money(amount, 'KES');

type Figure = Omit<Stat, 'value'> & { value?: Stat['value'] };

/** The figures that the server gave; these words where it gave none. */
export function Figures({ stats, none }: { stats: Figure[]; none?: string }) {
  const given = stats.filter((stat): stat is Stat => stat.value !== undefined);
  if (given.length) return <StatGrid stats={given} />;
  return none ? <Note>{none}</Note> : null;
}

export const percent = (share?: number) => (share === undefined ? undefined : `${share}%`);

export const signOf = (amount = 0) => (amount > 0 ? 'good' : amount < 0 ? 'bad' : undefined);

/** "+KES 50", "KES -50". */
export const signed = (amount?: number) =>
  amount === undefined ? '—' : `${amount < 0 ? '' : '+'}${kes(amount)}`;

const INKS: Record<string, string> = {
  confirmed: 'good',
  done: 'good',
  paid: 'good',
  cancelled: 'bad',
  'no-show': 'bad',
};

/** How an appointment stands, in the server's own word. */
export const statePill = (state?: string) =>
  state ? { text: state, ink: INKS[state.toLowerCase()] ?? 'warn' } : undefined;
