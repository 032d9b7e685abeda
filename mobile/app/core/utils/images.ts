import { settings } from '../../platform/settings/settings';
import type { Maybe } from './maybe';

const MISSING_ICON = 'assets/missing_icon_small.png';

/**
 * Returns the address of a picture. The service's own pictures are stored as paths below the folder
 * of its static files, and those that people have uploaded as whole addresses.
 */
export function getImage(picture: Maybe<string>) {
  const path = picture || MISSING_ICON;
  return /^https?:/.test(path) ? path : settings.bucketUrl + path;
}

/**
 * The drawings of foods and recipes that come with the application have a larger size, for places
 * that are wider than a list's rows. All other pictures have only one.
 */
export const largePicture = (address: string) =>
  address.replace(/\/(foods|recipes)\/(?=[\w-]+\.webp$)/, '/$1/large/');

type ProductImage = {
  id: string;
  imageFile?: Maybe<string>;
  sourceUrl?: Maybe<string>;
  position?: Maybe<number>;
  perspective?: Maybe<string>;
  user?: Maybe<{ id: string }>;
};

type ProductPictures = {
  imageFile?: Maybe<string>;
  largeImageFile?: Maybe<string>;
  productImages?: Maybe<readonly ProductImage[]>;
  publishedBy?: Maybe<{ id: string }>;
};

export const getProductImage = (product: Maybe<{ largeImageFile?: Maybe<string> }>) =>
  product ? getImage(product.largeImageFile) : '';

export const isPlaceholder = (address: string) => address.includes('placeholder');

export function getProductImages(product: Maybe<ProductPictures>): ProductImage[] {
  if (!product) return [];
  const images = (product.productImages ?? []).map(image => ({
    ...image,
    sourceUrl: image.imageFile ? getImage(image.imageFile) : image.sourceUrl,
  }));
  const main = getImage(product.imageFile || product.largeImageFile);
  if (isPlaceholder(main) || images.some(image => image.sourceUrl === main)) return images;
  return [{ id: main, sourceUrl: main, position: -1, user: product.publishedBy }, ...images];
}

type RecipeImageEdge = {
  node: {
    id: string;
    imageFile?: Maybe<string>;
    sourceUrl?: Maybe<string>;
    position?: Maybe<number>;
  };
};

type RecipePictures = {
  imageFile?: Maybe<string>;
  recipeimageSet?: Maybe<{ edges: readonly RecipeImageEdge[] }>;
};

export function getRecipeImages(recipe: Maybe<RecipePictures>): RecipeImageEdge[] {
  const images = recipe?.recipeimageSet?.edges ?? [];
  if (!recipe?.imageFile) return [...images];
  const main = getImage(recipe.imageFile);
  if (isPlaceholder(main)) return [...images];
  return [{ node: { id: main, sourceUrl: main, position: -1 } }, ...images];
}

/** Whether the user may add a photo, because the product has none of its own. */
export function showProductUploadButton(
  product: Maybe<{ default?: Maybe<boolean> }>,
  imageAddress: Maybe<string>,
) {
  if (!product || product.default) return false;
  return !imageAddress || /missing_icon|default_product_images/.test(imageAddress);
}
