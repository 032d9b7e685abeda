import { userOf } from '../accounts/accounts.ts';
import { measuredLikeFood } from '../amounts/measures.ts';
import { all, one } from '../core/database/database.ts';
import { batchLoader, childLoader, rowLoader, visibleRowLoader } from '../core/database/loaders.ts';
import { ratingsLoader } from '../core/database/ratingsLoader.ts';
import { named, sql } from '../core/database/sql.ts';
import type { Stored } from '../core/database/tables.d.ts';
import { wholeList } from '../core/graphql/connections.ts';
import type { Context, User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { shortLink } from '../core/web/links.ts';
import { fileAddress, pictureFields } from '../core/web/storedPictures.ts';
import { withAllSorts } from '../foods/replacements.ts';
import { kitchenUnit } from '../products/kitchenUnits.ts';
import {
  ingredientById,
  nutrientById,
  nutrientList,
  planCategoryById,
  unitById,
} from '../products/productNodes.ts';
import { IS_OPTIONAL } from './parseLine.ts';
import { readableBy } from './recipeAccess.ts';
import { linesWithoutNutrition } from './recipeFacts.ts';
import { FROM_THE_TAP } from './recipeSearch.ts';
import { smallestShare } from './smallestShare.ts';
import type { Course, Recipe, RecipeDirection, RecipeImage, RecipeIngredient } from './tables.ts';

type RecipeNutrient = Stored['recipeNutrients'];
type CookingTip = Omit<Stored['cookingTips'], 'recipeId'>;

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    RecipeNutrientNode: RecipeNutrient;
    QuestionAnswerNode: CookingTip;
  }
}

export const recipeById = visibleRowLoader<Recipe>('recipes', readableBy);
const courseById = rowLoader<Course>('courses');
const cuisineById = rowLoader<{ id: number; name: string }>('cuisines');
const ratingsOf = ratingsLoader('RECIPE');

const partsOf = <Row>(table: string) =>
  childLoader<Row>(
    ids => sql`
      SELECT *, recipeId AS ownerId FROM ${named(table)}
      WHERE recipeId IN ${ids} ORDER BY position, id`,
  );
const linesOf = partsOf<RecipeIngredient>('recipeIngredients');
/** Plans and lists show how much of hundreds of recipes is at home, and need nothing else of their lines. */
const foodIdsOf = childLoader<{ id: number }>(
  ids => sql`
    SELECT recipeId AS ownerId, coreIngredientId AS id FROM recipeIngredients
    WHERE recipeId IN ${ids} AND coreIngredientId NOT NULL AND NOT ${FROM_THE_TAP}
    ORDER BY recipeId, position, id`,
);
const directionsOf = partsOf<RecipeDirection>('recipeDirections');
const imagesOf = partsOf<RecipeImage>('recipeImages');
const tipsOf = childLoader<CookingTip>(
  ids => sql`SELECT *, recipeId AS ownerId FROM cookingTips WHERE recipeId IN ${ids}`,
);
const nutrientsOf = childLoader<RecipeNutrient>(
  ids => sql`
    SELECT *, recipeId AS ownerId FROM recipeNutrients
    WHERE recipeId IN ${ids} ORDER BY nutrientId`,
);
const linesOfDirection = childLoader<RecipeIngredient>(
  ids => sql`
    SELECT recipeIngredients.*, directionId AS ownerId FROM directionIngredients
    JOIN recipeIngredients ON recipeIngredients.id = recipeIngredientId
    WHERE directionId IN ${ids} ORDER BY position`,
);
/**
 * Returns how many lines of recipes ask for an ingredient or one of its sorts. Lists are sorted by
 * it, so what users write doesn't count.
 */
const linesWith = batchLoader<string, number>(names => {
  const counted = all<{ name: string; lines: number }>`
    SELECT name, count(*) AS lines FROM recipeIngredients
    JOIN recipes ON recipes.id = recipeId AND publishedById IS NULL
    JOIN coreIngredients ON coreIngredients.id = coreIngredientId GROUP BY name`;
  const lines = new Map(counted.map(row => [row.name, row.lines]));
  return names.map(name =>
    withAllSorts(name).reduce((sum, sort) => sum + (lines.get(sort) ?? 0), 0),
  );
});

const collected = (user: User | null, recipeId: number) => sql`
  SELECT 1 FROM collectedRecipes
  JOIN recipeCollections ON recipeCollections.id = collectionId
  WHERE recipeId = ${recipeId} AND householdId = ${user?.householdId}`;

/** Whether the user's household has the recipe in a collection. */
const isCollected = (user: User | null, recipeId: number) =>
  one`${collected(user, recipeId)}` !== undefined;

/** Whether the recipe is among those that the user's household has imported. */
const isImported = (user: User | null, { id, importType }: Recipe) =>
  !!importType && one`${collected(user, id)} AND isDefault` !== undefined;

function timeText(seconds: number | null) {
  if (!seconds) return null;
  const allMinutes = Math.round(seconds / 60);
  const hours = Math.floor(allMinutes / 60);
  const minutes = allMinutes % 60;
  return [hours && `${hours} hr`, minutes && `${minutes} min`].filter(Boolean).join(' ');
}

async function measured(line: RecipeIngredient) {
  const food = await ingredientById(line.coreIngredientId);
  const unit = await unitById(food?.defaultUnitId);
  return measuredLikeFood(line, food?.name, unit?.unitType);
}

const settingsOf = rowLoader<{ id: number; unitSystem: string }>('userSettings');

/**
 * Returns the amount in the units that the user cooks with. In America, these are cups: "250 g
 * (2 cups) flour" would be read as almost nine ounces otherwise.
 */
async function shownAmount(line: RecipeIngredient, { user }: Context) {
  const { spoonedUnit: unit, spoonedQuantity: quantity } = line;
  if (!unit) return line;
  const settings = await settingsOf(user?.id);
  return settings?.unitSystem === 'METRIC' ? line : { unit, quantity };
}

/** Whoever cooks must see what they can leave out, also if the notes are too long for their row. */
const notesOf = ({ preparationNotes: notes, isOptional }: RecipeIngredient) =>
  isOptional && !IS_OPTIONAL.test(notes ?? '')
    ? ['optional', notes].filter(Boolean).join(', ')
    : notes;

/** The application recognises it by the word "placeholder", and offers to add a picture. */
const NO_PICTURE = 'assets/recipe_placeholder.webp';

/**
 * Whether the user may read from where the recipe comes. What a household has imported can be changed
 * since, or come from a page that names somebody else or opens another one, so others only read whose
 * recipe it is.
 */
const knowsSource = async (user: User | null, { publishedById }: Recipe) =>
  publishedById === null || (await userOf(publishedById)).householdId === user?.householdId;

const ofSource =
  (field: 'publisher' | 'publisherUrl' | 'sourceUrl' | 'videoUrl') =>
  async (recipe: Recipe, _: unknown, { user }: Context) =>
    (await knowsSource(user, recipe)) ? recipe[field] : null;

const recipeLink = (origin: string, { id, title, publisher, publishedById }: Recipe) =>
  shortLink(origin, {
    link_type: 'recipe_detail',
    recipe_id: String(id),
    title,
    publisher: (publishedById === null && publisher) || '',
  });

export const recipeNodes = defineResolvers({
  RecipeNode: {
    imageFile: (recipe, _, { origin }) => fileAddress(origin, recipe.imageFile ?? NO_PICTURE),
    smallImageFile: ({ imageFile }, _, { origin }) =>
      fileAddress(origin, imageFile?.replace(/^recipes\//, 'recipes/small/') ?? NO_PICTURE),
    dynamicLink: (recipe, _, { origin }) => recipeLink(origin, recipe),
    // Nobody has to finish what a former member has left.
    published: ({ published, formerId }) => Boolean(published || formerId),
    isOpenToOthers: ({ published }) => Boolean(published),
    publisher: ofSource('publisher'),
    publisherUrl: ofSource('publisherUrl'),
    sourceUrl: ofSource('sourceUrl'),
    videoUrl: ofSource('videoUrl'),
    publishedBy: recipe => userOf(recipe.publishedById),
    getCalories: recipe => recipe.calories,
    timeString: recipe => timeText(recipe.timeSeconds),
    averagePricePerServing: recipe => recipe.pricePerServing,
    // Like `ingredientCount`, it leaves out water. Otherwise bottled water would count as one of the
    // ingredients at home.
    coreIngredientIdList: async recipe => (await foodIdsOf(recipe.id)).map(({ id }) => id),
    showNativeDirections: recipe => recipe.directionCount > 0,
    recipeImportId: (recipe, _, { user }) => (isImported(user, recipe) ? recipe.id : null),
    coreIngredient: recipe => ingredientById(recipe.tipsAboutId),
    copiedFrom: async (recipe, _, context) => {
      const original = await recipeById(context.requireUser(), recipe.copiedFromId);
      return original?.published ? original : null;
    },
    isUserFavorite: (recipe, _, { user }) => isCollected(user, recipe.id),
    averageRating: async recipe => (await ratingsOf(recipe.id)).average,
    reviewCount: async recipe => (await ratingsOf(recipe.id)).ratings,
    numberOfUserReviews: async recipe => (await ratingsOf(recipe.id)).ratings,
    originallyPublishedAt: recipe => recipe.publishedAt,
    classifiedCourse: recipe => courseById(recipe.courseId),
    classifiedCuisine: recipe => cuisineById(recipe.cuisineId),
    recipeimageSet: async recipe => wholeList(await imagesOf(recipe.id)),
    recipeingredientSet: async recipe => wholeList(await linesOf(recipe.id)),
    unfilteredRecipeingredientSet: async recipe => wholeList(await linesOf(recipe.id)),
    recipedirectionSet: async recipe => wholeList(await directionsOf(recipe.id)),
    recipenutrientSet: async (recipe, { mainOnly }) =>
      nutrientList(await nutrientsOf(recipe.id), mainOnly),
    linesWithoutNutrition: ({ id }) => linesWithoutNutrition(id),
    questionAnswers: async recipe => wholeList(await tipsOf(recipe.id)),
  },
  RecipeIngredientNode: {
    async unitName(line, _, context) {
      const { unit, quantity } = await shownAmount(line, context);
      return unit && (quantity && quantity > 1 ? kitchenUnit(unit)?.plural : unit);
    },
    unitType: async line => (await measured(line)).unitType,
    preparationNotes: notesOf,
    imperialUnitQuantity: async (line, _, context) => (await shownAmount(line, context)).quantity,
    smallestShare: async (line, _, context) =>
      (await shownAmount(line, context)) === line ? smallestShare(line) : null,
    quantityInGramsOrMl: async line => (await measured(line)).amount,
    async unitOfMeasurement(line, _, context) {
      const known = kitchenUnit((await shownAmount(line, context)).unit);
      if (!known) return null;
      const [defaultAbbreviationSingular, defaultAbbreviationPlural] = known.short;
      return { defaultAbbreviationSingular, defaultAbbreviationPlural };
    },
    coreIngredient: line => ingredientById(line.coreIngredientId),
  },
  RecipeDirectionNode: {
    ingredients: async direction => wholeList(await linesOfDirection(direction.id)),
  },
  RecipeImageNode: pictureFields,
  RecipeNutrientNode: {
    nutrient: ({ nutrientId }) => nutrientById(nutrientId),
    abbreviation: async ({ nutrientId }) => (await nutrientById(nutrientId)).unitOfMeasurement,
  },
  QuestionAnswerNode: {
    questionKey: () => 'COOKING_TIPS',
    questionText: tip => tip.question,
  },
  CourseNode: {
    defaultPlanCategory: course => planCategoryById(course.defaultPlanCategoryId),
  },
  CoreIngredientNode: {
    recipeIngredientCount: ({ name }) => linesWith.load(name),
  },
});
