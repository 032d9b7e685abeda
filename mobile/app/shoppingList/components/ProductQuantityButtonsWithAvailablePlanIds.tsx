import { useAvailablePlanItems } from '../../plans/catalog/withAvailablePlanItems';
import ProductQuantityButtons, { type ProductQuantityButtonsProps } from './ProductQuantityButtons';

/** Shows a product as added when the plan holds it. */
export function ProductQuantityButtonsWithAvailablePlanIds(props: ProductQuantityButtonsProps) {
  const { addedProductIds } = useAvailablePlanItems();
  const planItem = addedProductIds[props.item.id];
  return <ProductQuantityButtons {...props} addedItem={planItem} isAdded={planItem} />;
}
