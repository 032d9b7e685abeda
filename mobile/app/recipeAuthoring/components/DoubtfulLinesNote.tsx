import { ScrollView, StyleSheet, Text } from 'react-native';
import { InfoBanner } from '../../components/pictures/InfoBanner';
import { TEXTS } from '../../core/theme/texts';
import type { RecipeLists } from '../../recipes/catalog/recipesCatalog';

type Props = {
  recipe: RecipeLists;
  /** The list as the user has edited it. */
  text: string;
};

/** Names the ingredients that were hard to read on a photo, until the user changes them. */
export function DoubtfulLinesNote({ recipe, text }: Props) {
  const written = new Set(text.split('\n').map(line => line.trim()));
  const { edges } = recipe.unfilteredRecipeingredientSet;
  const doubtful = edges.filter(
    ({ node }) => node.isDoubtful && written.has(node.rawIngredientString),
  );
  if (doubtful.length === 0) return null;
  if (doubtful.length === edges.length && edges.length > 1) {
    return <InfoBanner text="The page was hard to read. Compare every line with it." />;
  }
  return (
    <InfoBanner text="These lines were hard to read. Compare them with the page:">
      <ScrollView style={styles.lines}>
        {doubtful.map(({ node }) => (
          <Text key={node.id} numberOfLines={1} style={styles.line}>
            {node.rawIngredientString}
          </Text>
        ))}
      </ScrollView>
    </InfoBanner>
  );
}

const LINE_HEIGHT = 22;
/** The last line is cut in half, so that people see that there are more. */
const MOST_LINES = 4.5;

const styles = StyleSheet.create({
  lines: { marginTop: 4, maxHeight: MOST_LINES * LINE_HEIGHT },
  line: { ...TEXTS.label, lineHeight: LINE_HEIGHT },
});
