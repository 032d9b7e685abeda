import { Pressable, StyleSheet, Text } from 'react-native';
import { openSheet } from '../../core/sheets';
import type { Shelf } from '../../core/shelves/shelfChanges';
import { TEXT_DARK, TEXT_SOFT } from '../../core/theme/colors';
import { formatFoundCount } from '../../core/utils/formatFoundCount';
import { CreateRecipeCollectionContainer } from '../../recipes/components/CreateRecipeCollectionContainer';

type Props = {
  title: string;
  /** Absent until the recipes are there. */
  count?: number | null;
  /** The collection that a press opens for editing. */
  collection?: Shelf;
};

/** Over recipes: what they are, and how many. */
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
      <Text style={styles.count}>
        {`${count == null ? '' : formatFoundCount(count)} ${count === 1 ? 'RECIPE' : 'RECIPES'}`}
      </Text>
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
  title: { color: TEXT_DARK, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 20 },
  count: {
    color: TEXT_SOFT,
    flexShrink: 0,
    fontFamily: 'Lato-Bold',
    fontSize: 12,
    letterSpacing: 0.5,
  },
});
