import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useMemo, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { type KeptPlace, useKeptPlace } from '../../components/lists/useKeptPlace';
import { NavigationService } from '../../core/navigation/navigationService';
import { openSheet } from '../../core/sheets';
import { COLUMN } from '../../core/theme/rows';
import { getProductImage } from '../../core/utils/images';
import { SelectableProductItem } from '../../pantry/components/SelectableProductItem';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import type { InvoiceDetailsNode, InvoicePurchaseEdge } from '../catalog/invoicesCatalog';
import { getItemPrice, type Section, sectionsOf } from '../invoiceSections';
import type { InvoiceSelection } from '../useInvoiceSelection';
import { InvoicePurchaseInfoModal } from './InvoicePurchaseInfoModal';
import { InvoiceSummary } from './InvoiceSummary';
import { ReceiptMissingProductItem } from './ReceiptMissingProductItem';
import { ReceiptProductItem } from './ReceiptProductItem';
import { SectionHeader } from './SectionHeader';
import { SuggestedFood } from './SuggestedFood';

type Row = { section: Section; item?: InvoicePurchaseEdge };

const getKey = ({ section, item }: Row) => item?.node.id ?? section.kind;
const getType = ({ item }: Row) => (item ? 'purchase' : 'header');

const toRows = (purchases: readonly InvoicePurchaseEdge[]) =>
  sectionsOf(purchases).flatMap((section): Row[] => [
    { section },
    ...section.items.map(item => ({ section, item })),
  ]);

function openProduct({ node }: InvoicePurchaseEdge) {
  const { product, status } = node;
  if (!product) return;
  NavigationService.navigate('ProductContainer', {
    node: { ...node, status: status ?? undefined, product },
  });
}

type PurchaseRowProps = {
  section: Section;
  item: InvoicePurchaseEdge;
  selection: InvoiceSelection;
  /** The invoice is a photographed receipt, so each row also shows what is printed there. */
  isReceipt: boolean;
};

function PurchaseRow({ section, item, selection, isReceipt }: PurchaseRowProps) {
  const { id, product, availableQuantity, unitType } = item.node;
  if (!product) {
    return (
      <ReceiptMissingProductItem item={item}>
        <SuggestedFood {...item} />
      </ReceiptMissingProductItem>
    );
  }
  const selected = selection.isSelected(id);
  if (isReceipt) {
    return (
      <ReceiptProductItem
        item={item}
        onOpen={openProduct}
        onToggle={() => selection.toggleItem(section, item, selected)}
        selected={selected}
      />
    );
  }
  return (
    <SelectableProductItem
      imageUrl={getProductImage(product)}
      item={item}
      name={product.productName}
      navToProductDetail={() => openProduct(item)}
      onToggle={(pressed, wasSelected) => selection.toggleItem(section, pressed, wasSelected)}
      quantity={availableQuantity}
      quantitySuffix={unitType === 'lb' ? 'per pound' : 'each'}
      selected={selected}
      unitPrice={getItemPrice(item)}
    />
  );
}

type Props = {
  invoice: InvoiceDetailsNode;
  purchases: readonly InvoicePurchaseEdge[];
  selection: InvoiceSelection;
  onOpenDetails: () => void;
  onChangeImportSettings: () => void;
  onRefresh: () => Promise<unknown>;
  place: KeptPlace;
};

/** Lists an invoice's purchases by what happened to them, and lets the user select them. */
export function InvoiceItems({ invoice, purchases, selection, ...props }: Props) {
  const rows = useMemo(() => toRows(purchases), [purchases]);
  const list = useRef<FlashListRef<Row>>(null);
  const beginning = useKeptPlace(list, rows.length, props.place);
  const explain = () => {
    const content = <InvoicePurchaseInfoModal onChange={props.onChangeImportSettings} />;
    openSheet(content);
  };

  const renderRow = ({ item: { section, item } }: { item: Row }) => {
    if (!item) {
      return (
        <SectionHeader
          allSelected={selection.isAllSelected(section)}
          onExplain={explain}
          onToggleAll={() => selection.toggleAll(section)}
          section={section}
        />
      );
    }
    const isReceipt = invoice.importSource === 'RECEIPT_SCAN';
    return (
      <PurchaseRow isReceipt={isReceipt} item={item} section={section} selection={selection} />
    );
  };

  return (
    <FlashList
      {...beginning}
      contentContainerStyle={styles.content}
      data={rows}
      extraData={selection}
      getItemType={getType}
      keyExtractor={getKey}
      ListHeaderComponent={
        <InvoiceSummary
          invoice={invoice}
          onChangeImportSettings={props.onChangeImportSettings}
          onPress={props.onOpenDetails}
        />
      }
      ref={list}
      refreshControl={<RefreshControl onRefresh={props.onRefresh} refreshing={false} />}
      renderItem={renderRow}
      showsVerticalScrollIndicator={false}
    />
  );
}

const styles = StyleSheet.create({
  // Leaves room to scroll the last rows out from under the actions.
  content: { ...COLUMN, paddingBottom: 90 },
});
