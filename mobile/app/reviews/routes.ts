import type { ScreenTable } from '../core/navigation/routeParams';
import type { Reviewed } from './reviewed';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    ReviewsContainer: Reviewed | undefined;
  }
}

export const reviewsScreens: ScreenTable = {
  ReviewsContainer: () => import('./screens/ReviewsContainer'),
};
