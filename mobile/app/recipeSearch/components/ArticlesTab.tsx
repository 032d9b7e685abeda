/*
 * Chooses between three views of articles: search results, one theme, or all themes. A search wins
 * over a chosen theme. The parent holds both values, so clearing the search shows the theme again
 * if it is still set.
 */
import { AttributeArticles } from '../../articles/components/AttributeArticles';
import { BrowseRecipes } from '../../articles/components/BrowseRecipes';
import { ThemeAttributes } from '../../articles/components/ThemeAttributes';
import type { RecipeTheme } from '../../articles/recipeThemes';
import { useCloseOnBack } from '../../components/sheets/useCloseOnBack';
import { ArticleSearchResultContainer } from './ArticleSearchResultContainer';
import { EmptyState } from './EmptyState';

type ThemeProps = { theme: RecipeTheme; onLeave: () => void };

/**
 * A component of its own so that the back handler exists only while a theme is on screen. Leaving
 * calls onChooseTheme without an argument, which tells the parent that no theme is chosen.
 */
function ChosenTheme({ theme: { name, theme, skipThemePage }, onLeave }: ThemeProps) {
  useCloseOnBack(onLeave);
  return skipThemePage ? <AttributeArticles name={name} /> : <ThemeAttributes theme={theme} />;
}

type Props = {
  search: string;
  onSearchRecipes: (search: string) => void;
  /** Shown instead of all themes. */
  theme?: RecipeTheme;
  onChooseTheme: (theme?: RecipeTheme) => void;
};

/** Shows articles by theme, or the results of a search. */
export function ArticlesTab({ search, onSearchRecipes, theme, onChooseTheme }: Props) {
  if (!search && theme) return <ChosenTheme onLeave={() => onChooseTheme()} theme={theme} />;
  if (!search) return <BrowseRecipes onChoose={onChooseTheme} />;
  // The key mounts the results anew for each search, so no state such as the scroll position
  // carries over from the previous one. The button of the empty state passes the same words on to
  // the recipe search.
  return (
    <ArticleSearchResultContainer
      emptyList={
        <EmptyState
          buttonText="SEARCH ALL RECIPES"
          onPress={() => onSearchRecipes(search)}
          picture={require('../../../assets/icons/recipe/dishes.png')}
          text={`There aren't any articles matching ${search}`}
        />
      }
      key={search}
      submittedSearchTerm={search}
    />
  );
}
