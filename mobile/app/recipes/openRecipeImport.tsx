import { loadSheetLater } from '../components/common/loadSheetLater';
import { openModal } from '../core/actions/modalActions';
import { appStore } from '../core/store/appStore';
import type { ImportRecipeModalProps } from './components/ImportRecipeModal';

const ImportRecipeModal = loadSheetLater<ImportRecipeModalProps>(
  'ImportRecipeModal',
  async () => (await import('./components/ImportRecipeModal')).ImportRecipeModal,
);

/** Asks for the address of a recipe. Without one, the field stays empty whatever was copied. */
export const openRecipeImport = (url?: string) =>
  appStore.dispatch(openModal({ content: <ImportRecipeModal ignoreClipboard url={url} /> }));
