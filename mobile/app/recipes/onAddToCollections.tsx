import { promptToRegister } from '../accounts/promptToRegister';
import { lazySheet } from '../components/sheets/lazySheet';
import { openSheet } from '../core/sheets';
import { type Addition, trackAddRecipeTo } from './addRecipeTo';

const SaveToRecipeCollectionModal = lazySheet(
  'SaveToRecipeCollectionModal',
  () => import('./components/SaveToRecipeCollectionModal'),
);

/** Opens the collections to which a recipe can be added. Guests are asked to register first. */
export function onAddToCollections(addition: Addition) {
  if (promptToRegister()) return;
  const content = <SaveToRecipeCollectionModal recipe={addition.recipe} />;
  openSheet(content);
  trackAddRecipeTo('collection', addition);
}
