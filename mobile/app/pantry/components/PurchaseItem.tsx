import { memo } from 'react';
import { StyleSheet, TouchableOpacity, View } from 'react-native';
import { getPurchaseCircle } from '../../components/pictures/purchaseCircle';
import { TransparentImagePercent } from '../../components/pictures/TransparentImagePercent';
import { ShowcaseElement } from '../../components/tours/ShowcaseElement';
import { WaitingMark } from '../../components/waiting/WaitingMark';
import { getProductImage } from '../../core/utils/images';
import { formatAvailableQuantity } from '../../core/utils/units';
import { cacheIdOf } from '../catalog/cachedPurchases';
import type { PantryPurchaseEdge } from '../catalog/purchasesCatalog';

type Props = {
  item: PantryPurchaseEdge;
  /** A guided tour points at this purchase. */
  isTourTarget: boolean;
  onOpenDetails: (purchase: PantryPurchaseEdge) => void;
};

/** A purchase in the row of its category. */
export const PurchaseItem = memo(function PurchaseItem({
  item,
  isTourTarget,
  onOpenDetails,
}: Props) {
  const { availableQuantity, product } = item.node;
  const open = () => onOpenDetails(item);
  return (
    <ShowcaseElement
      disabled={!isTourTarget}
      height={50}
      id="PURCHASE_ITEM"
      measureDelay={1000}
      onInteract={open}
      tooltipPointerOffsetX={-20}
      tooltipText="Tap on a pantry product to see more details and update it."
      width={50}
      xOffset={55}
      yOffset={40}
    >
      <TouchableOpacity
        accessibilityLabel={`${product?.productName}, ${formatAvailableQuantity(availableQuantity ?? 0)}`}
        accessibilityRole="button"
        activeOpacity={0.6}
        onPress={open}
        style={styles.tile}
      >
        <View style={styles.ground}>
          <TransparentImagePercent
            coverColor={GROUND}
            priority="normal"
            source={{ uri: getProductImage(product) }}
            style={styles.picture}
            visibleFraction={availableQuantity ?? undefined}
          />
        </View>
        {getPurchaseCircle(item, 50)}
        <WaitingMark of={[cacheIdOf(item.node.id)]} style={styles.waiting} />
      </TouchableOpacity>
    </ShowcaseElement>
  );
});

const GROUND = '#F6F7F8';

const styles = StyleSheet.create({
  tile: { marginRight: 10, paddingBottom: 8, paddingRight: 6 },
  ground: { backgroundColor: GROUND, borderRadius: 14, overflow: 'hidden' },
  picture: { borderRadius: 14, height: 80, width: 80 },
  waiting: { position: 'absolute', right: 11, top: 5 },
});
