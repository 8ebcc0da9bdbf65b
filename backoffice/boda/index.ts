import type { Practice } from '../practice';

export const practice: Practice = {
  name: 'Simba Riders',
  location: 'Kasarani, Nairobi',
  answers: () => [],
};
