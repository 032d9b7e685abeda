import { startOnboardingStep } from '../core/actions/onboardingActions';
import { send } from '../core/graphql/send';
import { appStore } from '../core/store/appStore';
import { ToastService } from '../core/toast/toastService';
import { ADD_TO_RECIPE_COLLECTION_MUTATION } from './catalog/recipeCollectionsCatalog';
import { collectionChanges } from './changeCollections';

type Collection = { id: string; name: string };

/** A toast tells the result, because the sheet has closed by then. */
export async function saveToCollection(recipeId: string, { id, name }: Collection) {
  if (!(await send(ADD_TO_RECIPE_COLLECTION_MUTATION, { recipeId, collectionId: id }))) return;
  ToastService.showToast(`The recipe was added to ${name}`);
  appStore.dispatch(
    startOnboardingStep('RATE_APP', {
      analyticsAction: 'SAVE_RECIPE_TO_COLLECTION',
    }),
  );
}

export const saveToNewCollection = (recipeId: string, name: string) =>
  collectionChanges.add({ name, position: 0, isActive: true }, answer => {
    if (answer?.recipeCollection) saveToCollection(recipeId, answer.recipeCollection);
  });
