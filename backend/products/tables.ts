import '../accounts/tables.ts';
import '../core/web/storedPictures.ts';
import '../stores/tables.ts';
import { db } from '../core/database/database.ts';
import { databaseStep, defineTables, dropColumn } from '../core/database/databaseUpdates.ts';
import { keepPicturesIn } from '../core/database/pictureColumns.ts';
import { joined, named, type Sql, sql } from '../core/database/sql.ts';
import type { Stored } from '../core/database/tables.d.ts';
import '../foods/aboutFood.ts';

export type ProductCategory = Stored['productCategories'];

export type CoreIngredient = Stored['coreIngredients'];

export type Unit = Stored['units'] & { unitType: 'MASS' | 'VOLUME' | null };

export type Product = Stored['products'];

export type ProductImage = Stored['productImages'];

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    ProductNode: Product;
    ProductCategoryNode: ProductCategory;
    ProductImageNode: ProductImage;
    CoreIngredientNode: CoreIngredient;
    UnitNode: Unit;
  }
}

databaseStep('prices follow from the store', () => db.exec('DROP TABLE IF EXISTS productPrices'));
dropColumn('coreIngredients', 'recipeIngredientCount');

/** How the rows of a table belong to households: which are those of one, and whose a row is. */
export const OF_HOUSEHOLD = {
  isOf: (householdId: number) => sql`householdId = ${householdId}`,
  household: sql`householdId`,
};
export const OF_MEMBERS = {
  isOf: (householdId: number) =>
    sql`userId IN (SELECT id FROM users WHERE householdId = ${householdId})`,
  household: sql`(SELECT householdId FROM users WHERE users.id = userId)`,
};

/** Where a household refers to products. */
export const PRODUCT_REFERENCES = {
  purchases: OF_HOUSEHOLD,
  shoppingListItems: OF_HOUSEHOLD,
  preferredProducts: OF_HOUSEHOLD,
  favoriteProducts: OF_MEMBERS,
  planItems: {
    isOf: (householdId: number) => sql`planId IN (
      SELECT id FROM plans WHERE householdId = ${householdId}
      UNION ALL SELECT plans.id FROM users JOIN plans ON plans.userId = users.id
        WHERE users.householdId = ${householdId} AND plans.householdId IS NULL)`,
    household: sql`(SELECT coalesce(plans.householdId, users.householdId)
      FROM plans LEFT JOIN users ON users.id = plans.userId WHERE plans.id = planId)`,
  },
};

/** Selects the households that would miss a product. */
export const householdsWith = (id: Sql | number) =>
  joined(
    Object.entries(PRODUCT_REFERENCES).map(
      ([table, { household }]) =>
        sql`SELECT ${household} AS householdId FROM ${named(table)} WHERE productId = ${id}`,
    ),
    ' UNION ',
  );

/**
 * Tells whether everybody finds a product by its name, as those that come with the application.
 * `product` is how the statement around it names the product. If this changes, a `databaseStep` has
 * to rebuild `productWords`.
 */
export const isListedForAll = (product: 'products' | 'old' | 'new') =>
  sql`(${named(product)}.publishedById IS NULL AND NOT ${named(product)}.isLookedUp)`;

const OWNERS_OF_PRODUCT = householdsWith(sql`products.id`);

defineTables(`
  CREATE TABLE planCategories (
    id INTEGER PRIMARY KEY,
    name TEXT NOT NULL UNIQUE
  );
  CREATE TABLE units (
    id INTEGER PRIMARY KEY,
    name TEXT NOT NULL UNIQUE,
    pluralName TEXT NOT NULL,
    unitType TEXT,
    -- The weight or volume of one unit, in grams or millilitres.
    gramsOrMl REAL
  );
  CREATE TABLE productCategories (
    id INTEGER PRIMARY KEY,
    name TEXT NOT NULL,
    parentId INTEGER REFERENCES productCategories(id),
    canExpire INTEGER NOT NULL DEFAULT 1,
    daysUntilExpirationWarning INTEGER,
    daysUntilExpired INTEGER,
    defaultPlanCategoryId INTEGER REFERENCES planCategories(id),
    UNIQUE (name, parentId)
  );
  CREATE TABLE coreIngredients (
    id INTEGER PRIMARY KEY,
    name TEXT NOT NULL UNIQUE COLLATE NOCASE,
    isRecipeIngredient INTEGER NOT NULL DEFAULT 1,
    daysUntilExpirationWarning INTEGER,
    daysUntilExpired INTEGER,
    defaultCategoryId INTEGER REFERENCES productCategories(id),
    defaultProductId INTEGER REFERENCES products(id) ON DELETE SET NULL,
    defaultUnitId INTEGER REFERENCES units(id)
  );
  CREATE INDEX ingredientsByProduct ON coreIngredients (defaultProductId);
  -- Level 1 only accepts the ingredient itself. Higher levels also accept less similar food.
  CREATE TABLE ingredientSubstitutes (
    ingredientId INTEGER NOT NULL REFERENCES coreIngredients(id),
    substituteId INTEGER NOT NULL REFERENCES coreIngredients(id),
    level INTEGER NOT NULL,
    -- The closest substitutes of a level come first.
    place INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (ingredientId, substituteId)
  );
  CREATE INDEX ingredientsBySubstitute ON ingredientSubstitutes (substituteId);

  CREATE TABLE products (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    productName TEXT NOT NULL,
    brand TEXT,
    isDefault INTEGER NOT NULL DEFAULT 0,
    isCommon INTEGER NOT NULL DEFAULT 0,
    upc TEXT,
    -- True if it comes from the public list of packages.
    isLookedUp INTEGER NOT NULL DEFAULT 0,
    largeImageFile TEXT,
    description TEXT,
    bulletDescription TEXT,
    downstreamDescription TEXT,
    ingredients TEXT,
    categoryId INTEGER REFERENCES productCategories(id),
    isCategoryVerified INTEGER NOT NULL DEFAULT 0,
    coreIngredientId INTEGER REFERENCES coreIngredients(id),
    -- Somebody said it, so it isn't guessed from the name any more.
    foodIsChosen INTEGER NOT NULL DEFAULT 0,
    -- True if it is called as somebody wrote it on the shopping list, not as its maker calls it.
    isNote INTEGER NOT NULL DEFAULT 0,
    servings REAL,
    servingsPerContainer REAL,
    servingSize REAL,
    servingSizeUnit TEXT,
    servingSizeInGrams REAL,
    weight REAL,
    quantityInGramsOrMl REAL,
    defaultUnitId INTEGER REFERENCES units(id),
    price REAL,
    -- Null if it is the same for everybody. Otherwise it belongs to this user's household.
    publishedById INTEGER REFERENCES users(id) ON DELETE SET NULL,
    -- What it may contain, as JSON.
    contents TEXT
  );
  CREATE INDEX productsByCategory ON products (categoryId);
  CREATE INDEX productsByIngredient ON products (coreIngredientId);
  -- Households can have thousands of products of their own, which tell no prices.
  CREATE INDEX pricesByIngredient ON products (coreIngredientId, price / quantityInGramsOrMl)
    WHERE publishedById IS NULL;
  CREATE INDEX productsByName ON products (productName COLLATE NOCASE);
  CREATE INDEX productsByBrand ON products (brand);
  CREATE INDEX productsByPublisher ON products (publishedById);
  -- Everybody searches these by their names, and must not read what others have looked up.
  CREATE INDEX productsForAllByPublisher ON products (publishedById)
    WHERE ${isListedForAll('products')};
  CREATE INDEX productsByBarcode ON products (upc);
  -- Each household can describe an unknown barcode for itself.
  CREATE UNIQUE INDEX barcodesForAll ON products (upc) WHERE publishedById IS NULL;

  -- What households have described or looked up isn't in this index, so it slows down no search of
  -- others. hasWords.ts finds it.
  CREATE VIEW productsForAll AS
    SELECT id, productName, brand FROM products WHERE ${isListedForAll('products')};
  CREATE VIRTUAL TABLE productWords USING fts5(
    productName, brand,
    content = 'productsForAll', content_rowid = 'id',
    prefix = '1 2 3', tokenize = 'unicode61 remove_diacritics 2'
  );
  CREATE TRIGGER productWordsAdded AFTER INSERT ON products WHEN ${isListedForAll('new')} BEGIN
    INSERT INTO productWords (rowid, productName, brand) VALUES (new.id, new.productName, new.brand);
  END;
  CREATE TRIGGER productWordsRemoved AFTER DELETE ON products WHEN ${isListedForAll('old')} BEGIN
    INSERT INTO productWords (productWords, rowid, productName, brand)
      VALUES ('delete', old.id, old.productName, old.brand);
  END;
  CREATE TRIGGER productWordsChanged
    AFTER UPDATE OF productName, brand, publishedById, isLookedUp ON products BEGIN
    INSERT INTO productWords (productWords, rowid, productName, brand)
      SELECT 'delete', old.id, old.productName, old.brand WHERE ${isListedForAll('old')};
    INSERT INTO productWords (rowid, productName, brand)
      SELECT new.id, new.productName, new.brand WHERE ${isListedForAll('new')};
  END;

  -- The products of a deleted user pass to another member or to others who use them. Without a user,
  -- they would be listed for everybody.
  CREATE TRIGGER makersLeave BEFORE DELETE ON users BEGIN
    UPDATE products SET publishedById = heir.id
      FROM (SELECT min(id) AS id FROM users WHERE householdId = old.householdId AND id <> old.id) AS heir
      WHERE publishedById = old.id AND heir.id NOT NULL;
    UPDATE products SET publishedById = coalesce(
      (SELECT min(users.id) FROM (${OWNERS_OF_PRODUCT}) AS holders
       CROSS JOIN users ON users.householdId = holders.householdId WHERE users.id <> old.id),
      old.id
    ) WHERE publishedById = old.id;
    DELETE FROM products WHERE publishedById = old.id;
    UPDATE productImages SET userId = coalesce(
      (SELECT min(id) FROM users WHERE householdId = old.householdId AND id <> old.id), old.id
    ) WHERE userId = old.id AND NOT isOfProduct;
    DELETE FROM productImages WHERE userId = old.id AND NOT isOfProduct;
  END;

  -- Products of other households, to which somebody has got a link, or that a former member has made.
  CREATE TABLE sharedProducts (
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    productId INTEGER NOT NULL REFERENCES products(id) ON DELETE CASCADE,
    PRIMARY KEY (userId, productId)
  );
  CREATE INDEX sharesByProduct ON sharedProducts (productId);

  CREATE TABLE productImages (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    productId INTEGER NOT NULL REFERENCES products(id) ON DELETE CASCADE,
    imageFile TEXT NOT NULL,
    position INTEGER NOT NULL,
    perspective TEXT,
    userId INTEGER REFERENCES users(id) ON DELETE SET NULL,
    -- Sent by the household that describes the product. Others only photograph it for themselves.
    isOfProduct INTEGER NOT NULL DEFAULT 0
  );
  CREATE INDEX imagesByProduct ON productImages (productId);
  CREATE INDEX imagesByUser ON productImages (userId);

  CREATE TABLE nutrients (
    id INTEGER PRIMARY KEY,
    name TEXT NOT NULL UNIQUE,
    recommendedDailyValue REAL,
    unitOfMeasurement TEXT,
    preferredUnitOfMeasurement TEXT,
    color TEXT,
    displayOrder INTEGER,
    parentId INTEGER REFERENCES nutrients(id)
  );
  CREATE TABLE productNutrients (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    productId INTEGER NOT NULL REFERENCES products(id) ON DELETE CASCADE,
    nutrientId INTEGER NOT NULL REFERENCES nutrients(id),
    value REAL NOT NULL,
    UNIQUE (productId, nutrientId)
  );

  CREATE TABLE favoriteProducts (
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    productId INTEGER NOT NULL REFERENCES products(id) ON DELETE CASCADE,
    PRIMARY KEY (userId, productId)
  );
  CREATE INDEX favoritesByProduct ON favoriteProducts (productId);
  CREATE TABLE dislikedIngredients (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    ingredientId INTEGER NOT NULL REFERENCES coreIngredients(id),
    UNIQUE (userId, ingredientId)
  );
`);

/** What a product may contain by the present rules. */
export const CONTENTS = sql`contentsOf(
  productName, isNote, (SELECT name FROM coreIngredients WHERE id = coreIngredientId), ingredients)`;

// `contentsOf` is a function of this program, so the triggers aren't stored in the database.
db.exec(`
  CREATE TEMP TRIGGER contentsOfAdded AFTER INSERT ON products WHEN new.contents IS NULL
    BEGIN UPDATE products SET contents = ${CONTENTS} WHERE id = new.id; END;
  CREATE TEMP TRIGGER contentsOfChanged
    AFTER UPDATE OF productName, isNote, coreIngredientId, ingredients ON products
    BEGIN UPDATE products SET contents = ${CONTENTS} WHERE id = new.id; END;
`);

keepPicturesIn('products', 'largeImageFile');
keepPicturesIn('productImages', 'imageFile');

databaseStep('what somebody said of a product stays', () =>
  db.exec(`
    UPDATE products SET foodIsChosen = 1
    -- Earlier versions guessed the food whose name ends the product's.
    WHERE publishedById NOT NULL AND coreIngredientId NOT IN (
      SELECT id FROM coreIngredients
      WHERE ' ' || productName LIKE '% ' || name OR ' ' || productName LIKE '% ' || name || 's')
  `),
);

databaseStep('photos of a household stay its own', () =>
  db.exec(`
    UPDATE productImages SET isOfProduct = 1
    FROM products JOIN users AS makers ON makers.id = publishedById
    WHERE products.id = productId AND (userId IS NULL OR userId IN (
      SELECT id FROM users WHERE householdId = makers.householdId));
    -- Everybody saw the photos of deleted accounts.
    DELETE FROM productImages WHERE userId IS NULL AND NOT isOfProduct;
  `),
);

databaseStep('pictures belong to who sent them', () =>
  db.exec(`
    UPDATE uploads SET userId = (
      SELECT userId FROM productImages WHERE imageFile = '/files/' || uploads.name)
  `),
);
