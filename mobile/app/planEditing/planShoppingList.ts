import type { SelectIngredientsState } from '../ingredients/components/IngredientChoice';
import type {
  ShoppingListItemEdge,
  ShoppingListNode,
} from '../shoppingList/catalog/shoppingListCatalog';

const isOfRecipe = ({ node }: ShoppingListItemEdge) => node.itemType === 'RECIPE';

const sumOf = (items: readonly ShoppingListItemEdge[]) =>
  items.reduce((total, { node }) => total + (node.quantityInGramsOrMl ?? 0), 0);

/** Returns a recipe's ingredient with the amount that the whole plan needs. */
const toLine = ({ node }: ShoppingListItemEdge) =>
  node.recipeIngredient
    ? {
        ...node.recipeIngredient,
        imperialUnitQuantity: node.quantity,
        quantityInGramsOrMl: node.quantityInGramsOrMl,
        unitOfMeasurement: node.unit && {
          defaultAbbreviationSingular: node.unit.name,
          defaultAbbreviationPlural: node.unit.pluralName,
        },
      }
    : [];

type Line = Exclude<ReturnType<typeof toLine>, never[]>;

/**
 * Returns the total in the unit of the line with the greatest amount, because nobody weighs eggs or
 * paprika.
 */
function getTotalAmount(lines: readonly Line[], totalGramsOrMl: number) {
  const gramsOrMlOf = (line: Line) => line.quantityInGramsOrMl ?? 0;
  const [greatest] = lines.toSorted((a, b) => gramsOrMlOf(b) - gramsOrMlOf(a));
  const { unitName, unitType, unitOfMeasurement, imperialUnitQuantity } = greatest;
  const factor = gramsOrMlOf(greatest) ? totalGramsOrMl / gramsOrMlOf(greatest) : 1;
  return {
    unitName,
    unitType,
    unitOfMeasurement,
    imperialUnitQuantity: (imperialUnitQuantity ?? 0) * factor,
    quantityInGramsOrMl: totalGramsOrMl || undefined,
  };
}

/** What one row stands for. */
type IngredientGroupInfo = {
  totalGramsOrMl: number;
  unit?: string;
  recipeIngredientIds: readonly string[];
  /** Planned products of the same food. */
  productIds: readonly string[];
};

/** Returns one row for all ingredients with the same food. */
function toRow(items: readonly ShoppingListItemEdge[], products: readonly ShoppingListItemEdge[]) {
  const lines = items.flatMap(toLine);
  if (lines.length === 0) return [];
  const groupInfo: IngredientGroupInfo = {
    totalGramsOrMl: sumOf([...items, ...products]),
    unit: items.findLast(({ node }) => node.coreIngredient)?.node.coreIngredient?.defaultUnit?.name,
    recipeIngredientIds: lines.map(({ id }) => id),
    productIds: products.flatMap(({ node }) => node.product?.id ?? []),
  };
  const total = lines.length > 1 && getTotalAmount(lines, groupInfo.totalGramsOrMl);
  return { node: { ...lines[0], ...total, groupInfo } };
}

/**
 * Prepares a plan's shopping list for the selection of ingredients: one row for each food in its
 * recipes, and the products that no row covers.
 */
export function getTransformedPayload(list?: ShoppingListNode | null) {
  const items = list?.shoppinglistitemSet.edges ?? [];
  const groups = Map.groupBy(
    items.filter(isOfRecipe),
    ({ node }) => node.group?.id ?? `i${node.id}`,
  );
  const ofProducts = items.filter(({ node }) => node.itemType === 'PRODUCT');
  const productsFor = ([{ node }]: readonly ShoppingListItemEdge[]) =>
    ofProducts.filter(
      product => node.coreIngredient && product.node.coreIngredient?.id === node.coreIngredient.id,
    );
  const joined = new Set([...groups.values()].flatMap(productsFor));
  return {
    rows: [...groups.values()].flatMap(group => toRow(group, productsFor(group))),
    products: ofProducts.flatMap(item => (joined.has(item) ? [] : (item.node.product ?? []))),
  };
}

type PlanFood = ReturnType<typeof getTransformedPayload>;
type Selected = Pick<SelectIngredientsState, 'selectedRecipeIngredientIds' | 'selectedProductIds'>;

/** Returns the ids of everything that the selected rows and products contain. */
export function getChosenFood(
  { selectedRecipeIngredientIds, selectedProductIds }: Selected,
  rows: PlanFood['rows'],
) {
  const chosen = rows
    .map(({ node }) => node.groupInfo)
    .filter(({ recipeIngredientIds }) =>
      recipeIngredientIds.some(id => selectedRecipeIngredientIds.has(id)),
    );
  return {
    recipeIngredientIds: chosen.flatMap(({ recipeIngredientIds }) => recipeIngredientIds),
    productIds: [...selectedProductIds, ...chosen.flatMap(({ productIds }) => productIds)],
  };
}
