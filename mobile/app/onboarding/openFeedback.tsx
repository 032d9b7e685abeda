import { lazySheet } from '../components/sheets/lazySheet';
import { openSheet } from '../core/sheets';

export const RateLarderixModal = lazySheet(
  'RateLarderixModal',
  () => import('./components/RateLarderixModal'),
);

/** Asks the user what could be better. */
export const openFeedback = () => openSheet(<RateLarderixModal skipToNegativeReview />);
