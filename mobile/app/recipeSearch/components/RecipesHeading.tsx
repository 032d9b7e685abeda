import { Pressable, StyleSheet, Text } from 'react-native';
import { openSheet } from '../../core/sheets';
import type { Shelf } from '../../core/shelves/shelfChanges';
import { TEXTS } from '../../core/theme/texts';
import { formatFoundCount } from '../../core/utils/formatFoundCount';
import { CreateRecipeCollectionContainer } from '../../recipes/components/CreateRecipeCollectionContainer';

type Props = {
  title: string;
  /** Missing until the recipes have loaded. */
  count?: number | null;
  /** The collection that opens for editing when the heading is pressed. */
  collection?: Shelf;
};

/** The heading of a list of recipes, with their number. */
export function RecipesHeading({ title, count, collection }: Props) {
  const edit = () => {
    const content = <CreateRecipeCollectionContainer collection={collection} />;
    openSheet(content);
  };
  return (
    <Pressable
      accessibilityRole={collection ? 'button' : undefined}
      disabled={!collection}
      onPress={edit}
      style={styles.heading}
    >
      <Text accessibilityRole="header" numberOfLines={2} style={styles.title}>
        {title}
      </Text>
      {count != null && <Text style={styles.count}>{formatFoundCount(count, 'RECIPES')}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  heading: {
    alignItems: 'baseline',
    flexDirection: 'row',
    gap: 10,
    paddingBottom: 10,
    paddingHorizontal: 10,
    paddingTop: 6,
  },
  title: { ...TEXTS.title, flexShrink: 1 },
  count: { ...TEXTS.group, flexShrink: 0 },
});
