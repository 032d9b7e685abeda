import { useState } from 'react';
import { refetchQuerySilent } from '../core/data/read';
import { send } from '../core/data/send';
import { sendImage } from '../core/data/uploadImage';
import { showFailure } from '../core/toast/failures';
import { getRecipeImages } from '../core/utils/images';
import type { GridPhoto } from '../productCreation/components/PhotoGrid';
import { isUploaded } from '../productCreation/productPhotos';
import {
  EDIT_RECIPE_MUTATION,
  GET_RECIPE_PICTURE_UPLOAD_URL_MUTATION,
} from '../recipes/catalog/recipeAuthoringCatalog';
import { RECIPE_QUERY, type Recipe } from '../recipes/catalog/recipesCatalog';
import { useRecipe } from '../recipes/catalog/useRecipe';

type Photos = readonly GridPhoto[];

const savedPhotos = (recipe?: Recipe | null): Photos =>
  getRecipeImages(recipe)
    .map(({ node }) => node)
    .sort((one, other) => (one.position ?? 0) - (other.position ?? 0))
    .flatMap(({ id, sourceUrl }) => (sourceUrl ? [{ key: id, url: sourceUrl }] : []));

async function upload(recipeId: string, photos: Photos) {
  const added = photos.filter(({ url }) => !isUploaded(url));
  return Promise.allSettled(
    photos.map(async photo => {
      if (!added.includes(photo)) return photo;
      const url = await sendImage({
        imagePath: photo.url,
        mutation: GET_RECIPE_PICTURE_UPLOAD_URL_MUTATION,
        variables: { recipeId, position: added.indexOf(photo) },
        responsePath: 'getRecipePictureUploadUrl',
      });
      return { ...photo, url };
    }),
  );
}

/** Returns a recipe's pictures, and the functions that change and save them. */
export function useRecipePhotos(recipeId: string) {
  const { recipe, query } = useRecipe(recipeId);
  const [changed, setChanged] = useState<{ photos: Photos; before: Photos }>();
  const saved = savedPhotos(recipe);
  const photos = changed?.photos ?? saved;

  const change = (edit: (photos: Photos) => Photos) =>
    setChanged(now => ({ photos: edit(now?.photos ?? saved), before: now?.before ?? saved }));

  /** Resolves to whether the pictures are saved. If not, the user has been told. */
  async function save() {
    // A recipe without any picture isn't saved, so it keeps its former ones.
    if (!changed || photos.length === 0) return true;
    try {
      const uploads = await upload(recipeId, photos);
      // After a failure, the pictures that were uploaded needn't be sent again.
      const sent = uploads.map((result, index) =>
        result.status === 'fulfilled' ? result.value : photos[index],
      );
      change(() => sent);
      const failed = uploads.find(({ status }) => status === 'rejected');
      if (failed) throw (failed as PromiseRejectedResult).reason;

      const isSaved = await send(EDIT_RECIPE_MUTATION, {
        recipeId,
        imageUrls: sent.map(({ url }) => url),
        shownImageUrls: changed.before.map(({ url }) => url),
      });
      if (!isSaved) return false;
      await refetchQuerySilent(RECIPE_QUERY, { id: recipeId });
      return true;
    } catch (failure) {
      showFailure(failure);
      return false;
    }
  }

  return {
    recipe,
    query,
    photos,
    isChanged: !!changed,
    change,
    save,
  };
}
