import { keptPhotos } from '../components/camera/keptPhotos';
import { defineChange } from '../core/changes/changeKinds';
import { sendImage } from '../core/graphql/uploadImage';
import {
  GET_RECIPE_FROM_IMAGE_UPLOAD_URL_MUTATION,
  SAVE_RECIPE_BY_IMAGE_MUTATION,
} from '../recipes/catalog/recipeAuthoringCatalog';

export const RECIPE_PHOTOS = defineChange(
  keptPhotos({
    name: 'recipe photos',
    upload: (imagePath, position) =>
      sendImage({
        imagePath,
        mutation: GET_RECIPE_FROM_IMAGE_UPLOAD_URL_MUTATION,
        variables: { position },
        responsePath: 'getRecipeFromImageUploadUrlMutation',
        resizeWidth: 2800,
        resizeHeight: 2200,
      }),
    read: (imageUrls, post) => post(SAVE_RECIPE_BY_IMAGE_MUTATION, { imageUrls, fastImport: true }),
    arrived: 'Your photo has been sent. You will find the recipe in your imported recipes.',
  }),
);
