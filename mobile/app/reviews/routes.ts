import type { ScreenTable } from '../core/navigation/routeParams';
import type { Reviewed } from './reviewed';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    ReviewsContainer: Reviewed | undefined;
  }
}

export const reviewsScreens = {
  ReviewsContainer: () => import('./screens/ReviewsContainer'),
} satisfies ScreenTable;
