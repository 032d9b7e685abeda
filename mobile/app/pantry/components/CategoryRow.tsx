import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type ComponentProps, memo, useCallback } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import {
  FAINT_GRAY,
  GREEN_GROUND,
  LINE_GRAY,
  TEXT_SOFT,
  THEME_GREEN,
} from '../../core/theme/colors';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';
import { isConsumed } from '../../products/purchaseRecord';
import type { PantryCategoryEdge } from '../catalog/purchasesCatalog';
import { PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT } from '../categoryTables';
import { CategoryList } from './CategoryList';

const MOST_TILES = 10;

type Props = Pick<ComponentProps<typeof CategoryList>, 'category' | 'hasTourTarget'> & {
  /** Without them, the row only keeps their place. */
  hasPurchases: boolean;
  onOpenCategory?: (category: PantryCategoryEdge) => void;
  /** Opens the products of a product category, so that the user can add some to this one. */
  onAddProducts: (productCategory: string, pantryCategoryId: string) => void;
};

/**
 * Used-up purchases stay in the cached category until the pantry is read again, so they are left
 * out here.
 */
export const remainingPurchases = ({ node }: PantryCategoryEdge) =>
  node.purchases.edges.filter(purchase => !isConsumed(purchase.node));

/** A pantry category with its first purchases. */
export const CategoryRow = memo(function CategoryRow({
  category,
  hasPurchases,
  onOpenCategory,
  onAddProducts,
  ...strip
}: Props) {
  const { name, isDefault } = category.node;
  const purchases = remainingPurchases(category);
  const usedUpCount = category.node.purchases.edges.length - purchases.length;
  const totalCount = category.node.totalCount - usedUpCount;
  const offered =
    isDefault && !purchases.length
      ? PARENT_PRODUCT_CATEGORY_TO_DEFAULT_PANTRY_CATEGORY_DICT[name]
      : undefined;
  const open = useCallback(() => {
    if (offered) onAddProducts(offered, category.node.id);
    else onOpenCategory?.(category);
  }, [category, offered, onAddProducts, onOpenCategory]);

  return (
    <View aria-label={name} role="group" style={styles.row}>
      <TouchableOpacity
        accessibilityLabel={offered && `Add products to ${name}`}
        accessibilityRole="button"
        activeOpacity={0.6}
        onPress={open}
        style={styles.header}
      >
        <Text numberOfLines={1} style={[styles.name, !purchases.length && styles.emptyName]}>
          {name}
        </Text>
        <Text style={styles.count}>{!!totalCount && pluralize(totalCount, 'ITEM', true)}</Text>
        {offered ? (
          <View style={styles.plus}>
            <FontAwesome color={THEME_GREEN} name="plus" size={13} />
          </View>
        ) : (
          <Image
            resizeMode="contain"
            source={require('../../../assets/icons/chevron-right.png')}
            style={styles.chevron}
          />
        )}
      </TouchableOpacity>
      {purchases.length > 0 && !hasPurchases && <View style={styles.place} />}
      {purchases.length > 0 && hasPurchases && (
        <CategoryList
          {...strip}
          category={category}
          hasMore={totalCount > Math.min(purchases.length, MOST_TILES)}
          // The list reuses rows for other categories. The key makes each category start at its
          // first purchase.
          key={category.node.id}
          onOpenCategory={open}
          purchases={purchases.slice(0, MOST_TILES)}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1 },
  header: {
    alignItems: 'center',
    flexDirection: 'row',
    minHeight: 54,
    paddingLeft: 20,
    paddingRight: 15,
  },
  place: { height: 98 },
  name: { ...TEXTS.section, ...FILLS_ROW },
  emptyName: { color: TEXT_SOFT, fontFamily: 'Lato-Bold' },
  count: { ...TEXTS.group, marginHorizontal: 8 },
  chevron: { height: 18, marginHorizontal: 5, tintColor: FAINT_GRAY, width: 18 },
  plus: {
    alignItems: 'center',
    backgroundColor: GREEN_GROUND,
    borderRadius: 14,
    height: 28,
    justifyContent: 'center',
    width: 28,
  },
});
