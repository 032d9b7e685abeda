import type { Shelf } from '../core/changes/shelves.ts';
import { db, run } from '../core/database/database.ts';
import { databaseStep, defineTables, dropColumn } from '../core/database/databaseUpdates.ts';
import { keepPicturesIn } from '../core/database/pictureColumns.ts';
import { named, sql } from '../core/database/sql.ts';
import type { Stored } from '../core/database/tables.d.ts';
import { OF_HOUSEHOLD, OF_MEMBERS, PRODUCT_REFERENCES } from '../products/tables.ts';
import { MOST_SECONDS } from './longestRecipe.ts';

export type Recipe = Stored['recipes'] & { importType: 'URL' | 'PHOTO' | null };

export type RecipeIngredient = Stored['recipeIngredients'];

export type RecipeDirection = Stored['recipeDirections'];

/** A picture that is shown beside the recipe's main one. */
export type RecipeImage = Stored['recipeImages'];

export type Course = Stored['courses'];

export type RecipeCollection = Shelf;

export type CookedRecipe = Stored['cookedRecipes'];

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    RecipeNode: Recipe;
    RecipeIngredientNode: RecipeIngredient;
    RecipeDirectionNode: RecipeDirection;
    RecipeImageNode: RecipeImage;
    CookedRecipeNode: CookedRecipe;
    CourseNode: Course;
  }
}

dropColumn('recipes', 'recordedAt');

defineTables(`
  CREATE TABLE courses (
    id INTEGER PRIMARY KEY,
    name TEXT NOT NULL UNIQUE,
    defaultPlanCategoryId INTEGER REFERENCES planCategories(id)
  );
  CREATE TABLE cuisines (
    id INTEGER PRIMARY KEY,
    name TEXT NOT NULL UNIQUE
  );

  CREATE TABLE recipes (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    title TEXT NOT NULL,
    description TEXT,
    -- Of a recipe that a user has written or copied, there is none.
    publisher TEXT,
    publisherUrl TEXT,
    sourceUrl TEXT,
    videoUrl TEXT,
    -- Relative to /static/, or a path that begins with a slash if the picture was uploaded.
    imageFile TEXT,
    -- The address of the picture on the page from which the recipe was imported.
    imageUrl TEXT,
    courseId INTEGER REFERENCES courses(id),
    cuisineId INTEGER REFERENCES cuisines(id),
    prepTimeSeconds INTEGER,
    cookTimeSeconds INTEGER,
    timeSeconds INTEGER,
    servings INTEGER,
    loading INTEGER NOT NULL DEFAULT 0,
    published INTEGER NOT NULL DEFAULT 0,
    publishedAt TEXT,
    -- Null for the recipes that come with the application.
    publishedById INTEGER REFERENCES users(id) ON DELETE CASCADE,
    importType TEXT,
    -- True if the page from which the recipe was imported told too little, until a user has edited
    -- its list.
    mayLackIngredients INTEGER NOT NULL DEFAULT 0,
    copiedFromId INTEGER REFERENCES recipes(id) ON DELETE SET NULL,
    -- The ingredient to which the cooking tips belong.
    tipsAboutId INTEGER REFERENCES coreIngredients(id),
    -- The following columns are computed by recipeChanged, except for the last one.
    ingredientCount INTEGER NOT NULL DEFAULT 0,
    directionCount INTEGER NOT NULL DEFAULT 0,
    calories REAL,
    servingSizeInGrams REAL,
    pricePerServing REAL,
    -- Given if a former member has left it to the household: the id under which they left it, for
    -- which devices may still ask.
    formerId INTEGER
  );
  CREATE INDEX recipesByPublisher ON recipes (publishedById);
  CREATE INDEX copiesByRecipe ON recipes (copiedFromId);
  -- Published recipes of former members that a household goes on using.
  CREATE TABLE keptRecipes (
    householdId INTEGER NOT NULL REFERENCES households(id) ON DELETE CASCADE ON UPDATE CASCADE,
    recipeId INTEGER NOT NULL REFERENCES recipes(id) ON DELETE CASCADE,
    PRIMARY KEY (householdId, recipeId)
  ) WITHOUT ROWID;
  CREATE INDEX keepersByRecipe ON keptRecipes (recipeId);
  -- The recipes of a deleted user pass to another member of the household, or to others who keep them.
  CREATE TRIGGER writersLeave BEFORE DELETE ON users BEGIN
    UPDATE recipes SET formerId = coalesce(formerId, id) WHERE publishedById = old.id
      AND EXISTS (SELECT 1 FROM keptRecipes WHERE recipeId = recipes.id);
    UPDATE recipes SET publishedById = coalesce(
      (SELECT id FROM users WHERE id <> old.id AND householdId = old.householdId ORDER BY id LIMIT 1),
      (SELECT min(users.id) FROM keptRecipes JOIN users ON users.householdId = keptRecipes.householdId
       WHERE recipeId = recipes.id AND users.id <> old.id),
      old.id
    ) WHERE publishedById = old.id;
  END;

  CREATE TABLE recipeIngredients (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    recipeId INTEGER NOT NULL REFERENCES recipes(id) ON DELETE CASCADE,
    position INTEGER NOT NULL,
    section TEXT,
    rawIngredientString TEXT NOT NULL,
    baseIngredient TEXT,
    preparationNotes TEXT,
    isOptional INTEGER NOT NULL DEFAULT 0,
    -- In the singular.
    unit TEXT,
    quantity REAL,
    grams REAL,
    -- The same amount in cups or spoons, if the recipe tells both.
    spoonedUnit TEXT,
    spoonedQuantity REAL,
    coreIngredientId INTEGER REFERENCES coreIngredients(id),
    -- True if a user has chosen the food, so that it isn't recognised from the text any more.
    foodIsChosen INTEGER NOT NULL DEFAULT 0,
    -- True if somebody in the recipe's household has written the line. They know what is in it,
    -- even if nobody else does.
    isTyped INTEGER NOT NULL DEFAULT 0,
    -- True if the line was hard to read on a photo, until a user has edited the list.
    isDoubtful INTEGER NOT NULL DEFAULT 0
  );
  CREATE INDEX linesByRecipe ON recipeIngredients (recipeId, position);
  CREATE INDEX linesByIngredient ON recipeIngredients (coreIngredientId, recipeId);

  CREATE TABLE recipeDirections (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    recipeId INTEGER NOT NULL REFERENCES recipes(id) ON DELETE CASCADE,
    position INTEGER NOT NULL,
    section TEXT,
    rawDirectionString TEXT NOT NULL
  );
  CREATE INDEX directionsByRecipe ON recipeDirections (recipeId, position);
  CREATE TABLE directionIngredients (
    directionId INTEGER NOT NULL REFERENCES recipeDirections(id) ON DELETE CASCADE,
    recipeIngredientId INTEGER NOT NULL REFERENCES recipeIngredients(id) ON DELETE CASCADE,
    PRIMARY KEY (directionId, recipeIngredientId)
  ) WITHOUT ROWID;
  CREATE INDEX directionsByLine ON directionIngredients (recipeIngredientId);

  CREATE TABLE recipeImages (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    recipeId INTEGER NOT NULL REFERENCES recipes(id) ON DELETE CASCADE,
    imageFile TEXT NOT NULL,
    position INTEGER NOT NULL
  );
  CREATE INDEX imagesByRecipe ON recipeImages (recipeId);

  -- Per serving.
  CREATE TABLE recipeNutrients (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    recipeId INTEGER NOT NULL REFERENCES recipes(id) ON DELETE CASCADE,
    nutrientId INTEGER NOT NULL REFERENCES nutrients(id),
    value REAL NOT NULL,
    UNIQUE (recipeId, nutrientId)
  );
  CREATE TABLE cookingTips (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    recipeId INTEGER NOT NULL REFERENCES recipes(id) ON DELETE CASCADE,
    question TEXT NOT NULL,
    answer TEXT NOT NULL
  );
  CREATE INDEX tipsByRecipe ON cookingTips (recipeId);

  -- The values by which recipes are filtered: a technique, a suitable diet, or an allergen in the recipe.
  CREATE TABLE recipeTags (
    recipeId INTEGER NOT NULL REFERENCES recipes(id) ON DELETE CASCADE,
    kind TEXT NOT NULL,
    name TEXT NOT NULL,
    PRIMARY KEY (recipeId, kind, name)
  ) WITHOUT ROWID;

  CREATE VIRTUAL TABLE recipeWords USING fts5(
    title, publisher, ingredients, tags,
    prefix = '1 2 3', tokenize = 'unicode61 remove_diacritics 2'
  );
  CREATE TRIGGER recipeWordsRemoved AFTER DELETE ON recipes BEGIN
    DELETE FROM recipeWords WHERE rowid = old.id;
  END;

  CREATE TABLE recipeCollections (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    householdId INTEGER NOT NULL REFERENCES households(id) ON DELETE CASCADE ON UPDATE CASCADE,
    name TEXT NOT NULL,
    isDefault INTEGER NOT NULL DEFAULT 0,
    isActive INTEGER NOT NULL DEFAULT 1,
    -- The position among the shown ones; null for a hidden one.
    position INTEGER,
    updatedAt TEXT NOT NULL
  );
  CREATE INDEX collectionsByHousehold ON recipeCollections (householdId);
  CREATE TABLE collectedRecipes (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    collectionId INTEGER NOT NULL REFERENCES recipeCollections(id) ON DELETE CASCADE,
    recipeId INTEGER NOT NULL REFERENCES recipes(id) ON DELETE CASCADE,
    UNIQUE (collectionId, recipeId)
  );
  CREATE INDEX collectionsByRecipe ON collectedRecipes (recipeId);

  -- A search with a title, as JSON. It contains nothing about the user for whom it was made.
  CREATE TABLE recipeSets (
    id INTEGER PRIMARY KEY,
    title TEXT NOT NULL,
    search TEXT NOT NULL,
    UNIQUE (title, search)
  );

  CREATE TABLE cookedRecipes (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    recipeId INTEGER NOT NULL,
    confirmed INTEGER NOT NULL,
    prompted INTEGER NOT NULL,
    timeSpent INTEGER,
    recordedAt TEXT NOT NULL
  );
  CREATE INDEX cookedByUser ON cookedRecipes (userId, recipeId);
  CREATE INDEX cooksByRecipe ON cookedRecipes (recipeId);
  CREATE TABLE viewedRecipes (
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    recipeId INTEGER NOT NULL REFERENCES recipes(id) ON DELETE CASCADE,
    viewedAt TEXT NOT NULL,
    PRIMARY KEY (userId, recipeId)
  ) WITHOUT ROWID;
  CREATE INDEX viewsByRecipe ON viewedRecipes (recipeId);
`);

keepPicturesIn('recipes', 'imageFile');
keepPicturesIn('recipeImages', 'imageFile');

/** Where a household refers to recipes. */
export const RECIPE_REFERENCES = {
  collectedRecipes: (householdId: number) =>
    sql`collectionId IN (SELECT id FROM recipeCollections WHERE householdId = ${householdId})`,
  planItems: PRODUCT_REFERENCES.planItems.isOf,
  listRecipes: OF_HOUSEHOLD.isOf,
  shoppingListItems: OF_HOUSEHOLD.isOf,
  cookedRecipes: OF_MEMBERS.isOf,
  viewedRecipes: OF_MEMBERS.isOf,
};

databaseStep('copied recipes belong to who copied them', () =>
  db.exec(`
    UPDATE recipes SET publisher = NULL, publisherUrl = NULL
    WHERE publishedById NOT NULL AND importType IS NULL
  `),
);

// The sum of two longer times doesn't fit into an answer, so these recipes couldn't be opened.
databaseStep('recipes take half a year at most', () => {
  for (const time of ['prepTimeSeconds', 'cookTimeSeconds']) {
    run`UPDATE recipes SET ${named(time)} = NULL WHERE ${named(time)} > ${MOST_SECONDS}`;
  }
  run`
    UPDATE recipes
    SET timeSeconds = nullif(ifnull(prepTimeSeconds, 0) + ifnull(cookTimeSeconds, 0), 0)
    WHERE timeSeconds > ${2 * MOST_SECONDS}`;
});

databaseStep('imported recipes load no pictures from elsewhere', () =>
  db.exec("UPDATE recipes SET imageFile = NULL WHERE importType = 'URL' AND imageFile LIKE '%:/%'"),
);
