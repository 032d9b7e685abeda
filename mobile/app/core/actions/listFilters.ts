import { WORD_FIELDS, type WordFilter } from 'backend/schema/words';
import { forFilterSlice } from './filterAction';

/** The recipe filters for which the user chooses from a list. Every result contains all `ingredientFilters`. */
export type ListFilter = WordFilter | 'ingredientFilters';

export const LIST_FIELDS: readonly ListFilter[] = [...WORD_FIELDS, 'ingredientFilters'];

type Stem<Field extends ListFilter> = Field extends `${infer Name}Filters` ? Name : never;

type Names<Field extends ListFilter> = {
  /** How the analytics know it: "Technique" */
  name: Capitalize<Stem<Field>>;
  /** The types of its actions: "TECHNIQUE_FILTER_ADDED" */
  added: string;
  removed: string;
  /** The functions that change it: `techniqueFilterAdded`, `techniqueFilterRemoved`, `updateTechniqueFilters` */
  add: `${Stem<Field>}FilterAdded`;
  remove: `${Stem<Field>}FilterRemoved`;
  toggle: `update${Capitalize<Field>}`;
};

function namesOf(field: ListFilter) {
  const stem = field.slice(0, -'Filters'.length);
  const name = stem[0].toUpperCase() + stem.slice(1);
  return {
    name,
    added: `${stem.toUpperCase()}_FILTER_ADDED`,
    removed: `${stem.toUpperCase()}_FILTER_REMOVED`,
    add: `${stem}FilterAdded`,
    remove: `${stem}FilterRemoved`,
    toggle: `update${name}Filters`,
  };
}

/** All names that follow from those of the fields. */
export const LIST_FILTERS = Object.fromEntries(
  LIST_FIELDS.map(field => [field, namesOf(field)]),
) as { [Field in ListFilter]: Names<Field> };

type Change = Names<ListFilter>['add' | 'remove'];

export const listFilterActions = Object.fromEntries(
  Object.values(LIST_FILTERS).flatMap(({ added, removed, add, remove }) => [
    [add, forFilterSlice<string>(added)],
    [remove, forFilterSlice<string>(removed)],
  ]),
) as Record<Change, ReturnType<typeof forFilterSlice<string>>>;
