import type { PurchaseEdge } from '../../products/purchaseRecord';
import { PurchaseRowWithQuantity } from './PurchaseRowWithQuantity';
import { SelectionMark } from './SelectionMark';

/**
 * Renders a row for `SelectableProductsList` that looks like those in other lists. A tap selects
 * it.
 */
export function renderSelectablePurchase<Item extends PurchaseEdge>(
  item: Item,
  toggleItem: (item: Item, selected: boolean) => void,
  selected: boolean,
) {
  const toggle = () => toggleItem(item, selected);
  const { id, product } = item.node;
  return (
    <PurchaseRowWithQuantity
      alwaysUpdate
      expirationText
      largeImageFile={product?.largeImageFile}
      noBorder
      onOpen={toggle}
      productName={product?.productName}
      purchase={item}
      renderButtons={() => (
        <SelectionMark id={id} name={product?.productName} onPress={toggle} selected={selected} />
      )}
    />
  );
}
