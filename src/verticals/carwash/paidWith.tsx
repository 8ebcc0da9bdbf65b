import { Button, ButtonRow, type useSave, waysToPay } from '../../kit';
import type { Settlement } from './calls';

interface PaidWithProps {
  id: number;
  settle: ReturnType<typeof useSave<Settlement, object>>;
}

/** How the money for a wash came, so that the drawer can agree. */
export const PaidWith = ({ id, settle }: PaidWithProps) => (
  <ButtonRow>
    {waysToPay('cash', 'mpesa').map(({ value, label }) => (
      <Button key={value} label={label} {...settle.button({ id, method: value }, id)} />
    ))}
  </ButtonRow>
);
