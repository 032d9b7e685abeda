import { userOf } from '../accounts/accounts.ts';
import { one } from '../core/database/database.ts';
import { childLoader, rowLoader, visibleRowLoader } from '../core/database/loaders.ts';
import { ratingsLoader } from '../core/database/ratingsLoader.ts';
import { sql } from '../core/database/sql.ts';
import type { Stored } from '../core/database/tables.d.ts';
import { wholeList } from '../core/graphql/connections.ts';
import type { User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { roundToCents } from '../core/roundToCents.ts';
import { markedPath } from '../core/web/staticPictures.ts';
import { fileAddress, pictureFields } from '../core/web/storedPictures.ts';
import { pictureOfSort } from './foodPictures.ts';
import { kitchenUnit } from './kitchenUnits.ts';
import { isOpenToAll, visibleTo } from './productAccess.ts';
import { productLink } from './sharedProducts.ts';
import type { CoreIngredient, Product, ProductCategory, ProductImage, Unit } from './tables.ts';

export const productById = visibleRowLoader<Product>('products', visibleTo);
/** Default products stand for a food, such as any milk, and belong to no household. */
const defaultProductById = rowLoader<Product>('products');
export const categoryById = rowLoader<ProductCategory>('productCategories');
export const planCategoryById = rowLoader<{ id: number; name: string }>('planCategories');
export const ingredientById = rowLoader<CoreIngredient>('coreIngredients');
export const unitById = rowLoader<Unit>('units');
export const nutrientById = rowLoader<Nutrient>('nutrients');

type ShownImage = ProductImage & { householdId: number | null };

/**
 * Each user's photos are numbered separately, so there can be several first ones. The cover comes
 * first among them.
 */
const imagesOf = childLoader<ShownImage>(
  ids => sql`
    SELECT productImages.*, productId AS ownerId, householdId
    FROM productImages JOIN products ON products.id = productId
    LEFT JOIN users ON users.id = userId
    WHERE productId IN ${ids}
    ORDER BY position, imageFile IS NOT largeImageFile`,
);

/** A household can photograph a product that isn't its own, but others don't see that. */
const imagesFor = async (user: User | null, { id }: Product) =>
  (await imagesOf(id)).filter(
    ({ isOfProduct, householdId }) => isOfProduct || householdId === user?.householdId,
  );

const coverFor = async (user: User | null, product: Product) =>
  product.largeImageFile ??
  (await imagesFor(user, product)).find(({ perspective }) => !perspective)?.imageFile;

type Nutrient = Stored['nutrients'];
type ProductNutrient = Stored['productNutrients'];

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    NutrientNode: Nutrient;
    ProductNutrientNode: ProductNutrient;
  }
}

export const ratingsOf = ratingsLoader('PRODUCT');

const nutrientsOf = childLoader<ProductNutrient>(
  ids => sql`
    SELECT *, productId AS ownerId FROM productNutrients
    WHERE productId IN ${ids} ORDER BY nutrientId`,
);

const MAIN_NUTRIENTS = ['Calories', 'Carbohydrates', 'Fat', 'Protein'];

export async function nutrientList<Row extends { nutrientId: number }>(
  rows: Row[],
  mainOnly?: boolean | null,
) {
  if (!mainOnly) return wholeList(rows);
  const nutrients = await Promise.all(rows.map(({ nutrientId }) => nutrientById(nutrientId)));
  return wholeList(rows.filter((_, row) => MAIN_NUTRIENTS.includes(nutrients[row]?.name ?? '')));
}

/**
 * Returns the picture for a product without a photo. By this folder, the application knows that it
 * may still ask for one.
 */
async function pictureOfFood({ coreIngredientId, productName }: Product) {
  const ingredient = await ingredientById(coreIngredientId);
  if (!ingredient) return null;
  const picture =
    pictureOfSort(productName, ingredient.name) ??
    (await defaultProductById(ingredient.defaultProductId))?.largeImageFile;
  return picture && `default_product_images/${markedPath(picture)}`;
}

export const productNodes = defineResolvers({
  ProductNode: {
    default: product => product.isDefault,
    largeImageFile: async (product, _, { user, origin }) => {
      const cover = await coverFor(user, product);
      return cover ? fileAddress(origin, cover) : pictureOfFood(product);
    },
    // A link opens a product to other households, so that of a private product is only created by
    // `productDynamicLink`, when somebody shares it.
    dynamicLink: (product, _, { origin }) =>
      isOpenToAll(product) ? productLink(origin, product) : null,
    isUserFavorite: (product, _, { user }) =>
      Boolean(
        user &&
          one`
            SELECT 1 FROM favoriteProducts WHERE userId = ${user.id} AND productId = ${product.id}`,
      ),
    averageRating: async product => (await ratingsOf(product.id)).average,
    numberOfReviews: async product => (await ratingsOf(product.id)).ratings,
    numberOfUserReviews: async product => (await ratingsOf(product.id)).ratings,
    averagePricePerServing: ({ price, servings }) =>
      price && servings ? roundToCents(price / servings) : null,
    coreIngredient: product => ingredientById(product.coreIngredientId),
    publishedBy: ({ publishedById }) => userOf(publishedById),
    defaultUnit: product => unitById(product.defaultUnitId),
    category: product => categoryById(product.categoryId),
    productImages: (product, _, { user }) => imagesFor(user, product),
    productnutrientSet: async (product, { mainOnly }) =>
      nutrientList(await nutrientsOf(product.id), mainOnly),
  },
  ProductImageNode: {
    ...pictureFields,
    user: ({ userId }) => userOf(userId),
  },
  ProductCategoryNode: {
    parent: category => categoryById(category.parentId),
    defaultPlanCategory: category => planCategoryById(category.defaultPlanCategoryId),
  },
  ProductNutrientNode: {
    nutrient: nutrient => nutrientById(nutrient.nutrientId),
  },
  NutrientNode: {
    order: nutrient => nutrient.displayOrder,
    parent: nutrient => nutrientById(nutrient.parentId),
  },
  UnitNode: {
    defaultAbbreviationSingular: unit => kitchenUnit(unit.name)?.short[0],
    defaultAbbreviationPlural: unit => kitchenUnit(unit.name)?.short[1],
  },
  CoreIngredientNode: {
    defaultCategory: ingredient => categoryById(ingredient.defaultCategoryId),
    defaultProduct: ingredient => defaultProductById(ingredient.defaultProductId),
    defaultUnit: ingredient => unitById(ingredient.defaultUnitId),
    imageFile: async (ingredient, _, { origin }) => {
      const product = await defaultProductById(ingredient.defaultProductId);
      return product && fileAddress(origin, product.largeImageFile);
    },
  },
});
