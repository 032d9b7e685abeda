import type { PlanItemEdge } from '../plans/catalog/planFields';
import type { PlanSection } from './planGroups';

export type Section = PlanSection<PlanItemEdge>;

export type PlanRow =
  | { type: 'section'; key: string; section: Section }
  | { type: 'category'; key: string; name: string }
  | { type: 'item'; key: string; item: PlanItemEdge }
  | { type: 'columns'; key: string; sections: readonly (Section | undefined)[] };

/** Removes emojis and special characters from a category's name. */
const getPureCategoryName = (name: string) =>
  name
    .toUpperCase()
    .replace(/[^A-Z\d\s]/g, '')
    .trim();

/**
 * Returns the rows below a section's heading: its items and, if the section is a day, the names of
 * their categories.
 */
function toSectionRows({ key, items }: Section, showsCategories: boolean): PlanRow[] {
  let shownCategoryId: string | undefined;
  return items.flatMap(item => {
    const { id, planCategory } = item.node;
    const row: PlanRow = { type: 'item', key: `${key} ${id}`, item };
    if (!showsCategories || !planCategory || planCategory.id === shownCategoryId) return [row];
    shownCategoryId = planCategory.id;
    const name = getPureCategoryName(planCategory.name);
    return [{ type: 'category', key: `${key} ${name}`, name }, row];
  });
}

/** Arranges the sections one below the other. */
export const toRows = (sections: readonly Section[], showsCategories: boolean): PlanRow[] =>
  sections.flatMap(section => [
    { type: 'section', key: section.key, section },
    ...toSectionRows(section, showsCategories),
  ]);

/**
 * Arranges the sections side by side, in rows of about the same length. Empty places fill the last
 * row.
 */
export function toColumns(sections: readonly Section[], mostColumns: number): PlanRow[] {
  const rowCount = Math.ceil(sections.length / mostColumns);
  const perRow = Math.ceil(sections.length / rowCount);
  return Array.from({ length: rowCount }, (_, row) => {
    const inRow = Array.from({ length: perRow }, (_, column) => sections[row * perRow + column]);
    return { type: 'columns', key: `columns ${row}`, sections: inRow };
  });
}
