/*
 * Lists the categories, with a form for a new one above and the same form for a row that is
 * opened. Everything goes through `dailyCategories`, and the action tells listing, adding,
 * renaming and removing apart. A removed category stays in the list, struck through and without
 * its Remove button.
 */
import { EntryForm, FormCard, type FormProps, RecordList, useLoad, useSave } from '../../kit';
import { type Category, dailyCategories } from './calls';

/** What sales are sorted by. */
export function CategoriesScreen() {
  const categories = useLoad(dailyCategories, { action: 'list' });
  const removing = useSave(dailyCategories, { refused: 'Failed' });
  return (
    <RecordList
      title="Categories"
      above={
        <FormCard>
          <CategoryForm />
        </FormCard>
      }
      load={categories}
      rows={answer => answer.categories}
      empty="No categories yet. Add one above."
      row={({ id, name, active }) => ({
        key: id,
        title: name,
        struck: !active,
        pill: active ? undefined : { text: 'Inactive' },
        actions: active
          ? [
              {
                label: 'Remove',
                danger: true,
                ...removing.button({ action: 'deactivate', category_id: id }, id),
              },
            ]
          : [],
      })}
      openLabel="Edit"
      open={(category, close) => <CategoryForm category={category} onClose={close} />}
    />
  );
}

/**
 * Without a category the name goes out as 'add'; with one, its id goes along as 'edit'. `onClose`
 * is passed only for an opened row and reaches the `EntryForm` through `form`.
 */
function CategoryForm({ category, ...form }: Partial<FormProps> & { category?: Category }) {
  return (
    <EntryForm
      {...form}
      record={category}
      fields={{
        name: { label: category ? 'Name' : 'New category name', need: 'What is it called?' },
      }}
      call={dailyCategories}
      entry={({ name }) =>
        category ? { action: 'edit', category_id: category.id, name } : { action: 'add', name }
      }
      button={category ? 'Save' : 'Add'}
      refused="Failed"
    />
  );
}
