import { readNow, readOnce } from '../../core/data/read';
import { uploadImage } from '../../core/data/uploadImage';
import { QUERY_CORE_INGREDIENTS_WITH_CATEGORY } from '../../products/catalog/ingredientsCatalog';
import {
  ALL_PRODUCT_CATEGORIES_QUERY,
  PRODUCT_QUERY,
} from '../../products/catalog/productsCatalog';
import { GET_PRODUCT_PICTURE_UPLOAD_URL_MUTATION } from './productEditingCatalog';

/** Reads the product again, so that all screens that show it update. */
export async function readProduct(id: string) {
  const { product } = await readNow(PRODUCT_QUERY, { id });
  if (!product) throw new Error(`Product ${id} could not be read`);
  return product;
}

/** Returns the picture's permanent address, or undefined after a failure. */
export const uploadProductPicture = (productId: string, position: number, imagePath: string) =>
  uploadImage({
    imagePath,
    mutation: GET_PRODUCT_PICTURE_UPLOAD_URL_MUTATION,
    variables: { productId, position },
    responsePath: 'getProductPictureUploadUrl',
  });

export async function readCategories() {
  const { allProductCategories } = await readOnce(ALL_PRODUCT_CATEGORIES_QUERY, {
    includeSubcategories: true,
  });
  return allProductCategories.edges.map(({ node }) => node);
}

/** Reads the ingredients that a product can be, without the plain words of the shopping list. */
export async function readIngredients() {
  const { allIngredients } = await readOnce(QUERY_CORE_INGREDIENTS_WITH_CATEGORY);
  return allIngredients.edges.flatMap(({ node }) => (node.isRecipeIngredient ? [node] : []));
}
