import { memo, useDeferredValue } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Badge } from '../../components/pictures/Badge';
import { CustomImage } from '../../components/pictures/CustomImage';
import { WaitingMark } from '../../components/waiting/WaitingMark';
import { GROUND_GRAY, TEXT_SOFT } from '../../core/theme/colors';
import { besideText, TEXTS } from '../../core/theme/texts';
import { getImage } from '../../core/utils/images';
import { shortenTitle } from '../../core/utils/text';
import { pluralize } from '../../core/utils/units';
import type { PlanItemEdge, PlanItemNode } from '../../plans/catalog/planFields';
import {
  describeCalories,
  PlanCategoryItemNutritionPie,
} from '../../plans/components/PlanCategoryItemNutritionPie';
import { PlanItemStatus } from '../../plans/planValues';
import { PlanNoteItem } from './PlanNoteItem';

/** Returns a text such as "$2.50 - 4 servings". Unknown values are left out. */
function describeServings({ servings, recipe, product }: PlanItemNode) {
  if (!servings) return '';
  const price = (product ?? recipe)?.averagePricePerServing;
  const counted = pluralize(Math.round(servings * 100) / 100, 'serving');
  return price ? `$${price.toFixed(2)} - ${counted}` : counted;
}

type Props = {
  item: PlanItemEdge;
  onPress: (item: PlanItemEdge) => void;
  /** Shows the picture above the texts, for plans in columns. */
  isTile?: boolean;
};

/** A recipe, product or note in a plan. */
export const PlanCategoryItem = memo(function PlanCategoryItem({ item, onPress, isTile }: Props) {
  const { recipe, product, note, quantity, status } = item.node;
  // Renders the nutrition ring after the texts, so that the list appears sooner.
  const showsRing = useDeferredValue(true, false);
  const title = recipe ? recipe.title : shortenTitle(product?.productName, 45);
  const servings = describeServings(item.node);
  // A tile has no room for the ring with the calories.
  const calories = isTile && describeCalories(item.node);
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => onPress(item)}
      style={[
        styles.row,
        isTile && styles.tile,
        status === PlanItemStatus.CONSUMED && styles.consumed,
      ]}
    >
      {!!(recipe || product) && (
        <View style={isTile ? styles.tileContent : styles.content}>
          <View>
            <CustomImage
              resizeMode={recipe ? 'cover' : 'contain'}
              source={{ uri: getImage(recipe ? recipe.imageFile : product?.largeImageFile) }}
              style={[styles.picture, isTile && styles.tilePicture]}
            />
            {!!quantity && quantity > 1 && <Badge number={quantity} style={styles.quantity} />}
          </View>
          <View style={isTile ? styles.tileTexts : styles.texts}>
            <Text numberOfLines={3} style={[styles.title, isTile && styles.tileTitle]}>
              {title}
            </Text>
            {!!servings && <Text style={styles.servings}>{servings}</Text>}
            {!!calories && <Text style={styles.servings}>{calories}</Text>}
          </View>
          <WaitingMark of={[`PlanItemNode:${item.node.id}`]} />
          {!isTile && (
            <View style={styles.ring}>
              {showsRing && <PlanCategoryItemNutritionPie item={item} />}
            </View>
          )}
        </View>
      )}
      {!!note && <PlanNoteItem item={item} />}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  row: { gap: 10, paddingBottom: 13, paddingHorizontal: 20 },
  tile: { paddingBottom: 16, paddingHorizontal: 0 },
  consumed: { opacity: 0.5 },
  content: { alignItems: 'center', flexDirection: 'row', gap: 14 },
  tileContent: { gap: 8 },
  picture: {
    backgroundColor: GROUND_GRAY,
    borderRadius: 6,
    height: besideText(90),
    width: besideText(90),
  },
  tilePicture: { height: 84, width: '100%' },
  quantity: {
    backgroundColor: TEXT_SOFT,
    borderColor: 'white',
    borderWidth: 1,
    minHeight: 19,
    right: -2,
    top: -2,
  },
  texts: { flex: 1, gap: 5 },
  tileTexts: { gap: 3 },
  title: { ...TEXTS.name, lineHeight: 21 },
  tileTitle: { fontSize: 13, lineHeight: 17 },
  servings: TEXTS.detail,
  ring: { minWidth: 52 },
});
