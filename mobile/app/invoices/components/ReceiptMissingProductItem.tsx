import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { openSheet } from '../../core/sheets';
import { GROUND_GRAY, TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { AssignReceiptItemModal } from '../assigning/AssignReceiptItemModal';
import { type OnSelectItem, priceOfLine, type ReceiptLine, withProductOf } from '../receiptLine';
import { ReceiptText } from './ReceiptText';

type Props<Line> = { item: Line; onSelectItem?: OnSelectItem<Line>; children?: ReactNode };

/** A receipt line that wasn't recognised. The user can choose its product. */
export function ReceiptMissingProductItem<Line extends ReceiptLine>({
  item,
  onSelectItem,
  children,
}: Props<Line>) {
  const assign = () =>
    openSheet(
      <AssignReceiptItemModal
        autoFocus
        item={item}
        onSelect={(chosen, saving, isScanned) =>
          onSelectItem?.({ ...withProductOf(item, chosen), isScanned }, saving)
        }
        reopenModal={assign}
        searchSubtitle="Search for a product that matches the receipt text"
        searchSubtitleResults="Select the best available product"
        title="Assign Item"
      />,
    );
  return (
    <View style={styles.row}>
      <View style={styles.unknown}>
        <FontAwesome color={TEXT_SOFT} name="question" size={24} />
      </View>
      <View style={styles.texts}>
        <ReceiptText text={item.node.harvestedName ?? 'No name'} />
        <Text style={TEXTS.detail}>{priceOfLine(item.node)}</Text>
        {children}
      </View>
      <ThemeButton onPress={assign} style={styles.assign} text="Assign" />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    backgroundColor: GROUND_GRAY,
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  unknown: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderRadius: 8,
    height: 55,
    justifyContent: 'center',
    width: 55,
  },
  texts: { flex: 1, gap: 3 },
  assign: { flexGrow: 0, marginTop: 0, minHeight: 36, minWidth: 84, width: 'auto' },
});
