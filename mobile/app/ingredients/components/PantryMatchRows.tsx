import { FlashList } from '@shopify/flash-list';
import type { ReactElement } from 'react';
import { Animated, Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ListRowPlaceholder } from '../../components/lists/ListRowPlaceholder';
import { openSheetAbove } from '../../core/sheets';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { EditPurchaseItemModal } from '../../pantry/components/EditPurchaseItemModal';
import { PurchaseRowWithQuantity } from '../../pantry/components/PurchaseRowWithQuantity';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import type { MatchedPurchase } from '../recipeLine';

export const MatchesHeading = ({ text }: { text: string }) => (
  <Text style={styles.heading}>{text}</Text>
);

const openDetails = (purchase: MatchedPurchase) =>
  openSheetAbove(<EditPurchaseItemModal disableCategories disableNav purchase={purchase} />);

type PantryMatchProps = {
  purchase: MatchedPurchase;
  /** Without it the row has no button, because the purchase is already used. */
  onSwap?: () => void;
};

export const PantryMatch = ({ purchase, onSwap }: PantryMatchProps) => (
  <PurchaseRowWithQuantity
    expirationText
    hideQuantityButtons={!onSwap}
    largeImageFile={purchase.product?.largeImageFile}
    noBorder
    onOpen={() => openDetails(purchase)}
    productName={purchase.product?.productName}
    purchase={{ node: purchase }}
    renderButtons={() => (
      <TouchableOpacity
        accessibilityLabel={`Use ${purchase.product?.productName}`}
        accessibilityRole="button"
        hitSlop={8}
        onPress={onSwap}
        style={styles.swap}
      >
        <Image source={require('../../../assets/icons/recipe/swap.png')} style={styles.swapIcon} />
      </TouchableOpacity>
    )}
  />
);

/** A heading, a purchase, or the number of a placeholder. */
export type MatchesRow = string | MatchedPurchase | number;

const keyOf = (row: MatchesRow) => (typeof row === 'object' ? (row.id ?? '') : `${row}`);
const kindOf = (row: MatchesRow) => typeof row;

type Props = {
  rows: readonly MatchesRow[];
  onSwap: (purchase: MatchedPurchase) => void;
  /** Fades only the rows, not what is above and below them. */
  opacity?: Animated.Value;
  header?: ReactElement;
  empty?: ReactElement;
  footer?: ReactElement;
  refetch?: () => Promise<unknown>;
};

/** Lists purchases, each with a button that uses it for the ingredient. */
export const PantryMatchRows = ({ onSwap, opacity, refetch, ...list }: Props) => {
  const renderRow = (row: MatchesRow) => {
    if (typeof row === 'number') return <ListRowPlaceholder pictureSize={60} />;
    if (typeof row === 'string') return <MatchesHeading text={row} />;
    return <PantryMatch onSwap={() => onSwap(row)} purchase={row} />;
  };
  return (
    <View style={styles.list}>
      <FlashList
        data={list.rows}
        extraData={onSwap}
        getItemType={kindOf}
        keyExtractor={keyOf}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={list.empty}
        ListFooterComponent={list.footer}
        ListHeaderComponent={list.header}
        refreshControl={refetch && <RefreshControl onRefresh={refetch} />}
        renderItem={({ item }) => (
          <Animated.View style={{ opacity }}>{renderRow(item)}</Animated.View>
        )}
        showsVerticalScrollIndicator={false}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  list: { flex: 1 },
  heading: { ...TEXTS.group, paddingHorizontal: 20, paddingTop: 14 },
  swap: {
    alignItems: 'center',
    borderColor: THEME_GREEN,
    borderRadius: 20,
    borderWidth: 1.5,
    height: 40,
    justifyContent: 'center',
    width: 40,
  },
  swapIcon: { height: 22, tintColor: THEME_GREEN, width: 22 },
});
