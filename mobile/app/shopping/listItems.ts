import { getIngredientStringForPreferredUnitSystem } from '../core/utils/ingredientAmounts';
import type { Maybe } from '../core/utils/maybe';
import { pluralizeBaseUnit, roundToHundredths } from '../core/utils/units';

type Unit = { name?: Maybe<string>; unitType?: Maybe<string> };

/** A line of the shopping list, as far as it is read here. */
export type SlItemEdge = {
  node: {
    id: string;
    title?: Maybe<string>;
    completed?: Maybe<boolean>;
    quantity?: Maybe<number>;
    quantityInGramsOrMl?: Maybe<number>;
    unit?: Maybe<Unit & { pluralName?: Maybe<string> }>;
    group?: Maybe<{
      id: string;
      quantityInGramsOrMl?: Maybe<number>;
      coreIngredient?: Maybe<{ name?: Maybe<string> }>;
    }>;
    coreIngredient?: Maybe<{ defaultUnit?: Maybe<Unit> }>;
    category?: Maybe<{ parent?: Maybe<{ name?: Maybe<string> }> }>;
  };
};

/** What the list shows as one row: the items of one core ingredient, or a single item. */
export type SlItemsEntry<Edge extends SlItemEdge = SlItemEdge> = {
  items: Edge[];
  unit: string;
  totalGramsOrMl: number;
  groupName?: Maybe<string>;
};

export type GroupedSlItems<Edge extends SlItemEdge = SlItemEdge> = {
  categoryName: string;
  /** A Map, because an object would put keys that are whole numbers before all others. */
  ingredients: Map<string, SlItemsEntry<Edge>>;
};

/** Adds the items of one category to a record, which is changed in place and returned. */
export function groupSlItems<Edge extends SlItemEdge>(
  edges: readonly Edge[],
  grouped: GroupedSlItems<Edge> = { categoryName: '', ingredients: new Map() },
) {
  for (const edge of edges) {
    const { id, group, coreIngredient, category, quantityInGramsOrMl } = edge.node;
    const key = group?.id ?? `i${id}`;
    const entry = grouped.ingredients.get(key);
    const gramsOrMl = group ? group.quantityInGramsOrMl : quantityInGramsOrMl;
    grouped.categoryName ||= category?.parent?.name ?? '';
    grouped.ingredients.set(key, {
      items: [...(entry?.items ?? []), edge],
      unit: coreIngredient?.defaultUnit?.name ?? entry?.unit ?? '',
      totalGramsOrMl: roundToHundredths(gramsOrMl ?? 0),
      groupName: group?.coreIngredient?.name,
    });
  }
  return grouped;
}

export function getShoppingListItemQuantity({ items, unit, totalGramsOrMl }: SlItemsEntry) {
  const [{ node: item }] = items;
  const { quantity, quantityInGramsOrMl } = item;
  const isSingle = items.length === 1;
  if (isSingle && quantity == null) return '-';
  if (isSingle && !item.unit) return `${quantity}`;

  const unitName = quantity === 1 ? item.unit?.name : item.unit?.pluralName;
  if (!unit || !totalGramsOrMl) return quantity ? `${quantity} ${unitName ?? ''}` : '-';
  if (isSingle) {
    return getIngredientStringForPreferredUnitSystem({
      unitName: unitName || item.unit?.name,
      unitType: item.coreIngredient?.defaultUnit?.unitType || item.unit?.unitType,
      qgml: quantityInGramsOrMl,
      qty: quantity,
    });
  }
  return getIngredientStringForPreferredUnitSystem({
    unitName: pluralizeBaseUnit(unit, totalGramsOrMl),
    unitType: unit === 'gram' ? 'MASS' : 'VOLUME',
    qgml: totalGramsOrMl,
    qty: totalGramsOrMl,
  });
}
