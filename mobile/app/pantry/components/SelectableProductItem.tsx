import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { getPurchaseCircle } from '../../components/pictures/purchaseCircle';
import { TransparentImagePercent } from '../../components/pictures/TransparentImagePercent';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import dayjs from '../../core/utils/dayjs';
import type { PurchaseEdge } from '../../products/purchaseRecord';
import { SelectionMark } from './SelectionMark';

export type ItemDetails = {
  /** Shows when the purchase was used up. */
  historyFilter?: boolean;
  unitPrice?: number | string | null;
  quantity?: number | string | null;
  quantitySuffix?: string;
};

type Props<Item extends PurchaseEdge> = ItemDetails & {
  item: Item;
  name?: string | null;
  imageUrl?: string;
  selected: boolean;
  onToggle: (item: Item, selected: boolean) => void;
  navToProductDetail?: (item: Item) => void;
};

function formatPrice({ unitPrice, quantity, quantitySuffix = 'each' }: ItemDetails) {
  const price = Number(unitPrice);
  if (!price) return '';
  return Number(quantity) > 1 ? `${Number(quantity)} x $${price} ${quantitySuffix}` : `$${price}`;
}

/** A purchase in a list in which several can be selected. */
export function SelectableProductItem<Item extends PurchaseEdge>({
  item,
  name,
  imageUrl,
  selected,
  onToggle,
  navToProductDetail,
  historyFilter,
  ...pricing
}: Props<Item>) {
  const { availableQuantity, consumedAt } = item.node;
  const price = formatPrice(pricing);
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="button"
        onPress={() => navToProductDetail?.(item)}
        style={styles.product}
      >
        <TransparentImagePercent
          resizeMode="contain"
          source={{ uri: imageUrl }}
          style={styles.picture}
          visibleFraction={availableQuantity ?? 0}
        />
        {getPurchaseCircle(item, 50)}
        <View style={styles.texts}>
          <Text numberOfLines={2} style={styles.name}>
            {name}
          </Text>
          {historyFilter && !!consumedAt && (
            <View style={styles.usedUp}>
              <FontAwesome color={TEXT_SOFT} name="trash-o" size={14} />
              <Text style={styles.detail}>{dayjs(consumedAt).format('MMM DD, YYYY')}</Text>
            </View>
          )}
          {!!price && <Text style={styles.detail}>{price}</Text>}
        </View>
      </Pressable>
      <SelectionMark
        id={item.node.id}
        name={name}
        onPress={() => onToggle(item, selected)}
        selected={selected}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    flexDirection: 'row',
    paddingLeft: 20,
    paddingRight: 10,
    paddingVertical: 10,
  },
  product: { alignItems: 'center', flex: 1, flexDirection: 'row' },
  picture: { borderRadius: 10, height: 70, width: 70 },
  texts: { flex: 1, gap: 4, marginLeft: 15 },
  name: { ...TEXTS.label, lineHeight: 18 },
  usedUp: { alignItems: 'center', flexDirection: 'row', gap: 6 },
  detail: TEXTS.detail,
});
