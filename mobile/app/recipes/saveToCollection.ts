import { startOnboardingStep } from '../core/actions/onboardingActions';
import { client } from '../core/graphql/client';
import { ONBOARDING_STEPS } from '../core/onboarding/onboardingSteps';
import { closeSheet } from '../core/sheets';
import { appStore } from '../core/store/appStore';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import { ADD_TO_RECIPE_COLLECTION_MUTATION } from './catalog/recipeCollectionsCatalog';
import { collectionChanges } from './changeCollections';

type Collection = { id: string; name: string };

/** Closes every sheet at once; a toast tells how it went. */
export async function saveToCollection(recipeId: string, { id, name }: Collection) {
  closeSheet();
  try {
    const { data } = await client.mutate({
      mutation: ADD_TO_RECIPE_COLLECTION_MUTATION,
      variables: { recipeId, collectionId: id },
    });
    expectSuccess(data?.addToRecipeCollection);
    ToastService.showToast(`The recipe was added to ${name}`);
    appStore.dispatch(
      startOnboardingStep(ONBOARDING_STEPS.RATE_APP, {
        analyticsAction: 'SAVE_RECIPE_TO_COLLECTION',
      }),
    );
  } catch (error) {
    showFailure(error);
  }
}

export function saveToNewCollection(recipeId: string, name: string) {
  closeSheet();
  return collectionChanges.add({ name, position: 0, isActive: true }, answer => {
    if (answer?.recipeCollection) saveToCollection(recipeId, answer.recipeCollection);
  });
}
