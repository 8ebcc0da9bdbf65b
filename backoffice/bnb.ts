import { bnbRevpar } from '../src/verticals/bnb/calls';
import { on, type Practice, sum } from './practice';

export const practice: Practice = {
  name: 'Mvuli House',
  location: 'Diani Beach',
  answers: bnb,
};

function bnb() {
  const rooms = [
    { room: 'Baobab', rate: 6500, commission: 0.15, sold: { week: 5, month: 21 } },
    { room: 'Coral', rate: 5200, commission: 0, sold: { week: 3, month: 16 } },
    { room: 'Dhow', rate: 4800, commission: 0.15, sold: { week: 6, month: 24 } },
  ];
  return [
    on(
      bnbRevpar,
      ({ period }) => {
        const nights = period === 'week' ? 7 : 30;
        const gross = sum(rooms, room => room.rate * room.sold[period]);
        const net = (room: (typeof rooms)[number]) =>
          room.rate * room.sold[period] * (1 - room.commission);
        return {
          revpar_gross: gross / (nights * rooms.length),
          revpar_net: sum(rooms, net) / (nights * rooms.length),
          by_room: rooms.map(room => ({
            room: room.room,
            nights_sold: room.sold[period],
            nights_available: nights,
            revpar: net(room) / nights,
          })),
        };
      },
      'period',
    ),
  ];
}
