import { loadSheetLater } from '../components/common/loadSheetLater';
import { openOptionsModal } from '../core/actions/modalActions';
import { appStore } from '../core/store/appStore';

const NewRecipeOptionsModal = loadSheetLater(
  'NewRecipeOptionsModal',
  async () => (await import('./components/NewRecipeOptionsModal')).NewRecipeOptionsModal,
);

/** Offers every way of adding a recipe. */
export const openNewRecipeOptions = () =>
  appStore.dispatch(openOptionsModal({ content: <NewRecipeOptionsModal /> }));
