import { startOnboardingStep } from '../core/actions/onboardingActions';
import { change } from '../core/changes/change';
import { newId } from '../core/changes/newIds';
import { appStore } from '../core/store/appStore';
import { ToastService } from '../core/toast/toastService';
import { collectionChanges } from './changeCollections';
import { RECIPE_IN_COLLECTION } from './recipeInCollection';

type Collection = { id: string; name: string };

/** A toast tells the result, because the sheet has closed by then. */
export async function saveToCollection(recipeId: string, { id, name }: Collection) {
  const isSaved = await change(RECIPE_IN_COLLECTION, { recipeId, collectionId: id, isIn: true });
  if (!isSaved) return;
  ToastService.showToast(`The recipe was added to ${name}`);
  appStore.dispatch(
    startOnboardingStep('RATE_APP', {
      analyticsAction: 'SAVE_RECIPE_TO_COLLECTION',
    }),
  );
}

export function saveToNewCollection(recipeId: string, name: string) {
  // The name was suggested because no visible collection has it, but a hidden one may.
  const refusal = collectionChanges.checkName(name);
  if (refusal) return ToastService.showToastInModal(refusal);
  const id = newId();
  collectionChanges.add({ name, position: 0, isActive: true }, id);
  saveToCollection(recipeId, { id, name });
}
