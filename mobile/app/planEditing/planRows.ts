import type { PlanItemEdge } from '../plans/catalog/planFields';
import { type PlanSection, UNSCHEDULED } from './planGroups';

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
 * Arranges the sections side by side, in rows of the same length. Empty places fill the last row.
 * What has no day gets a row of its own, so that the days of a week stay together.
 */
export function toColumns(sections: readonly Section[], mostColumns: number): PlanRow[] {
  const days = sections.filter(({ key }) => key !== UNSCHEDULED);
  const perRow = Math.ceil(days.length / Math.ceil(days.length / mostColumns)) || 1;
  const toRow = (inRow: readonly Section[], row: number): PlanRow => ({
    type: 'columns',
    key: `columns ${row}`,
    sections: Array.from({ length: perRow }, (_, column) => inRow[column]),
  });
  const rows = Array.from({ length: Math.ceil(days.length / perRow) }, (_, row) =>
    days.slice(row * perRow, (row + 1) * perRow),
  );
  const unscheduled = sections.filter(section => !days.includes(section));
  return [...rows, unscheduled].filter(inRow => inRow.length > 0).map(toRow);
}
