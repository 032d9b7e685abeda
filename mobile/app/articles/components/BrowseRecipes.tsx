import { TouchableOpacity } from 'react-native';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { keepPlace } from '../../components/lists/keepPlace';
import { RECIPE_THEMES, type RecipeTheme } from '../recipeThemes';
import { LinkNav } from './LinkNav';
import { PictureCard } from './PictureCard';
import { PictureGrid } from './PictureGrid';

/** A theme takes the place of all themes, and another tab closes them. */
const place = keepPlace();

type Props = {
  /** In a narrow window, called instead of opening the theme's own screen. */
  onChoose?: (theme: RecipeTheme) => void;
};

/** Shows the themes of the articles. */
export function BrowseRecipes({ onChoose }: Props) {
  const { isWideScreen } = useScreenWidth(false);
  const renderTheme = (entry: RecipeTheme, side: number) => {
    const { name, theme, skipThemePage, imageSrc } = entry;
    const card = <PictureCard name={name} picture={imageSrc} side={side} />;
    return onChoose && !isWideScreen ? (
      <TouchableOpacity
        accessibilityLabel={name}
        accessibilityRole="button"
        activeOpacity={0.8}
        key={name}
        onPress={() => onChoose(entry)}
      >
        {card}
      </TouchableOpacity>
    ) : (
      <LinkNav
        accessibilityLabel={name}
        key={name}
        params={{ name, theme }}
        route={skipThemePage ? 'RecipeAttributeContainer' : 'RecipeThemeContainer'}
      >
        {card}
      </LinkNav>
    );
  };
  return (
    <PictureGrid {...place}>
      {side => RECIPE_THEMES.map(entry => renderTheme(entry, side))}
    </PictureGrid>
  );
}
