import { keptPhotos } from '../components/camera/keptPhotos';
import { defineChange } from '../core/data/change';
import {
  GET_RECIPE_FROM_IMAGE_UPLOAD_URL_MUTATION,
  SAVE_RECIPE_BY_IMAGE_MUTATION,
} from '../recipes/catalog/recipeAuthoringCatalog';

export const RECIPE_PHOTOS = defineChange(
  keptPhotos({
    name: 'recipe photos',
    mutation: GET_RECIPE_FROM_IMAGE_UPLOAD_URL_MUTATION,
    responsePath: 'getRecipeFromImageUploadUrlMutation',
    read: (imageUrls, post) => post(SAVE_RECIPE_BY_IMAGE_MUTATION, { imageUrls, fastImport: true }),
    arrived: 'Your photo has been sent. You will find the recipe in your imported recipes.',
  }),
);
