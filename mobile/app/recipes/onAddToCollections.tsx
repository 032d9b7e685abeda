import { promptToRegister } from '../accounts/promptToRegister';
import { loadSheetLater } from '../components/common/loadSheetLater';
import { openOptionsModal } from '../core/actions/modalActions';
import { appStore } from '../core/store/appStore';
import { type Addition, trackAddRecipeTo } from './addRecipeTo';
import type { SaveToRecipeCollectionModalProps } from './components/SaveToRecipeCollectionModal';

const SaveToRecipeCollectionModal = loadSheetLater<SaveToRecipeCollectionModalProps>(
  'SaveToRecipeCollectionModal',
  async () =>
    (await import('./components/SaveToRecipeCollectionModal')).SaveToRecipeCollectionModal,
);

/** Collections are for those who have an account; guests are offered one. */
export function onAddToCollections(addition: Addition) {
  if (promptToRegister()) return;
  const content = <SaveToRecipeCollectionModal recipe={addition.recipe} />;
  appStore.dispatch(openOptionsModal({ content }));
  trackAddRecipeTo('collection', addition);
}
