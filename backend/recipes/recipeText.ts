import { addRow, all, changeRow, column, one, run } from '../core/database/database.ts';
import { refuse, refuseLonger } from '../core/refusals/errors.ts';
import { wordsOf } from '../foods/whichFood.ts';
import { linesOfSteps } from './linesOfSteps.ts';
import { containsSteps, inShortSteps, rowsOfList } from './listRows.ts';
import { parseLine } from './parseLine.ts';
import type { ListKind } from './pastedText.ts';
import { addStep, linkedLines, linkLines, matchedLine, replaceLinks } from './recipeContents.ts';
import { eachIngredient } from './severalIngredients.ts';
import type { RecipeDirection, RecipeIngredient } from './tables.ts';
import { withStepsApart } from './untitledSteps.ts';

const MOST_ROWS = 200;
const LONGEST_ROW = 2000;

function rowsIn(text: string, kind: ListKind) {
  const partsOf = kind === 'direction' ? inShortSteps : eachIngredient;
  const rows = rowsOfList(text, kind).flatMap(row =>
    partsOf(row.text).map(part => ({ ...row, text: part })),
  );
  // The editor recognises this message by its exact text.
  if (rows.length === 0) refuse(`Failed to parse ${kind} list`);
  if (rows.length > MOST_ROWS) refuse(`A recipe has up to ${MOST_ROWS} lines`);
  for (const { text } of rows) refuseLonger(text, LONGEST_ROW, 'An ingredient');
  return rows;
}

/** Connects new and changed lines to the steps that mention them. */
function linkToSteps(recipeId: number, lineIds: ReadonlySet<number>) {
  const linesNamedIn = linesOfSteps(recipeId);
  for (const step of all<RecipeDirection>`
    SELECT * FROM recipeDirections WHERE recipeId = ${recipeId}`) {
    const named = linesNamedIn(step.rawDirectionString, step.section);
    linkLines(
      step.id,
      named.filter(id => lineIds.has(id)),
    );
  }
}

/** Removes the first row that is meant, and returns it. */
function takeOut<Row>(rows: Row[], isMeant: (row: Row) => boolean) {
  const place = rows.findIndex(isMeant);
  return place < 0 ? undefined : rows.splice(place, 1)[0];
}

const sameText = (text: string) => (line: RecipeIngredient) => line.rawIngredientString === text;

const sameFood = (foodId: number | null) => (line: RecipeIngredient) =>
  foodId !== null && line.coreIngredientId === foodId;

/**
 * Lines that haven't changed, and those with another amount of the same food, stay the same lines:
 * they keep their steps and their place on shopping lists. `isTyped` tells that a user has typed
 * the text: otherwise, it comes from a page or a photo.
 */
export function replaceLines(recipeId: number, text: string, { isTyped = false } = {}) {
  const before = all<RecipeIngredient>`
    SELECT * FROM recipeIngredients WHERE recipeId = ${recipeId} ORDER BY position`;
  // Whoever changes only the amount needn't know what the food is.
  const untyped = new Set(before.filter(line => !line.isTyped).map(line => line.baseIngredient));
  run`UPDATE recipeIngredients SET position = -1 - position WHERE recipeId = ${recipeId}`;
  const rows = rowsIn(text, 'ingredient')
    .map((row, position) => ({ ...row, position }))
    .filter(({ text, section, position }) => {
      const known = takeOut(before, sameText(text));
      if (known) changeRow('recipeIngredients', known.id, { position, section });
      return !known;
    });
  const added = new Set<number>();
  for (const { text, section, position } of rows) {
    const read = matchedLine(parseLine(text), text, section);
    const line = { ...read, position, isTyped: isTyped && !untyped.has(read.baseIngredient) };
    const known = takeOut(before, sameFood(line.coreIngredientId));
    if (known) changeRow('recipeIngredients', known.id, line);
    else added.add(addRow('recipeIngredients', { recipeId, ...line }));
  }
  run`DELETE FROM recipeIngredients WHERE recipeId = ${recipeId} AND position < 0`;
  if (added.size > 0) linkToSteps(recipeId, added);
}

/**
 * Returns a function that finds out whether a text only corrects one of these steps: at least half
 * of its words are the same.
 */
function correctionsOf(steps: readonly RecipeDirection[]) {
  const wordsBefore = new Map(
    steps.map(step => [step.id, new Set(wordsOf(step.rawDirectionString))]),
  );
  return (text: string) => {
    const words = new Set(wordsOf(text));
    return ({ id }: RecipeDirection) => {
      const before = wordsBefore.get(id) ?? new Set();
      return 2 * words.intersection(before).size >= Math.max(words.size, before.size, 1);
    };
  };
}

/** Changes a step's text. Ingredients that somebody has linked or removed by hand stay so. */
function correctStep(
  { id, rawDirectionString, section }: RecipeDirection,
  corrected: { text: string; section: string | null },
  linesNamedIn: ReturnType<typeof linesOfSteps>,
) {
  const linked = linkedLines(id);
  const named = linesNamedIn(rawDirectionString, section);
  const isByHand = (line: number) => linked.includes(line) !== named.includes(line);
  changeRow('recipeDirections', id, {
    rawDirectionString: corrected.text,
    section: corrected.section,
  });
  const namedNow = linesNamedIn(corrected.text, corrected.section);
  replaceLinks(id, [...linked.filter(isByHand), ...namedNow.filter(line => !isByHand(line))]);
  return id;
}

/**
 * Steps that haven't changed stay the same steps, and so do those that were corrected: somebody may
 * be editing or moving one of them, or has ticked it off while cooking.
 */
export function replaceSteps(recipeId: number, text: string) {
  const before = all<RecipeDirection>`
    SELECT * FROM recipeDirections WHERE recipeId = ${recipeId} ORDER BY position`;
  const linesNamedIn = linesOfSteps(recipeId);
  const rows = rowsIn(text, 'direction')
    .map((row, position) => ({ ...row, position }))
    .filter(({ text: words, section, position }) => {
      const known = takeOut(before, step => step.rawDirectionString === words);
      if (known) changeRow('recipeDirections', known.id, { position, section });
      return !known;
    });
  const corrects = correctionsOf(before);
  for (const { text: words, section, position } of rows) {
    const known = takeOut(before, corrects(words));
    const id = known
      ? correctStep(known, { text: words, section }, linesNamedIn)
      : addStep(recipeId, { text: words, section }, linesNamedIn(words, section));
    changeRow('recipeDirections', id, { position });
  }
  for (const { id } of before) run`DELETE FROM recipeDirections WHERE id = ${id}`;
}

/** Returns the texts of both lists if people have pasted a whole recipe as one of them. */
const wholeRecipe = (text: string) =>
  containsSteps(text) ? { ingredients: text, steps: text } : withStepsApart(text);

/**
 * Saves the list of ingredients that a user has typed, and the steps below it if the
 * recipe has none yet.
 */
export function replaceIngredients(recipeId: number, text: string) {
  const steps = column<string>`
    SELECT rawDirectionString AS text FROM recipeDirections WHERE recipeId = ${recipeId}`;
  const whole = wholeRecipe(text);
  // The same recipe may be pasted again. Another sentence is a note among the ingredients.
  const isKnown =
    whole && rowsOfList(whole.steps, 'direction').every(row => steps.includes(row.text));
  const hasSteps = steps.length > 0;
  const ingredients = hasSteps && !isKnown ? text : (whole?.ingredients ?? text);
  replaceLines(recipeId, ingredients, { isTyped: true });
  changeRow('recipes', recipeId, { mayLackIngredients: false });
  run`UPDATE recipeIngredients SET isDoubtful = 0 WHERE recipeId = ${recipeId}`;
  if (whole && !hasSteps) replaceSteps(recipeId, whole.steps);
}

/**
 * Saves the steps that a user has typed, and the ingredients above them if the recipe has none yet.
 */
export function replaceDirections(recipeId: number, text: string) {
  // A recipe may have no steps, but not a text in which none is found.
  if (!text.trim()) {
    run`DELETE FROM recipeDirections WHERE recipeId = ${recipeId}`;
    return;
  }
  const hasLines = one`SELECT 1 FROM recipeIngredients WHERE recipeId = ${recipeId}`;
  const whole = hasLines ? undefined : wholeRecipe(text);
  // "Heat the oven" may also stand above the title "Method".
  const steps = rowsOfList(whole?.steps ?? text, 'direction').map(row => row.text);
  const isList =
    whole && !rowsOfList(whole.ingredients, 'ingredient').some(row => steps.includes(row.text));
  if (isList) replaceLines(recipeId, whole.ingredients, { isTyped: true });
  replaceSteps(recipeId, isList ? whole.steps : text);
}
