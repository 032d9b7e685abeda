import { ADDING_TO } from '../../core/navigation/addingTo';
import { useAvailablePlanItems } from '../../plans/catalog/useAvailablePlanItems';
import { usePlanChanges } from '../../plans/usePlanChanges';
import { ProductQuantityButtons, type ProductQuantityButtonsProps } from './ProductQuantityButtons';

/** Adds a product to the plan on screen, or else to the one that the household follows. */
export function ProductQuantityButtonsWithAvailablePlanIds(props: ProductQuantityButtonsProps) {
  const { addedProductIds } = useAvailablePlanItems();
  const { addRecipeToPlan: _, ...changes } = usePlanChanges();
  const planItem = addedProductIds[props.item.id];
  return (
    <ProductQuantityButtons
      {...props}
      {...changes}
      addedItem={planItem}
      addingTo={ADDING_TO.PLAN}
      isAdded={planItem}
    />
  );
}
