import { userById } from '../accounts/accounts.ts';
import { wholeList } from '../core/connections.ts';
import { one } from '../core/database.ts';
import { shortLink } from '../core/links.ts';
import { childLoader, rowLoader } from '../core/loaders.ts';
import type { Resolvers } from '../core/schema.ts';
import { fileAddress } from '../core/uploads.ts';
import type { CoreIngredient, Product, ProductCategory, ProductImage, Unit } from './tables.ts';

export const productById = rowLoader<Product>('products');
const categoryById = rowLoader<ProductCategory>('productCategories');
const planCategoryById = rowLoader('planCategories');
export const ingredientById = rowLoader<CoreIngredient>('coreIngredients');
const unitById = rowLoader<Unit>('units');
const nutrientById = rowLoader('nutrients');

/** Each user's photos have an order of their own; of their first ones the cover leads. */
const imagesOf = childLoader<ProductImage>(
  `SELECT productImages.*, productId AS ownerId FROM productImages
   JOIN products ON products.id = productId
   WHERE productId IN (SELECT value FROM json_each(?))
   ORDER BY position, imageFile IS NOT largeImageFile`,
);

type ProductNutrient = { id: number; nutrientId: number; value: number };

const nutrientsOf = childLoader<ProductNutrient>(
  `SELECT *, productId AS ownerId FROM productNutrients
   WHERE productId IN (SELECT value FROM json_each(?)) ORDER BY nutrientId`,
);

type Ratings = { average: number | null; ratings: number; reviews: number };

const ratingsOf = childLoader<Ratings>(
  `SELECT subjectId AS ownerId, avg(ratingScore) AS average, count(ratingScore) AS ratings,
     count(nullif(review, '')) AS reviews
   FROM ratings WHERE subjectType = 'PRODUCT' AND subjectId IN (SELECT value FROM json_each(?))
   GROUP BY subjectId`,
);

export const productNodes: Resolvers = {
  ProductNode: {
    default: (product: Product) => product.isDefault,
    largeImageFile: (product: Product, _, { origin }) =>
      fileAddress(origin, product.largeImageFile),
    dynamicLink: (product: Product, _, { origin }) => productLink(origin, product),
    isUserFavorite: (product: Product, _, { user }) =>
      Boolean(
        user &&
          one(
            'SELECT 1 FROM favoriteProducts WHERE userId = ? AND productId = ?',
            user.id,
            product.id,
          ),
      ),
    averageRating: async (product: Product) => (await ratingsOf(product.id))[0]?.average,
    numberOfReviews: async (product: Product) => (await ratingsOf(product.id))[0]?.ratings ?? 0,
    numberOfUserReviews: async (product: Product) => (await ratingsOf(product.id))[0]?.reviews ?? 0,
    averagePricePerServing: ({ price, servings }: Product) =>
      price && servings ? Math.round((price / servings) * 100) / 100 : null,
    coreIngredient: (product: Product) => ingredientById(product.coreIngredientId),
    publishedBy: ({ publishedById }: Product) => publishedById && userById(publishedById),
    defaultUnit: (product: Product) => unitById(product.defaultUnitId),
    category: (product: Product) => categoryById(product.categoryId),
    productImages: (product: Product) => imagesOf(product.id),
    productnutrientSet: async (product: Product) => wholeList(await nutrientsOf(product.id)),
  },
  ProductImageNode: {
    imageFile: ({ imageFile }: ProductImage) => (imageFile.startsWith('/') ? null : imageFile),
    sourceUrl: ({ imageFile }: ProductImage, _, { origin }) =>
      fileAddress(origin, imageFile.startsWith('/') ? imageFile : `/static/${imageFile}`),
    user: ({ userId }: ProductImage) => userId && userById(userId),
  },
  ProductCategoryNode: {
    parent: (category: ProductCategory) => categoryById(category.parentId),
    defaultPlanCategory: (category: ProductCategory) =>
      planCategoryById(category.defaultPlanCategoryId),
  },
  ProductNutrientNode: {
    nutrient: (nutrient: ProductNutrient) => nutrientById(nutrient.nutrientId),
  },
  NutrientNode: {
    order: (nutrient: { displayOrder: number }) => nutrient.displayOrder,
    parent: (nutrient: { parentId: number | null }) => nutrientById(nutrient.parentId),
  },
  CoreIngredientNode: {
    defaultCategory: (ingredient: CoreIngredient) => categoryById(ingredient.defaultCategoryId),
    defaultProduct: (ingredient: CoreIngredient) => productById(ingredient.defaultProductId),
    defaultUnit: (ingredient: CoreIngredient) => unitById(ingredient.defaultUnitId),
    imageFile: async (ingredient: CoreIngredient) =>
      (await productById(ingredient.defaultProductId))?.largeImageFile,
  },
};

export const productLink = (origin: string, { id, productName }: Product) =>
  shortLink(origin, { link_type: 'product', product_id: String(id), title: productName });
