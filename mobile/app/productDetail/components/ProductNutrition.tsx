import { getProductKcal, getProductQuantityType } from '../../core/utils/productSize';
import { pluralize } from '../../core/utils/units';
import { DetailedNutrition } from '../../nutrition/components/DetailedNutrition';
import type { Product } from '../../products/catalog/productsCatalog';

/** Shows the nutrients in one serving of the product. */
export function ProductNutrition({ product }: { product?: Product | null }) {
  if (!product?.productnutrientSet.edges.length) return null;
  const { servings, servingSizeInGrams } = product;
  const servingSize =
    servingSizeInGrams && `${servingSizeInGrams}${getProductQuantityType(product)} EACH`;
  return (
    <DetailedNutrition
      bottomBorder
      kcal={getProductKcal(product)}
      nutrients={product.productnutrientSet.edges}
      rightSubtitle={servingSize || undefined}
      rightTitle={servings ? pluralize(servings, 'SERVING', true) : undefined}
    />
  );
}
