/*
 * Works out the income per available room for a period from three fixed rooms. No bookings are
 * involved: which nights were sold follows from the date, so the same dates give the same figures.
 */
import { daysBetween } from '../src/kit/format';
import { bnbRevpar } from '../src/verticals/bnb/calls';
import { day, on, type Practice, startOf, sum } from './practice';

export const practice: Practice = {
  name: 'Mvuli House',
  location: 'Diani Beach',
  answers: bnb,
};

function bnb() {
  const rooms = [
    { room: 'Baobab', rate: 6500, commission: 0.15, emptyEvery: 3 },
    { room: 'Coral', rate: 5200, commission: 0, emptyEvery: 2 },
    { room: 'Dhow', rate: 4800, commission: 0.15, emptyEvery: 5 },
  ];
  return [
    on(
      bnbRevpar,
      ({ period }) => {
        // Today counts as a night, so a period that began today has one.
        const nights = daysBetween(startOf(period), day()) + 1;
        const dates = Array.from({ length: nights }, (_, ago) => Number(day(ago).slice(8)));
        const sold = rooms.map(room => {
          // Nights on a multiple of emptyEvery stay empty. With 3, the 1st to the 7th lose the 3rd
          // and 6th, which leaves 5 sold: 32500 gross at 6500, and 27625 net of 15 percent.
          const nights_sold = dates.filter(date => date % room.emptyEvery).length;
          const gross = nights_sold * room.rate;
          return { room: room.room, nights_sold, gross, net: gross * (1 - room.commission) };
        });
        // Divides by all nights on offer, sold or not: 7 nights in 3 rooms make 21.
        return {
          revpar_gross: sum(sold, ({ gross }) => gross) / (nights * rooms.length),
          revpar_net: sum(sold, ({ net }) => net) / (nights * rooms.length),
          by_room: sold.map(({ room, nights_sold, net }) => ({
            room,
            nights_sold,
            nights_available: nights,
            revpar: net / nights,
          })),
        };
      },
      'period',
    ),
  ];
}
