import { useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  Pressable,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
} from 'react-native';
import { IconButton } from '../../components/buttons/IconButton';
import { PressableIfUseful } from '../../components/buttons/PressableIfUseful';
import { Tick } from '../../components/buttons/Tick';
import { CustomImage } from '../../components/pictures/CustomImage';
import { openSheet } from '../../core/sheets';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import { createMovement, Moving } from '../../platform/controls/movement';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { AssignReceiptItemModal } from '../assigning/AssignReceiptItemModal';
import { type OnSelectItem, priceOfLine, type ReceiptLine, withProductOf } from '../receiptLine';
import { ReceiptText } from './ReceiptText';

/** Shows which line has got its product, after the user comes back from the scanner. */
const PULSE = createMovement({
  frames: {
    from: { transform: [{ scale: 1 }] },
    '50%': { transform: [{ scale: 1.05 }] },
    to: { transform: [{ scale: 1 }] },
  },
  delayMs: 500,
  durationMs: 1000,
  timing: 'ease-in-out',
});

/**
 * Shows at most two rows of the text. Only if that cuts it, a tap shows all of it. Otherwise, the
 * tap is meant for the product.
 */
function PrintedLine({ text }: { text: string }) {
  // It is whole at first, and has been cut if its height is less afterwards.
  const [isWhole, setIsWhole] = useState(true);
  const [isCut, setIsCut] = useState(false);
  const lastHeight = useRef(0);
  const compareHeight = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (layout.height < lastHeight.current) setIsCut(true);
    else if (!isCut) setIsWhole(false);
    lastHeight.current = layout.height;
  };
  return (
    <View onLayout={compareHeight}>
      <PressableIfUseful
        accessibilityLabel={text}
        onPress={isCut ? () => setIsWhole(!isWhole) : undefined}
      >
        <ReceiptText numberOfLines={isWhole ? undefined : 2} text={text} />
      </PressableIfUseful>
    </View>
  );
}

type Props<Line> = {
  /** A receipt line whose product is known. */
  item: Line;
  onSelectItem?: OnSelectItem<Line>;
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
  const { product, harvestedName } = item.node;

  const swap = () =>
    openSheet(
      <AssignReceiptItemModal
        initialSearchTerm={harvestedName ?? ''}
        item={item}
        onSelect={(chosen, saving) => onSelectItem?.(withProductOf(item, chosen), saving)}
        reopenModal={swap}
        showCurrentSelection
        swapIcon
        title="Swap Item"
      />,
    );
  // The whole row reacts, not only the small button at its end.
  const press = onOpen ?? onToggle ?? swap;
  return (
    <Moving.View
      style={[styles.row, PLATFORM_STYLES.pulsesScannedLines && item.isScanned && PULSE]}
    >
      <Pressable
        accessible={false}
        onPress={() => press(item)}
        style={styles.product}
        tabIndex={-1}
      >
        <CustomImage
          resizeMode="contain"
          source={{ uri: getProductImage(product) }}
          style={styles.picture}
        />
        <View style={styles.texts}>
          {!!harvestedName && <PrintedLine key={harvestedName} text={harvestedName} />}
          <TouchableOpacity accessibilityRole="button" onPress={() => press(item)}>
            <Text numberOfLines={2} style={TEXTS.label}>
              {product?.productName}
            </Text>
          </TouchableOpacity>
          <Text style={TEXTS.detail}>{priceOfLine(item.node)}</Text>
        </View>
      </Pressable>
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
    </Moving.View>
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
