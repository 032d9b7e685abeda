import { addRow, all, one, run } from '../core/database.ts';
import { foodNamed } from './foodNames.ts';
import { gramsOf } from './measures.ts';
import { type ReadLine, readLine } from './readLine.ts';
import type { RecipeIngredient } from './tables.ts';

export type NewLine = Omit<RecipeIngredient, 'id' | 'recipeId' | 'position'>;

function foodIn(words: string) {
  const foods = new Map(
    all<{ id: number; name: string }>('SELECT id, name FROM coreIngredients').map(
      ({ id, name }) => [name.toLowerCase(), id],
    ),
  );
  const name = foodNamed(words, phrase => foods.has(phrase));
  return name === undefined ? undefined : { name, id: foods.get(name) as number };
}

/** The food that a line is about: the one that was chosen for it, or the one that its words name. */
export function matchedLine(
  { quantity, unit, words, notes, isOptional, gramsEach }: ReadLine,
  rawIngredientString: string,
  section: string | null,
  chosen?: { id: number; name: string },
): NewLine {
  const food = chosen ?? foodIn(words);
  const gramsOfOne = gramsEach ?? (food && gramsOf(food.name, unit));
  return {
    section,
    rawIngredientString,
    baseIngredient: words || rawIngredientString,
    preparationNotes: notes,
    isOptional: Number(isOptional),
    unit,
    quantity,
    grams: quantity && gramsOfOne ? quantity * gramsOfOne : null,
    coreIngredientId: food?.id ?? null,
  };
}

const headingIn = (row: string) =>
  row.match(/^(?:#+ *)?(.{1,80}?):$/)?.[1] ?? row.match(/^#+ *(.+)$/)?.[1];

/** The rows of a text, each under the last heading above it. */
export function rowsWithSections(text: string) {
  let section: string | null = null;
  const rows: { text: string; section: string | null }[] = [];
  for (const row of text.split(/\r?\n/).map(part => part.trim())) {
    const heading = headingIn(row);
    if (heading) section = heading;
    else if (row) rows.push({ text: row, section });
  }
  return rows;
}

export const linesOf = (text: string) =>
  rowsWithSections(text).map(row => matchedLine(readLine(row.text), row.text, row.section));

const nextPosition = (table: 'recipeIngredients' | 'recipeDirections', recipeId: number) =>
  one<{ next: number }>(
    `SELECT coalesce(max(position) + 1, 0) AS next FROM ${table} WHERE recipeId = ?`,
    recipeId,
  )?.next;

export const addLine = (recipeId: number, line: NewLine) =>
  addRow('recipeIngredients', {
    recipeId,
    position: nextPosition('recipeIngredients', recipeId),
    ...line,
  });

export function linkLines(directionId: number, lineIds: number[]) {
  for (const recipeIngredientId of new Set(lineIds)) {
    run(
      'INSERT OR IGNORE INTO directionIngredients (directionId, recipeIngredientId) VALUES (?, ?)',
      directionId,
      recipeIngredientId,
    );
  }
}

export function addStep(
  recipeId: number,
  step: { text: string; section: string | null },
  lineIds: number[],
) {
  const id = addRow('recipeDirections', {
    recipeId,
    position: nextPosition('recipeDirections', recipeId),
    section: step.section,
    rawDirectionString: step.text,
  });
  linkLines(id, lineIds);
  return id;
}

/** The lines that a step talks about. */
export function linesNamedIn(text: string, recipeId: number) {
  const lines = all<{ id: number; name: string }>(
    `SELECT recipeIngredients.id, name FROM recipeIngredients
     JOIN coreIngredients ON coreIngredients.id = coreIngredientId WHERE recipeId = ?`,
    recipeId,
  );
  const words = ` ${text.toLowerCase().replace(/[^\p{L}\p{N}]+/gu, ' ')} `;
  const isNamed = (name: string) =>
    [name, name.replace(/e?s$/, ''), name.replace(/s$/, '')].some(form =>
      words.includes(` ${form} `),
    );
  return lines.filter(({ name }) => isNamed(name.toLowerCase())).map(({ id }) => id);
}
