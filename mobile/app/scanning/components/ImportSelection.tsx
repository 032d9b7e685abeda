import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { type ReactElement, useMemo, useRef, useState } from 'react';
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import Loading from '../../components/common/Loading';
import { GREEN_TEXT, GROUND_GRAY, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { showFailure } from '../../core/toast/failures';
import { pluralize } from '../../core/utils/units';
import { ReceiptProductItem } from '../../invoices/components/ReceiptProductItem';
import type { ReceiptLine } from '../../invoices/receiptLine';

type ImportSection<Item> = { title: string; items: readonly Item[] };
type Row<Item> = { section: ImportSection<Item>; item?: Item };

type Props<Item> = {
  sections: readonly ImportSection<Item>[];
  header: ReactElement;
  /** Adds the selected products to the pantry. Afterwards the screen closes. */
  onAdd: (picked: Item[]) => Promise<void>;
};

/** Lists bought products in sections, and lets the user select which ones to add to the pantry. */
export function ImportSelection<Item extends ReceiptLine>({
  sections,
  header,
  onAdd,
}: Props<Item>) {
  const [selected, setSelected] = useState<ReadonlySet<string>>(new Set());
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

  const idsOf = ({ items }: ImportSection<Item>) => items.map(({ node }) => node.id);
  const isWhole = (section: ImportSection<Item>) => idsOf(section).every(id => selected.has(id));
  const without = (ids: readonly string[]) => [...selected].filter(id => !ids.includes(id));
  const toggleSection = (section: ImportSection<Item>) => {
    const added = isWhole(section) ? [] : idsOf(section);
    setSelected(new Set([...without(idsOf(section)), ...added]));
    const next = sections[sections.indexOf(section) + 1];
    if (added.length === 0 || !next) return;
    const index = rows.findIndex(row => row.section === next);
    list.current?.scrollToIndex({ index, animated: true });
  };
  const toggle = (id: string) =>
    setSelected(new Set(selected.has(id) ? without([id]) : [...selected, id]));

  const add = async () => {
    setIsAdding(true);
    try {
      const items = sections.flatMap(section => section.items);
      await onAdd(items.filter(({ node }) => selected.has(node.id)));
    } catch (error) {
      showFailure(error);
      setIsAdding(false);
    }
  };

  const renderRow = ({ item: { section, item } }: { item: Row<Item> }) => {
    if (!item) {
      return (
        <TouchableOpacity
          accessibilityRole="button"
          onPress={() => toggleSection(section)}
          style={styles.section}
        >
          <Text style={styles.sectionTitle}>{section.title}</Text>
          <Text style={styles.all}>{isWhole(section) ? 'UNSELECT ALL' : 'SELECT ALL'}</Text>
        </TouchableOpacity>
      );
    }
    return (
      <ReceiptProductItem
        item={item}
        onToggle={() => toggle(item.node.id)}
        selected={selected.has(item.node.id)}
      />
    );
  };

  const isReady = selected.size > 0;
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
        stickyHeaderIndices={rows.flatMap(({ item }, index) => (item ? [] : index))}
      />
      <TouchableOpacity
        accessibilityRole="button"
        disabled={!isReady || isAdding}
        onPress={add}
        style={[styles.bar, isReady && styles.readyBar, isAdding && styles.busyBar]}
      >
        {isAdding ? (
          <Loading />
        ) : (
          <Text style={[styles.barText, isReady && styles.readyText]}>
            {isReady
              ? `Add ${pluralize(selected.size, 'selected item')} to pantry`
              : 'Select the items you want to import'}
          </Text>
        )}
      </TouchableOpacity>
    </>
  );
}

export const addedToPantry = (count: number) =>
  `🎉    ${pluralize(count, 'product')} added to your Pantry`;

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
  all: { ...TEXTS.group, color: GREEN_TEXT },
  bar: { alignItems: 'center', backgroundColor: GROUND_GRAY, height: 64, justifyContent: 'center' },
  readyBar: { backgroundColor: THEME_GREEN },
  busyBar: { backgroundColor: 'white' },
  barText: { ...TEXTS.name, color: TEXT_SOFT },
  readyText: { color: 'white' },
});
