import { loadSheetLater } from '../components/sheets/loadSheetLater';
import { openSheet } from '../core/sheets';

export const RateLarderixModal = loadSheetLater<{ skipToNegativeReview?: boolean }>(
  'RateLarderixModal',
  async () => (await import('./components/RateLarderixModal')).RateLarderixModal,
);

/** Asks the user what could be better. */
export const openFeedback = () => openSheet(<RateLarderixModal skipToNegativeReview />);
