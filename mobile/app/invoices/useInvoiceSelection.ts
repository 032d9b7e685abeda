import { useRef, useState } from 'react';
import { pluralize } from '../core/utils/units';
import {
  ADD_FROM_INVOICE_BUTTONS,
  PANTRY_BUTTONS,
  type ProductOptionsButtonsSet,
} from '../pantry/selection/productOptionsButtons';
import { NOTHING_SELECTED, type Selection, select, toggle } from '../pantry/selection/selection';
import { useSelectionCard } from '../pantry/selection/useSelectionCard';
import type { InvoicePurchaseEdge } from './catalog/invoicesCatalog';
import type { Section, SectionKind } from './invoiceSections';

const BUTTONS: Partial<Record<SectionKind, ProductOptionsButtonsSet>> = {
  IN_PANTRY: PANTRY_BUTTONS,
  IN_PANTRY_HISTORY: ADD_FROM_INVOICE_BUTTONS,
  NOT_IMPORTED: ADD_FROM_INVOICE_BUTTONS,
};

/**
 * Holds the selected purchases of an invoice. They all belong to one section, because each section
 * offers other actions.
 */
export function useInvoiceSelection() {
  const card = useSelectionCard();
  const [selected, setSelected] = useState<{ kind?: SectionKind; selection: Selection }>({
    selection: NOTHING_SELECTED,
  });
  // React updates the state with a delay, and a second tap may come before that.
  const current = useRef(selected);

  const change = (selection: Selection, kind?: SectionKind) => {
    current.current = { kind, selection };
    setSelected(current.current);
  };
  const clear = () => change(NOTHING_SELECTED);

  function show(selection: Selection, kind: SectionKind) {
    change(selection, kind);
    const { selectedProductIds: ids, selectedPurchaseIds: purchaseIds } = selection;
    const buttonsSet = BUTTONS[kind];
    if (purchaseIds.length === 0 || !buttonsSet) {
      card.close();
      return;
    }
    card.open({
      ids,
      purchaseIds,
      buttonsSet,
      text: `${pluralize(purchaseIds.length, 'product')} selected`,
      submittedSearchTerm: '',
      cameFrom: 'Invoice details',
      unselectAll: clear,
      selectItems: (products, purchases) => show(select(products, purchases), kind),
    });
  }

  return {
    isSelected: (id: string) => selected.selection.selectedPurchaseIds.includes(id),
    isAllSelected: ({ kind }: Section) => selected.kind === kind && selected.selection.allSelected,
    toggleItem({ kind, items }: Section, item: InvoicePurchaseEdge, wasSelected: boolean) {
      const before = current.current.kind === kind ? current.current.selection : NOTHING_SELECTED;
      show(toggle(before, item, wasSelected, items), kind);
    },
    toggleAll({ kind, items }: Section) {
      const isAll = current.current.kind === kind && current.current.selection.allSelected;
      const nodes = isAll ? [] : items.map(({ node }) => node);
      const productIds = nodes.flatMap(({ product }) => product?.id ?? []);
      show(
        select(
          [...new Set(productIds)],
          nodes.map(({ id }) => id),
          !isAll,
        ),
        kind,
      );
    },
    cancel() {
      clear();
      card.close();
    },
  };
}

export type InvoiceSelection = ReturnType<typeof useInvoiceSelection>;
