import { RECIPE_THEMES } from '../recipeThemes';
import { LinkNav } from './LinkNav';
import { PictureCard } from './PictureCard';
import { PictureGrid } from './PictureGrid';

/** Shows the themes of the articles. */
export const BrowseRecipes = () => (
  <PictureGrid>
    {side =>
      RECIPE_THEMES.map(entry => (
        <LinkNav
          accessibilityLabel={entry.name}
          key={entry.name}
          params={{ name: entry.name, theme: entry.theme }}
          route={entry.skipThemePage ? 'RecipeAttributeContainer' : 'RecipeThemeContainer'}
        >
          <PictureCard name={entry.name} picture={entry.imageSrc} side={side} />
        </LinkNav>
      ))
    }
  </PictureGrid>
);
