import type { PurchaseEdge } from '../../products/purchaseRecord';
import { PurchaseRowWithQuantity } from './PurchaseRowWithQuantity';
import { SelectionMark } from './SelectionMark';

/** A row of `SelectableProductsList` that looks as it does in the plain list; a tap selects it. */
export function renderSelectablePurchase<Item extends PurchaseEdge>(
  item: Item,
  _index: number,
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
        // Lists reuse their rows for other purchases.
        <SelectionMark key={id} name={product?.productName} onPress={toggle} selected={selected} />
      )}
    />
  );
}
