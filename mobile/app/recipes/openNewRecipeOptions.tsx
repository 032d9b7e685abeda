import { loadSheetLater } from '../components/sheets/loadSheetLater';
import { openSheet } from '../core/sheets';

const NewRecipeOptionsModal = loadSheetLater(
  'NewRecipeOptionsModal',
  async () => (await import('./components/NewRecipeOptionsModal')).NewRecipeOptionsModal,
);

/** Opens the sheet with all ways to add a recipe. */
export const openNewRecipeOptions = () => openSheet(<NewRecipeOptionsModal />);
