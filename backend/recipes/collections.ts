import { acceptChange, type ChangeTime } from '../core/changes/changeTimes.ts';
import { onMemberMove } from '../core/changes/memberMoves.ts';
import { shelvesIn } from '../core/changes/shelves.ts';
import { timeSeen } from '../core/changes/timeOfChange.ts';
import { changeRow, column, one, run } from '../core/database/database.ts';
import { childLoader } from '../core/database/loaders.ts';
import { joined, sql } from '../core/database/sql.ts';
import { connection, wholeList } from '../core/graphql/connections.ts';
import type { User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { idOf } from '../core/refusals/ids.ts';
import { rememberedBy } from '../foods/aboutFood.ts';
import { knownRecipe, presentRecipeId, readableBy } from './recipeAccess.ts';
import { filtersOf } from './recipeFilters.ts';
import { recipeById } from './recipeNodes.ts';
import type { RecipeCollection } from './tables.ts';

const IMPORTED = 'Imported';

export const collections = shelvesIn<RecipeCollection>({
  table: 'recipeCollections',
  called: 'collection',
  defaults: [IMPORTED],
});

const collectionTouched = (id: number) =>
  changeRow('recipeCollections', id, { updatedAt: new Date().toISOString() });

export function collect(recipeId: number, collectionId: number) {
  run`
    INSERT OR IGNORE INTO collectedRecipes (collectionId, recipeId)
    VALUES (${collectionId}, ${recipeId})`;
  collectionTouched(collectionId);
}

function takeOut(recipeId: number, collectionId: number) {
  run`DELETE FROM collectedRecipes WHERE collectionId = ${collectionId} AND recipeId = ${recipeId}`;
  collectionTouched(collectionId);
}

/**
 * Notes when somebody decided whether the collection contains the recipe. Returns false if another
 * device has decided later.
 */
const isLatest = (recipeId: number, collectionId: number, changeTime: ChangeTime) =>
  acceptChange('collectedRecipes', [recipeId], `in ${collectionId}`, changeTime).length > 0;

const importedOf = ({ householdId }: User) =>
  collections.shelvesOf(householdId).find(({ isDefault, name }) => isDefault && name === IMPORTED);

/**
 * Adds a recipe that the user imported or wrote to the collection for these, even if the household
 * has hidden that collection.
 */
export function collectImport(user: User, recipeId: number) {
  const imported = importedOf(user);
  if (imported) collect(recipeId, imported.id);
}

/**
 * Members keep the recipes that they wrote or imported themselves. The last member to leave a
 * household also takes its collections along.
 */
onMemberMove(({ userId, from, to }) => {
  const isLast = !one`SELECT 1 FROM users WHERE householdId = ${from}`;
  const theirsIn = (collectionId: number) => sql`
    FROM collectedRecipes JOIN recipes ON recipes.id = recipeId
    WHERE collectionId = ${collectionId} AND (${isLast} OR publishedById = ${userId})`;
  const left = collections.shelvesOf(from).filter(({ id }) => one`SELECT 1 ${theirsIn(id)}`);
  for (const [place, collectionId] of collections.addFrom(to, left).entries()) {
    run`
      INSERT OR IGNORE INTO collectedRecipes (collectionId, recipeId)
      SELECT ${collectionId}, recipeId ${theirsIn(left[place].id)} ORDER BY collectedRecipes.id`;
    collectionTouched(collectionId);
  }
});

type CollectedRecipe = { id: number; recipeId: number };
type ShownCollection = RecipeCollection & { firstRecipes?: number | null };

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    RecipeCollectionNode: ShownCollection;
    RecipeCollectionItemNode: CollectedRecipe;
  }
}

/**
 * The recipes that were added last come first. They include drafts of other members, but mostly not
 * those of former members.
 */
const recipesIn = childLoader<CollectedRecipe>(
  ids => sql`
    SELECT collectedRecipes.*, collectionId AS ownerId FROM collectedRecipes
    JOIN recipes ON recipes.id = recipeId
    JOIN recipeCollections ON recipeCollections.id = collectionId
    WHERE collectionId IN ${ids} AND ${readableBy(sql`recipeCollections.householdId`)}
    ORDER BY collectedRecipes.id DESC`,
);

/**
 * Returns the recipes of a collection that pass the filters with which the application opens it, so
 * that its card counts what it shows.
 */
async function recipesFor(user: User, collectionId: number) {
  const collected = await recipesIn(collectionId);
  const { allergens, diets, foods } = rememberedBy(user);
  const filters = filtersOf(
    {
      recipeCollections: true,
      allergyFilters: allergens,
      dietFilters: diets,
      dislikedIngredientsFilters: foods,
    },
    user.householdId,
  );
  if (filters.length === 0) return collected;
  const ids = collected.map(({ recipeId }) => recipeId);
  const fitting = new Set(
    column<number>`SELECT id FROM recipes WHERE id IN ${ids} AND ${joined(filters, ' AND ')}`,
  );
  return collected.filter(({ recipeId }) => fitting.has(recipeId));
}

export const collectionResolvers = defineResolvers({
  Query: {
    householdRecipeCollections(_, { first, after, isActive, firstRecipes }, context) {
      const shown = collections
        .shelvesOf(context.requireUser().householdId)
        .filter(collection => isActive == null || Boolean(collection.isActive) === isActive)
        .map(collection => ({ ...collection, firstRecipes }));
      return connection(shown, { first, after });
    },
    async savedRecipeCount(_, __, context) {
      const user = context.requireUser();
      context.follows.add('recipes');
      const all = collections.shelvesOf(user.householdId).map(({ id }) => recipesIn(id));
      return new Set((await Promise.all(all)).flat().map(({ recipeId }) => recipeId)).size;
    },
    async hiddenSavedRecipeIds(_, __, context) {
      context.follows.add('recipes');
      const hidden = collections
        .shelvesOf(context.requireUser().householdId)
        .filter(({ isActive }) => !isActive);
      const collected = await Promise.all(hidden.map(({ id }) => recipesIn(id)));
      return [...new Set(collected.flat().map(({ recipeId }) => recipeId))];
    },
  },
  RecipeCollectionNode: {
    recipeCount: async ({ id }, _, context) => (await recipesFor(context.requireUser(), id)).length,
    async hiddenRecipeCount({ id }, _, context) {
      const shown = await recipesFor(context.requireUser(), id);
      return (await recipesIn(id)).length - shown.length;
    },
    recipeIds: async ({ id }) => (await recipesIn(id)).map(({ recipeId }) => recipeId),
    recipecollectionitemSet: async ({ id, firstRecipes }, _, context) =>
      wholeList((await recipesFor(context.requireUser(), id)).slice(0, firstRecipes ?? undefined)),
  },
  RecipeCollectionItemNode: {
    recipe: ({ recipeId }, _, context) => recipeById(context.requireUser(), recipeId),
  },
  Mutation: {
    addRecipeCollection(_, { seenSecondsAgo, ...collection }, context) {
      const seen = timeSeen(context, seenSecondsAgo);
      const { householdId } = context.requireUser();
      return { recipeCollection: collections.add(householdId, collection, seen) };
    },
    editRecipeCollection(_, { collectionId, name, position, isActive }, context) {
      const changes = { name, position, isActive };
      const { householdId } = context.requireUser();
      collections.edit(householdId, collectionId, changes, context.changeTime);
    },
    editRecipeCollections(_, { orderedCollectionsIds, shownCollectionsIds }, context) {
      const order = { ordered: orderedCollectionsIds, shown: shownCollectionsIds };
      collections.order(context.requireUser().householdId, order, context.changeTime);
    },
    deleteRecipeCollection(_, { collectionId, seenSecondsAgo }, context) {
      const { householdId } = context.requireUser();
      const filled = { field: 'recipes', seen: timeSeen(context, seenSecondsAgo) };
      collections.remove(householdId, collectionId, context.changeTime, filled);
    },
    addToRecipeCollection(_, { recipeId, collectionId }, context) {
      const user = context.requireUser();
      const { id } = collections.shelfOf(user.householdId, collectionId);
      const recipe = knownRecipe(user, recipeId);
      if (!isLatest(recipe.id, id, context.changeTime)) return;
      collect(recipe.id, id);
      // Whoever has deleted the collection before didn't know of this recipe.
      acceptChange('recipeCollections', [id], 'recipes', context.changeTime);
    },
    deleteFromRecipeCollection(_, { recipeId, collectionId }, context) {
      const user = context.requireUser();
      const { id } = collections.shelfOf(user.householdId, collectionId);
      const recipe = presentRecipeId(user, idOf(recipeId, 'Recipe'));
      if (isLatest(recipe, id, context.changeTime)) takeOut(recipe, id);
    },
    /** The recipe itself belongs to the member who imported it, and stays. */
    deleteRecipeImport(_, { recipeId }, context) {
      const user = context.requireUser();
      const imported = importedOf(user);
      if (imported) takeOut(presentRecipeId(user, recipeId), imported.id);
    },
  },
});
