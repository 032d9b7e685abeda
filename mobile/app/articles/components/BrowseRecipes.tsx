import { ScrollView, StyleSheet } from 'react-native';
import { useScreenWidth } from '../../components/common/useScreenWidth';
import { RECIPE_THEMES } from '../recipeThemes';
import { LinkNav } from './LinkNav';
import { PictureCard } from './PictureCard';

const WIDE_CARD = 283;
const GAP = 16;

/** Shows the themes of the articles. */
export function BrowseRecipes() {
  const { currentScreenWidth, isWideScreen } = useScreenWidth();
  const columns = isWideScreen ? Math.floor((currentScreenWidth + GAP) / (WIDE_CARD + GAP)) : 2;
  const side = isWideScreen ? WIDE_CARD : currentScreenWidth / 2 - 25;
  const width = columns * (side + GAP) - GAP;
  return (
    <ScrollView contentContainerStyle={[styles.content, { width }]}>
      {RECIPE_THEMES.map(entry => (
        <LinkNav
          accessibilityLabel={entry.name}
          key={entry.name}
          params={{ name: entry.name, theme: entry.theme }}
          route={entry.skipThemePage ? 'RecipeAttributeContainer' : 'RecipeThemeContainer'}
        >
          <PictureCard name={entry.name} picture={entry.imageSrc} side={side} />
        </LinkNav>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: {
    alignSelf: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: GAP,
    paddingBottom: 100,
    paddingTop: 16,
  },
});
