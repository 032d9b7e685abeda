import { useRef, useState } from 'react';
import { useWhen } from '../components/hooks/useWhen';
import { pluralize } from '../core/utils/units';
import {
  ADD_FROM_INVOICE_BUTTONS,
  PANTRY_BUTTONS,
  type ProductOptionsButtonsSet,
} from '../pantry/selection/productOptionsButtons';
import {
  NOTHING_SELECTED,
  type Selection,
  select,
  selectionOf,
  toggle,
} from '../pantry/selection/selection';
import { useSelectionCard } from '../pantry/selection/useSelectionCard';
import type { InvoicePurchaseEdge } from './catalog/invoicesCatalog';
import { type Section, type SectionKind, sectionsOf } from './invoiceSections';

const BUTTONS: Partial<Record<SectionKind, ProductOptionsButtonsSet>> = {
  IN_PANTRY: PANTRY_BUTTONS,
  IN_PANTRY_HISTORY: ADD_FROM_INVOICE_BUTTONS,
  NOT_IMPORTED: ADD_FROM_INVOICE_BUTTONS,
};

const NOTHING: readonly InvoicePurchaseEdge[] = [];

const selectedIn = ({ items }: Section, { selectedPurchaseIds: ids }: Selection) =>
  items.filter(({ node }) => ids.includes(node.id));

const isWhole = (section: Section, selection: Selection) =>
  selectedIn(section, selection).length === section.items.length;

/**
 * Holds the selected purchases of an invoice. They all belong to one section, because each section
 * offers other actions.
 */
export function useInvoiceSelection(purchases: readonly InvoicePurchaseEdge[] = NOTHING) {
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

  // What a housemate has used up or added to the pantry since belongs to another section.
  const { kind, selection } = selected;
  const section = sectionsOf(purchases).find(known => known.kind === kind);
  const left = section ? selectedIn(section, selection) : [];
  useWhen(left.length < selection.selectedPurchaseIds.length, () => {
    if (kind) show(selectionOf(left), kind);
  });

  return {
    isSelected: (id: string) => selection.selectedPurchaseIds.includes(id),
    isAllSelected: (shown: Section) => isWhole(shown, selection),
    toggleItem({ kind, items }: Section, item: InvoicePurchaseEdge, wasSelected: boolean) {
      const before = current.current.kind === kind ? current.current.selection : NOTHING_SELECTED;
      show(toggle(before, item, wasSelected, items), kind);
    },
    toggleAll(pressed: Section) {
      const isAll = isWhole(pressed, current.current.selection);
      show(selectionOf(isAll ? [] : pressed.items), pressed.kind);
    },
    cancel() {
      clear();
      card.close();
    },
  };
}

export type InvoiceSelection = ReturnType<typeof useInvoiceSelection>;
