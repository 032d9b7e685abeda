import type { SelectIngredientsState } from '../ingredients/components/IngredientChoice';
import type {
  ShoppingListItemEdge,
  ShoppingListNode,
} from '../shoppingList/catalog/shoppingListCatalog';

const isOfRecipe = ({ node }: ShoppingListItemEdge) => node.itemType === 'RECIPE';

const sumOf = (items: readonly ShoppingListItemEdge[]) =>
  items.reduce((total, { node }) => total + (node.quantityInGramsOrMl ?? 0), 0);

/** A recipe's line with the amount that the plan needs of it. */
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

/** A row that stands for all lines of one food. */
function toRow(items: readonly ShoppingListItemEdge[], products: readonly ShoppingListItemEdge[]) {
  const lines = items.flatMap(toLine);
  if (lines.length === 0) return [];
  const groupInfo = {
    totalGramsOrMl: sumOf([...items, ...products]),
    unit: items.findLast(({ node }) => node.coreIngredient)?.node.coreIngredient?.defaultUnit?.name,
    recipeIngredientIds: lines.map(({ id }) => id),
  };
  return { node: { ...lines[0], groupInfo } };
}

/**
 * What a plan needs, as the choice of ingredients takes it: one row for each food of its recipes, and the
 * products that are planned beside them.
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
export type PlanFood = ReturnType<typeof getTransformedPayload>;

/** Every recipe line that the chosen rows stand for. */
export const getChosenRecipeIngredientIds = (
  { selectedRecipeIngredientIds }: Pick<SelectIngredientsState, 'selectedRecipeIngredientIds'>,
  rows: PlanFood['rows'],
) =>
  rows
    .filter(({ node }) =>
      node.groupInfo.recipeIngredientIds.some(id => selectedRecipeIngredientIds.has(id)),
    )
    .flatMap(({ node }) => node.groupInfo.recipeIngredientIds);
