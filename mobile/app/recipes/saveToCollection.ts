import { startOnboardingStep } from '../core/actions/onboardingActions';
import { changeOrWait, newId } from '../core/data/change';
import { appStore } from '../core/store/appStore';
import { ToastService } from '../core/toast/toastService';
import { collectionChanges } from './changeCollections';
import { RECIPE_IN_COLLECTION } from './recipeInCollection';

type Collection = { id: string; name: string };

/** A toast tells the result, because the sheet has closed by then. */
export async function saveToCollection(recipeId: string, { id, name }: Collection) {
  const saving = { recipeId, collectionId: id, isIn: true };
  const answer = await changeOrWait(RECIPE_IN_COLLECTION, saving);
  if (!answer || answer === 'waits') return;
  ToastService.showToast(`The recipe was added to ${name}`);
  appStore.dispatch(
    startOnboardingStep('RATE_APP', {
      analyticsAction: 'SAVE_RECIPE_TO_COLLECTION',
    }),
  );
}

/**
 * If a hidden collection has the name, the recipe is saved there, and the collection is shown
 * again.
 */
export function saveToNewCollection(recipeId: string, name: string) {
  const id = newId();
  collectionChanges.add({ name, position: 0, isActive: true }, id);
  saveToCollection(recipeId, { id, name });
}
