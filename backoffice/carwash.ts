import type { Person } from '../src/core/staff';
import { getServices, getToday, recordWash, type Wash } from '../src/verticals/carwash/calls';
import { at, byId, nextId, on } from './practice';

export function carwash(staff: Person[]) {
  const services = [
    { id: 1, name: 'Full wash', price: 500 },
    { id: 2, name: 'Exterior', price: 300 },
    { id: 3, name: 'Engine and interior', price: 1200 },
  ];
  const washes: Wash[] = [
    {
      id: 2,
      plate: 'KDG 412B',
      service: 'Exterior',
      attendant: 'Kevin Mutua',
      amount: 300,
      payment_status: 'unpaid',
      recorded_at: at(0, '08:40'),
    },
    {
      id: 1,
      plate: 'KCA 123A',
      service: 'Full wash',
      attendant: 'Amina Hassan',
      amount: 500,
      payment_status: 'paid',
      recorded_at: at(0, '08:05'),
    },
  ];
  return [
    on(getServices, () => services),
    on(getToday, () => ({ washes, count: washes.length })),
    on(
      recordWash,
      ({ plate, service_id, attendant_id, payment_status }) => {
        const service = byId(services, service_id, 'service');
        const wash = {
          id: nextId(washes),
          plate: plate.toUpperCase(),
          service: service.name,
          attendant: byId(staff, attendant_id, 'attendant').name,
          amount: service.price,
          payment_status,
          recorded_at: new Date().toISOString(),
        };
        washes.unshift(wash);
        return { id: wash.id };
      },
      'plate',
      'payment_status',
    ),
  ];
}
