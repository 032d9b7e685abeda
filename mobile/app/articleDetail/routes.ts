import type { ScreenTable } from '../core/navigation/routeParams';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    BrowseRecipesContainer: undefined;
    ArticleContainer: { node: { urlSlug: string } };
    RecipeThemeContainer: { theme?: string; name?: string } | undefined;
    RecipeAttributeContainer: { theme?: string; name?: string } | undefined;
  }
}

export const articleScreens = {
  BrowseRecipesContainer: () => import('./screens/BrowseRecipesContainer'),
  RecipeThemeContainer: () => import('./screens/RecipeThemeContainer'),
  RecipeAttributeContainer: () => import('./screens/RecipeAttributeContainer'),
  ArticleContainer: () => import('./screens/ArticleContainer'),
} satisfies ScreenTable;
