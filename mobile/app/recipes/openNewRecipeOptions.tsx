import { loadSheetLater } from '../components/common/loadSheetLater';
import { openSheet } from '../core/sheets';

const NewRecipeOptionsModal = loadSheetLater(
  'NewRecipeOptionsModal',
  async () => (await import('./components/NewRecipeOptionsModal')).NewRecipeOptionsModal,
);

/** Offers every way of adding a recipe. */
export const openNewRecipeOptions = () => openSheet(<NewRecipeOptionsModal />);
