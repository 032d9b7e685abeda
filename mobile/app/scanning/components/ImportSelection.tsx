import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { ANSWERS } from 'backend/schema/answers';
import { type ReactElement, useMemo, useRef, useState } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity } from 'react-native';
import { Loading } from '../../components/waiting/Loading';
import { answerOrWait } from '../../core/data/change';
import { recordNow } from '../../core/data/read';
import { GROUND_GRAY, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';
import { ReceiptProductItem } from '../../invoices/components/ReceiptProductItem';
import type { ReceiptLine } from '../../invoices/receiptLine';
import { changePurchases } from '../../pantry/changePurchases';
import { PURCHASE_FRAGMENT } from '../../products/catalog/purchaseFields';
import { isInStock } from '../../products/purchaseRecord';

type ImportSection<Item> = { title: string; items: readonly Item[] };
type Row<Item> = { section: ImportSection<Item>; item?: Item };

type Props<Item> = {
  sections: readonly ImportSection<Item>[];
  header: ReactElement;
  /**
   * Called when the back end has saved the products. Only then their receipts may be marked as
   * reviewed, because those are never offered again.
   */
  onSaved: (picked: Item[]) => unknown;
  /** Leaves the screen. Without a connection, this is called before the products are saved. */
  onAdded: (count: number) => unknown;
};

const idsOf = ({ items }: ImportSection<ReceiptLine>) => items.map(({ node }) => node.id);

/** Which products the user has selected, by id. */
function useChosenProducts() {
  const [selected, setSelected] = useState<ReadonlySet<string>>(new Set());
  const without = (ids: readonly string[]) => [...selected].filter(id => !ids.includes(id));
  const isWhole = (section: ImportSection<ReceiptLine>) =>
    idsOf(section).every(id => selected.has(id));
  return {
    selected,
    isWhole,
    toggle: (id: string) =>
      setSelected(new Set(selected.has(id) ? without([id]) : [...selected, id])),
    /** Selects the whole section, or nothing in it if it was selected. */
    toggleSection: (section: ImportSection<ReceiptLine>) => {
      const added = isWhole(section) ? [] : idsOf(section);
      setSelected(new Set([...without(idsOf(section)), ...added]));
    },
  };
}

type AddBarProps = { count: number; isAdding: boolean; onPress: () => void };

const AddBar = ({ count, isAdding, onPress }: AddBarProps) => (
  <TouchableOpacity
    accessibilityRole="button"
    disabled={count === 0 || isAdding}
    onPress={onPress}
    style={[styles.bar, count > 0 && styles.readyBar, isAdding && styles.busyBar]}
  >
    {isAdding ? (
      <Loading />
    ) : (
      <>
        <Image
          accessible={false}
          resizeMode="contain"
          source={require('../../../assets/icons/plan/add-to-pantry-apple.png')}
          style={styles.barIcon}
        />
        <Text style={[styles.barText, count > 0 && styles.readyText]}>
          {count > 0
            ? `Add ${pluralize(count, 'selected item')} to pantry`
            : 'Select the items you want to import'}
        </Text>
      </>
    )}
  </TouchableOpacity>
);

/** Lists bought products in sections, and lets the user select which ones to add to the pantry. */
export function ImportSelection<Item extends ReceiptLine>({
  sections,
  header,
  onSaved,
  onAdded,
}: Props<Item>) {
  const { selected, isWhole, toggle, toggleSection } = useChosenProducts();
  const [isAdding, setIsAdding] = useState(false);
  const list = useRef<FlashListRef<Row<Item>>>(null);
  const rows = useMemo(
    () =>
      sections.flatMap((section): Row<Item>[] => [
        { section },
        ...section.items.map(item => ({ section, item })),
      ]),
    [sections],
  );

  const pressSection = (section: ImportSection<Item>) => {
    toggleSection(section);
    const next = sections[sections.indexOf(section) + 1];
    if (isWhole(section) || !next) return;
    const index = rows.findIndex(row => row.section === next);
    list.current?.scrollToIndex({ index, animated: true });
  };

  const picked = sections.flatMap(({ items }) => items).filter(({ node }) => selected.has(node.id));

  const add = async () => {
    setIsAdding(true);
    const ids = picked.map(({ node }) => node.id);
    // A housemate may have reviewed the same purchases a moment ago.
    const added = ids.filter(id => !isInStock(recordNow(PURCHASE_FRAGMENT, id)));
    const saving = changePurchases(ids, { kind: 'bringBack' });
    saving.then(isSaved => isSaved && onSaved(picked));
    if (await answerOrWait(saving)) onAdded(added.length);
    else setIsAdding(false);
  };

  const renderRow = ({ item: { section, item } }: { item: Row<Item> }) => {
    if (!item) {
      return (
        <TouchableOpacity
          accessibilityRole="button"
          onPress={() => pressSection(section)}
          style={styles.section}
        >
          <Text style={styles.sectionTitle}>{section.title}</Text>
          <Text style={styles.all}>{isWhole(section) ? 'UNSELECT ALL' : 'SELECT ALL'}</Text>
        </TouchableOpacity>
      );
    }
    const { id } = item.node;
    return (
      <ReceiptProductItem item={item} onToggle={() => toggle(id)} selected={selected.has(id)} />
    );
  };

  return (
    <>
      <FlashList
        contentContainerStyle={styles.content}
        data={rows}
        extraData={selected}
        getItemType={({ item }) => (item ? 'product' : 'section')}
        keyExtractor={({ section, item }) => item?.node.id ?? section.title}
        ListHeaderComponent={header}
        ref={list}
        renderItem={renderRow}
        showsVerticalScrollIndicator={false}
        // The headings at the top aren't part of the list's content.
        style={COLUMN}
        stickyHeaderIndices={rows.flatMap(({ item }, index) => (item ? [] : index))}
      />
      <AddBar count={picked.length} isAdding={isAdding} onPress={add} />
    </>
  );
}

export const addedToPantry = (count: number) =>
  count === 0
    ? ANSWERS.productsInPantry
    : `🎉    ${pluralize(count, 'product')} added to your Pantry`;

const styles = StyleSheet.create({
  content: { paddingBottom: 40 },
  section: {
    alignItems: 'center',
    backgroundColor: GROUND_GRAY,
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
  sectionTitle: TEXTS.name,
  all: TEXTS.action,
  bar: {
    alignItems: 'center',
    backgroundColor: GROUND_GRAY,
    flexDirection: 'row',
    gap: 8,
    minHeight: 64,
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  barIcon: { height: 30, width: 30 },
  readyBar: { backgroundColor: THEME_GREEN },
  busyBar: { backgroundColor: 'white' },
  barText: { ...TEXTS.name, color: TEXT_SOFT, flexShrink: 1 },
  readyText: { color: 'white' },
});
