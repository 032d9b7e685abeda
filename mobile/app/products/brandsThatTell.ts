import { NO_BRAND } from 'backend/schema/words';

type Named = { id: string; productName: string; brand: string | null };

/**
 * Returns the brands of the products that are called like another one in their list, by id. Only
 * the brand tells one "Tomato Soup" from the other.
 */
export function brandsThatTell(products: readonly Named[]): ReadonlyMap<string, string> {
  const byName = Map.groupBy(products, ({ productName }) => productName.toLowerCase());
  const alike = [...byName.values()].filter(({ length }) => length > 1).flat();
  return new Map(
    alike.flatMap(({ id, brand }) => (brand && brand !== NO_BRAND ? [[id, brand]] : [])),
  );
}
