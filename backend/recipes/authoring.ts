import { isTooLong, TEXT_TOO_LONG } from '../accounts/accounts.ts';
import { acceptChange, type ChangeTime } from '../core/changes/changeTimes.ts';
import { editedList, sortedIds } from '../core/changes/editedList.ts';
import { addRow, changeRow, column, one, run } from '../core/database/database.ts';
import { named } from '../core/database/sql.ts';
import type { Context } from '../core/graphql/context.ts';
import type { Arguments } from '../core/graphql/contract.d.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { notFound, refuse } from '../core/refusals/errors.ts';
import { idsOf } from '../core/refusals/ids.ts';
import { expectPicture } from '../core/web/uploads.ts';
import { unitNamed } from '../products/kitchenUnits.ts';
import { existingIngredient } from '../products/storedFoods.ts';
import { collectImport } from './collections.ts';
import { formatLine } from './formatLine.ts';
import { recipeEdit } from './observableRecipes.ts';
import { IS_OPTIONAL } from './parseLine.ts';
import { householdsRecipe, knownRecipe } from './recipeAccess.ts';
import {
  addLine,
  addStep,
  linkedLines,
  linkLines,
  matchedLine,
  replaceLinks,
} from './recipeContents.ts';
import { checkedText, checkedTitle, editDetails } from './recipeDetails.ts';
import { recipeChanged } from './recipeFacts.ts';
import { replaceDirections, replaceIngredients } from './recipeText.ts';
import { separateLine } from './separateLine.ts';
import type { Recipe, RecipeDirection, RecipeIngredient } from './tables.ts';

/** Changes a recipe of the household, and updates everything that depends on it. */
function write(context: Context, recipeId: string, change: (recipe: Recipe) => void) {
  const user = context.requireUser();
  const recipe = householdsRecipe(user, recipeId);
  recipeEdit.make({ user, recipeId: recipe.id }, () => {
    change(recipe);
    recipeChanged(recipe.id);
  });
}

/**
 * Removes the recipe's title, which the application sends above the lists. Many people paste it
 * with their list once more.
 */
function belowTitle({ title }: Recipe, text: string) {
  const rows = text.split('\n');
  const start = rows.findIndex(row => row.trim() && row.trim() !== title);
  return start < 0 ? '' : rows.slice(start).join('\n');
}

/** Replaces all ingredients, or all steps. */
function rewrite(context: Context, recipeId: string, replace: (recipe: Recipe) => void) {
  write(context, recipeId, replace);
  return { recipe: knownRecipe(context.requireUser(), recipeId) };
}

const TEXTS = {
  recipeIngredients: 'rawIngredientString',
  recipeDirections: 'rawDirectionString',
} as const;

/**
 * The application merges a text with what others have saved since, and shows the result to the
 * user. This is for those who save at the same moment.
 */
function expectUnchanged(
  table: keyof typeof TEXTS,
  { id }: Recipe,
  shownLines?: readonly string[] | null,
) {
  if (!shownLines) return;
  const stored = column<string>`
    SELECT ${named(TEXTS[table])} FROM ${named(table)} WHERE recipeId = ${id} ORDER BY position, id`;
  if (stored.join('\n') !== shownLines.join('\n')) {
    refuse('Somebody else has just changed this. Please save again.');
  }
}

const part = <Row>(
  table: 'recipeIngredients' | 'recipeDirections',
  recipe: Recipe,
  id?: string | null,
) =>
  one<Row>`SELECT * FROM ${named(table)} WHERE id = ${Number(id)} AND recipeId = ${recipe.id}` ??
  notFound(table === 'recipeIngredients' ? 'Ingredient' : 'Step');

const lineIdsIn = (recipe: Recipe, ids: readonly (string | null)[]) =>
  column<number>`
    SELECT id FROM recipeIngredients WHERE recipeId = ${recipe.id} AND id IN ${idsOf(ids)}`;

function enteredLine(
  entered: Omit<Arguments['Mutation.addRecipeIngredient'], 'recipeId'>,
  section: string | null,
) {
  const { ingredientId, ingredientName, preparationNotes, quantity, unit } = entered;
  if (!ingredientName.trim()) refuse('An ingredient needs a name');
  if (isTooLong(ingredientName) || isTooLong(preparationNotes)) refuse(TEXT_TOO_LONG);
  const line = {
    quantity: quantity && quantity > 0 ? quantity : null,
    unit: unitNamed(unit ?? '') ?? null,
    words: ingredientName.trim(),
    notes: preparationNotes?.trim() || null,
  };
  const chosen = ingredientId ? existingIngredient(ingredientId) : undefined;
  return matchedLine(
    { ...line, isOptional: IS_OPTIONAL.test(line.notes ?? ''), gramsEach: null },
    formatLine(line),
    section,
    chosen,
  );
}

type StepChange = Omit<Arguments['Mutation.editRecipeDirection'], 'recipeId'>;

function orderSteps(recipe: Recipe, change: StepChange, changeTime: ChangeTime) {
  const stored = column<number>`
    SELECT id FROM recipeDirections WHERE recipeId = ${recipe.id} ORDER BY position, id`;
  const { orderedRecipeDirectionIds: ids, shownRecipeDirectionIds: shown } = change;
  if (!idsOf(ids).some(id => stored.includes(id))) notFound('Step');
  const ordered = sortedIds(
    stored,
    { ordered: ids, shown },
    id => acceptChange('recipeDirections', [id], 'position', changeTime).length > 0,
  );
  for (const [position, id] of ordered.entries()) changeRow('recipeDirections', id, { position });
}

function editStep(recipe: Recipe, { recipeDirectionId, text, ...change }: StepChange) {
  const { id } = part<RecipeDirection>('recipeDirections', recipe, recipeDirectionId);
  if (text) changeRow('recipeDirections', id, { rawDirectionString: checkedText(text) });
  if (!change.recipeIngredientIds) return;
  const chosen = lineIdsIn(recipe, change.recipeIngredientIds);
  const shown = change.shownRecipeIngredientIds && idsOf(change.shownRecipeIngredientIds);
  const linked = editedList(linkedLines(id), { chosen, shown });
  replaceLinks(id, linked);
}

export const authoringResolvers = defineResolvers({
  Mutation: {
    createRecipe(_, { title }, context) {
      const user = context.requireUser();
      const id = addRow('recipes', { title: checkedTitle(title), publishedById: user.id });
      recipeChanged(id);
      collectImport(user, id);
      return { recipe: householdsRecipe(user, id) };
    },
    editRecipe: (_, { recipeId, ...details }, context) =>
      write(context, recipeId, recipe => {
        const user = context.requireUser();
        editDetails(user, recipe, details, context.changeTime);
        // Its author may have taken it out of the collection before.
        if (details.published && !recipe.published) collectImport(user, recipe.id);
      }),

    addRecipeIngredient: (_, { recipeId, ...entered }, context) =>
      write(context, recipeId, recipe => {
        const id = addLine(recipe.id, { ...enteredLine(entered, null), isTyped: true });
        separateLine(part('recipeIngredients', recipe, String(id)));
        changeRow('recipes', recipe.id, { mayLackIngredients: false });
      }),
    editRecipeIngredient: (_, { recipeId, recipeIngredientId, ...entered }, context) =>
      write(context, recipeId, recipe => {
        const { id, section, isTyped, baseIngredient } = part<RecipeIngredient>(
          'recipeIngredients',
          recipe,
          recipeIngredientId,
        );
        const line = enteredLine(entered, section);
        changeRow('recipeIngredients', id, {
          ...line,
          // Whoever changes only the amount needn't know what the food is.
          isTyped: Boolean(isTyped) || line.baseIngredient !== baseIngredient,
        });
        separateLine(part('recipeIngredients', recipe, recipeIngredientId));
      }),
    deleteRecipeIngredient: (_, { recipeId, recipeIngredientId }, context) =>
      write(context, recipeId, recipe => {
        run`
          DELETE FROM recipeIngredients WHERE id = ${Number(recipeIngredientId)}
          AND recipeId = ${recipe.id}`;
      }),

    addRecipeDirection: (_, { recipeId, recipeIngredientIds, text }, context) =>
      write(context, recipeId, recipe => {
        const step = { text: checkedText(text) || refuse('A step needs a text'), section: null };
        addStep(recipe.id, step, lineIdsIn(recipe, recipeIngredientIds));
      }),
    editRecipeDirection: (_, { recipeId, ...change }, context) =>
      write(context, recipeId, recipe => {
        if (change.orderedRecipeDirectionIds) orderSteps(recipe, change, context.changeTime);
        if (change.recipeDirectionId) editStep(recipe, change);
      }),
    deleteRecipeDirection: (_, { recipeId, recipeDirectionId }, context) =>
      write(context, recipeId, recipe => {
        run`
          DELETE FROM recipeDirections WHERE id = ${Number(recipeDirectionId)}
          AND recipeId = ${recipe.id}`;
      }),
    linkRecipeIngredientToDirection(_, { recipeDirectionId, recipeIngredientId }, context) {
      context.requireUser();
      const step = one<RecipeDirection>`
        SELECT * FROM recipeDirections WHERE id = ${Number(recipeDirectionId)}`;
      return write(context, String(step?.recipeId ?? ''), recipe => {
        const { id } = part<RecipeDirection>('recipeDirections', recipe, recipeDirectionId);
        const line = part<RecipeIngredient>('recipeIngredients', recipe, recipeIngredientId);
        linkLines(id, [line.id]);
      });
    },

    bulkCreateOrUpdateRecipeIngredient: (_, { recipeId, ...list }, context) =>
      rewrite(context, recipeId, recipe => {
        expectUnchanged('recipeIngredients', recipe, list.shownLines);
        replaceIngredients(recipe.id, belowTitle(recipe, list.rawIngredientListString));
      }),
    bulkCreateOrUpdateRecipeDirection: (_, { recipeId, ...list }, context) =>
      rewrite(context, recipeId, recipe => {
        expectUnchanged('recipeDirections', recipe, list.shownLines);
        replaceDirections(recipe.id, belowTitle(recipe, list.rawDirectionListString));
      }),

    getRecipePictureUploadUrl(_, { recipeId }, context) {
      householdsRecipe(context.requireUser(), recipeId);
      return expectPicture(context);
    },
  },
});
