import { getIngredientStringForPreferredUnitSystem } from '../core/amounts/ingredientAmounts';
import type { Maybe } from '../core/utils/maybe';
import { capitalize } from '../core/utils/text';
import { pluralizeBaseUnit, roundToHundredths, unitNameFor } from '../core/utils/units';

type Unit = { name?: Maybe<string>; unitType?: Maybe<string> };

/** A line of the shopping list, as far as it is read here. */
export type SlItemEdge = {
  node: {
    id: string;
    title?: Maybe<string>;
    itemType?: Maybe<string>;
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

type ListedItem = { onTheList: boolean; completed: boolean; deleted?: Maybe<boolean> };

/** What the list shows as one row: the items of one core ingredient, or a single item. */
export type SlItemsEntry<Edge extends SlItemEdge = SlItemEdge> = {
  items: Edge[];
  unit: string;
  totalGramsOrMl: number;
  groupName?: Maybe<string>;
};

type GroupedSlItems<Edge extends SlItemEdge = SlItemEdge> = {
  categoryName: string;
  /** A Map, because an object would put keys that are whole numbers before all others. */
  ingredients: Map<string, SlItemsEntry<Edge>>;
};

export function getEntryTitle({ items }: SlItemsEntry) {
  const [{ node: first }] = items;
  const groupName = items.length > 1 && first.group?.coreIngredient?.name;
  return capitalize(groupName || first.title || '');
}

export const isTicked = ({ items }: SlItemsEntry) => items.every(({ node }) => node.completed);

/**
 * Whether nobody has bought it yet. Many households never clear what they have ticked, so that says
 * nothing about what they need today.
 */
export const isToBuy = ({ node }: { node: ListedItem }) =>
  node.onTheList && !node.completed && !node.deleted;

/** Returns the unticked items of a row, or all of them if every item is ticked. */
export function stillToBuy<Edge extends SlItemEdge>(items: Edge[]) {
  const unticked = items.filter(({ node }) => !node.completed);
  return unticked.length > 0 ? unticked : items;
}

const sum = (amounts: Maybe<number>[]) =>
  amounts.reduce<number>((total, amount) => total + (amount ?? 0), 0);

const gramsOrMlOf = (items: readonly SlItemEdge[]) =>
  roundToHundredths(sum(items.map(({ node }) => node.quantityInGramsOrMl)));

/** Items of the same food share a row. */
const rowOf = ({ node: { id, group } }: SlItemEdge) => group?.id ?? `i${id}`;

export const countRows = (items: readonly SlItemEdge[]) => new Set(items.map(rowOf)).size;

/** Adds the items of one category to a record, which is changed in place and returned. */
export function groupSlItems<Edge extends SlItemEdge>(
  edges: readonly Edge[],
  grouped: GroupedSlItems<Edge> = { categoryName: '', ingredients: new Map() },
) {
  for (const edge of edges) {
    const { group, coreIngredient, category } = edge.node;
    const key = rowOf(edge);
    const entry = grouped.ingredients.get(key);
    const items = [...(entry?.items ?? []), edge];
    grouped.categoryName ||= category?.parent?.name ?? '';
    grouped.ingredients.set(key, {
      items,
      unit: coreIngredient?.defaultUnit?.name ?? entry?.unit ?? '',
      // The group's total from the back end also counts ticked items.
      totalGramsOrMl: gramsOrMlOf(stillToBuy(items)),
      groupName: group?.coreIngredient?.name,
    });
  }
  return grouped;
}

type ScaledRecipe = { node: { scaleFactor: number; recipe: { id: string } } };

/** Returns the factor by which the recipe of an item is scaled, and 1 for all other items. */
export const getScaleFactor = (
  { recipeIngredient }: { recipeIngredient?: Maybe<{ recipe: { id: string } }> },
  recipes: readonly ScaledRecipe[],
) =>
  recipes.find(({ node }) => node.recipe.id === recipeIngredient?.recipe.id)?.node.scaleFactor ?? 1;

type Amount = Pick<SlItemEdge['node'], 'quantity' | 'quantityInGramsOrMl' | 'unit'> & {
  unitType?: Maybe<string>;
};

const toText = ({ quantity, quantityInGramsOrMl, unit, unitType }: Amount) =>
  getIngredientStringForPreferredUnitSystem({
    unitName: unitNameFor(quantity, unit),
    unitType: unitType || unit?.unitType,
    qgml: quantityInGramsOrMl || undefined,
    qty: quantity,
  });

/** Of a product, the number of packages is known. */
const isPiece = ({ node }: SlItemEdge) => !node.unit && node.itemType !== 'PRODUCT';

/**
 * Nobody buys chickpeas by the pound if recipes ask for cans, nor garlic if they ask for cloves.
 */
const isCounted = ({ node: { unit } }: SlItemEdge) => unit && !unit.unitType;

const isMeasured = ({ node }: SlItemEdge) => !!node.unit?.unitType && !!node.quantityInGramsOrMl;

const PINCHES = ['pinch', 'dash'];

/**
 * Pinches are only counted if no recipe measures more: "1/2 teaspoon + 6 pinches" is a teaspoon.
 */
const isCountedAmong = (items: readonly SlItemEdge[]) => {
  const isSpoonful = items.some(isMeasured);
  return (item: SlItemEdge) => {
    const { unit, quantityInGramsOrMl } = item.node;
    const isPinch = !!quantityInGramsOrMl && PINCHES.includes(unit?.name ?? '');
    return isCounted(item) && !(isSpoonful && isPinch);
  };
};

/** An ounce, in grams. Less than that stays in the spoons for which the recipes ask. */
const SMALLEST_WEIGHED = 28;

/** A pint, in milliliters. Nobody buys 320 fluid ounces of milk if they have asked for gallons. */
const SMALLEST_CARTON = 450;

const isInQuarters = (quantity: number) => Math.abs(quantity * 4 - Math.round(quantity * 4)) < 0.1;

/**
 * Returns a small or large total in the largest measure that was asked for, such as "1 1/2
 * teaspoons" of oregano and "2 1/2 gallons" of milk.
 */
function getInOwnMeasure(items: readonly SlItemEdge[], gramsOrMl: number, unitType: string) {
  const measures = items.flatMap(({ node: { unit, quantity, quantityInGramsOrMl } }) =>
    unit?.unitType === 'VOLUME' && quantity && quantityInGramsOrMl
      ? { unit, size: quantityInGramsOrMl / quantity }
      : [],
  );
  if (measures.length === 0) return undefined;
  const { unit, size } = measures.reduce((one, other) => (other.size > one.size ? other : one));
  const isCarton =
    unitType === 'VOLUME' && size >= SMALLEST_CARTON && isInQuarters(gramsOrMl / size);
  if (gramsOrMl >= SMALLEST_WEIGHED && !isCarton) return undefined;
  return toText({ quantity: gramsOrMl / size, quantityInGramsOrMl: gramsOrMl, unit, unitType });
}

/**
 * Returns the weight or volume of what is measured, such as two cups and a pound, and of
 * the pieces beside it.
 */
function getMeasured(items: readonly SlItemEdge[], unit: string) {
  const gramsOrMl = gramsOrMlOf(items);
  if (!unit || items.every(isPiece) || gramsOrMl === 0) return undefined;
  const unitType = unit === 'gram' ? 'MASS' : 'VOLUME';
  return (
    getInOwnMeasure(items, gramsOrMl, unitType) ??
    getIngredientStringForPreferredUnitSystem({
      unitName: pluralizeBaseUnit(unit, gramsOrMl),
      unitType,
      qgml: gramsOrMl,
      qty: gramsOrMl,
    })
  );
}

/** A carton doesn't turn the 14 eggs beside it into pounds: "14 + 1 more". */
function getPiecesAndProducts(items: readonly SlItemEdge[]) {
  const { products = [], others = [] } = Object.groupBy(items, ({ node }) =>
    node.itemType === 'PRODUCT' ? 'products' : 'others',
  );
  const [pieces, packages] = [others, products].map(alike =>
    sum(alike.map(({ node }) => node.quantity)),
  );
  return pieces && packages && others.every(isPiece)
    ? `${toText({ quantity: pieces })} + ${toText({ quantity: packages })} more`
    : undefined;
}

/**
 * Returns the total amount of a row. Cans, cloves and eggs are added as they are, but cups and
 * pounds as a weight or volume: "2 pounds + 1 bunch".
 */
function getTotal({ items, unit }: SlItemsEntry) {
  const isApart = isCountedAmong(items);
  const total = getMeasured(
    items.filter(item => !isApart(item)),
    unit,
  );
  const apart = items.filter(item => !total || isApart(item) || !item.node.quantityInGramsOrMl);
  const { pieces = [], others = [] } = Object.groupBy(apart, ({ node }) =>
    node.unit ? 'others' : 'pieces',
  );
  const byUnit = Map.groupBy(others, ({ node }) => node.unit?.name);
  const counts = [...byUnit.values(), pieces].map(alike => {
    const quantity = sum(alike.map(({ node }) => node.quantity));
    if (!quantity) return '';
    const [{ node }] = alike;
    const unitType = node.coreIngredient?.defaultUnit?.unitType;
    return toText({ ...node, quantity, quantityInGramsOrMl: gramsOrMlOf(alike), unitType });
  });
  const texts = [total, ...counts].filter(Boolean);
  const endsWithPieces = texts.length > 1 && counts.at(-1);
  return `${texts.join(' + ')}${endsWithPieces ? ' more' : ''}`;
}

export const NO_QUANTITY = '-';

export function getShoppingListItemQuantity(entry: SlItemsEntry) {
  const items = stillToBuy(entry.items);
  if (items.length > 1) {
    return getPiecesAndProducts(items) ?? (getTotal({ ...entry, items }) || NO_QUANTITY);
  }
  const [{ node }] = items;
  const unitType = node.coreIngredient?.defaultUnit?.unitType;
  // A unit can be chosen without a quantity.
  return node.quantity ? toText({ ...node, unitType }) : NO_QUANTITY;
}
