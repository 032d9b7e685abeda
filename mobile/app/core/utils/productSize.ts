import type { Maybe } from './maybe';
import { type ConvertedQuantity, convertQuantityInGramsOrMl, type UnitType } from './units';

type SizedProduct = {
  quantityInGramsOrMl?: Maybe<number>;
  defaultUnit?: Maybe<{ name?: Maybe<string>; unitType?: UnitType }>;
};

export function getProductQuantityObj({
  quantityInGramsOrMl,
  defaultUnit,
}: SizedProduct): ConvertedQuantity | { value: 0; unit: '' } {
  const unitType = defaultUnit?.unitType ?? (defaultUnit?.name ? undefined : 'MASS');
  const size = convertQuantityInGramsOrMl(quantityInGramsOrMl, defaultUnit?.name, unitType);
  return size?.value ? size : { value: 0, unit: '' };
}

/** Returns "32.0 fl oz" as a text that stays on one line. */
export const toSizeText = ({ value, unit }: Pick<ConvertedQuantity, 'value' | 'unit'>) =>
  `${value} ${unit}`.replaceAll(' ', '\u00a0');

export function getProductQuantity(product: SizedProduct) {
  const size = getProductQuantityObj(product);
  return size.value ? toSizeText(size) : '';
}

export const getProductQuantityType = ({ defaultUnit }: SizedProduct) =>
  !defaultUnit || defaultUnit.unitType === 'MASS' ? 'g' : 'ml';

/** The total size of several packages, to be appended to the product's name: " - 24 oz". */
export function getProductFormattedQuantity(
  { node: { product } }: { node: { product?: Maybe<SizedProduct> } },
  packages: number,
) {
  const gramsOrMl = (product?.quantityInGramsOrMl ?? 0) * packages;
  if (!gramsOrMl) return '';
  const unitType = product?.defaultUnit ? product.defaultUnit.unitType : 'MASS';
  const size = convertQuantityInGramsOrMl(gramsOrMl, undefined, unitType);
  return size ? ` - ${toSizeText(size)}` : '';
}

type NutrientEdge = { node: { value?: Maybe<number>; nutrient?: Maybe<{ name?: Maybe<string> }> } };

export const getProductKcal = (product: {
  productnutrientSet?: Maybe<{ edges: readonly NutrientEdge[] }>;
}) =>
  product.productnutrientSet?.edges.find(({ node }) => node.nutrient?.name === 'Calories')?.node
    .value;
