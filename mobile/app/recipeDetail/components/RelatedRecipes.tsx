import { StyleSheet, Text, View } from 'react-native';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { FadingPlaceholder } from '../../components/waiting/FadingPlaceholder';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { TEXTS } from '../../core/theme/texts';
import { RecipeListDynamicColumn } from '../../recipeSearch/components/RecipeListDynamicColumn';
import type { useRelatedRecipes } from '../useRelatedRecipes';

function Placeholders() {
  const { currentScreenWidth: width } = useScreenWidth();
  const cardWidth = width * 0.46;
  const renderCard = (card: number) => (
    <View key={card} style={{ width: cardWidth }}>
      <FadingPlaceholder style={[styles.picture, { height: cardWidth * 1.3 }]} />
      <FadingPlaceholder style={[styles.line, { width: '50%' }]} />
      <FadingPlaceholder style={[styles.line, { width: '92%' }]} />
    </View>
  );
  return (
    <View style={styles.placeholders}>
      <FadingPlaceholder style={{ height: 20, width: width / 3 }} />
      <View style={styles.placeholderRow}>{[0, 1].map(renderCard)}</View>
    </View>
  );
}

/** Shows similar recipes at the end of a recipe's screen. */
export const RelatedRecipes = ({ query, open }: ReturnType<typeof useRelatedRecipes>) => (
  <WhenKnown query={query} waiting={<Placeholders />}>
    {recipes => (
      <RecipeListDynamicColumn
        filteredRecipes={recipes}
        flat
        header={
          <Text accessibilityRole="header" style={styles.title}>
            Related Recipes
          </Text>
        }
        navToRecipeDetail={open}
      />
    )}
  </WhenKnown>
);

const styles = StyleSheet.create({
  title: { ...TEXTS.title, paddingBottom: 15, paddingHorizontal: 10 },
  placeholders: { gap: 15, padding: 10 },
  placeholderRow: { flexDirection: 'row', justifyContent: 'space-between' },
  picture: { borderRadius: 10 },
  line: { height: 10, marginTop: 8 },
});
