import type { ScreenTable } from '../core/navigation/routeParams';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    SocialProfileContainer: { socialProfileUserId?: string } | undefined;
    DietaryPreferencesContainer: { filterReducerName?: string } | undefined;
  }
}

export const profileScreens = {
  SocialProfileContainer: () => import('./screens/SocialProfileContainer'),
  DietaryPreferencesContainer: () => import('./screens/DietaryPreferencesContainer'),
} satisfies ScreenTable;
