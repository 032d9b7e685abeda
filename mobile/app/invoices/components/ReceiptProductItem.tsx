import { useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { CustomImage } from '../../components/common/CustomImage';
import { IconButton } from '../../components/common/IconButton';
import { Tick } from '../../components/common/Tick';
import { openSheet } from '../../core/sheets';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import { AssignReceiptItemModal } from '../assigning/AssignReceiptItemModal';
import { priceOfLine, type ReceiptLine, withProductOf } from '../receiptLine';
import { ReceiptText } from './ReceiptText';

type Props<Line> = {
  /** A receipt line whose product is known. */
  item: Line;
  /** Called when the user has chosen another product for the line. */
  onSelectItem?: (line: Line) => void;
  selected?: boolean;
  /** Lets the user select the line, instead of choosing another product. */
  onToggle?: (line: Line) => void;
  onOpen?: (line: Line) => void;
};

export function ReceiptProductItem<Line extends ReceiptLine>({
  item,
  onSelectItem,
  selected,
  onToggle,
  onOpen,
}: Props<Line>) {
  const [isWhole, setIsWhole] = useState(false);
  const { product, harvestedName } = item.node;

  const swap = () =>
    openSheet(
      <AssignReceiptItemModal
        initialSearchTerm={harvestedName ?? ''}
        item={item}
        onNotSaved={() => onSelectItem?.(item)}
        onSelect={chosen => onSelectItem?.(withProductOf(item, chosen))}
        reopenModal={swap}
        showCurrentSelection
        swapIcon
        title="Swap Item"
      />,
    );
  // The whole row reacts, not only the small button at its end.
  const press = onOpen ?? onToggle ?? swap;
  return (
    <View style={styles.row}>
      <TouchableOpacity
        accessibilityLabel={product?.productName ?? undefined}
        accessibilityRole="button"
        onPress={() => press(item)}
        style={styles.product}
      >
        <CustomImage
          resizeMode="contain"
          source={{ uri: getProductImage(product) }}
          style={styles.picture}
        />
        <View style={styles.texts}>
          {!!harvestedName && (
            <TouchableOpacity
              accessibilityLabel={harvestedName}
              accessibilityRole="button"
              onPress={() => setIsWhole(!isWhole)}
            >
              <ReceiptText numberOfLines={isWhole ? undefined : 2} text={harvestedName} />
            </TouchableOpacity>
          )}
          <Text numberOfLines={2} style={TEXTS.label}>
            {product?.productName}
          </Text>
          <Text style={TEXTS.detail}>{priceOfLine(item.node)}</Text>
        </View>
      </TouchableOpacity>
      {onToggle ? (
        <TouchableOpacity
          accessibilityLabel={product?.productName ?? undefined}
          accessibilityRole="checkbox"
          aria-checked={!!selected}
          hitSlop={10}
          onPress={() => onToggle(item)}
        >
          <Tick isSet={selected} />
        </TouchableOpacity>
      ) : (
        <IconButton
          color={THEME_GREEN}
          label="Choose another product"
          name="exchange"
          onPress={swap}
          size={20}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    backgroundColor: 'white',
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  product: { alignItems: 'center', flex: 1, flexDirection: 'row', gap: 12 },
  picture: { height: 55, width: 55 },
  texts: { flex: 1, gap: 3 },
});
