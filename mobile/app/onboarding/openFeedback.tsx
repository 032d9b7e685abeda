import { lazySheet } from '../components/sheets/lazySheet';
import { openSheet } from '../core/sheets';

export const RateLarderixModal = lazySheet<{ skipToNegativeReview?: boolean }>(
  'RateLarderixModal',
  async () => (await import('./components/RateLarderixModal')).RateLarderixModal,
);

/** Asks the user what could be better. */
export const openFeedback = () => openSheet(<RateLarderixModal skipToNegativeReview />);
