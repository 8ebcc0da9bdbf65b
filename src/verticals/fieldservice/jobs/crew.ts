/*
 * Loads the staff and turns attendants and managers into dispatch buttons for a given job, then
 * reports who was sent and calls onSent.
 */
import { type RowAction, said, useLoad, useSave } from '../../../kit';
import { fieldStaff, type Job } from '../calls';
import { fieldDispatch } from './calls';

/** Who can be sent to a job, as the buttons under it. */
export function useDispatch(onSent?: () => void) {
  const staff = useLoad(fieldStaff);
  const people = staff.data?.staff?.filter(({ role = '' }) =>
    ['attendant', 'manager'].includes(role),
  );
  const dispatch = useSave(fieldDispatch, {
    done: (_, { technician_id }) => {
      said(`Dispatched to ${people?.find(({ id }) => id === technician_id)?.name}`);
      onSent?.();
    },
  });
  // Leaves out whoever has the job already, and gives undefined until the staff is loaded. Sending
  // is keyed by the job, so only its own buttons are blocked.
  const choices = ({ id, technician_id: instead_of }: Pick<Job, 'id'> & Partial<Job>) =>
    people
      ?.filter(person => person.id !== instead_of)
      .map(
        (person): RowAction => ({
          label: person.name,
          disabled: dispatch.sending(id),
          onPress: () => dispatch.send({ id, technician_id: person.id, instead_of }, id),
        }),
      );
  return { staff, choices };
}
