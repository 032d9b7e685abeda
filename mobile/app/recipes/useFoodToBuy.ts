import type { RecipeLine } from '../ingredients/recipeLine';
import { useUnits } from '../shoppingList/catalog/useShoppingList';
import { groupSlItems } from '../shoppingList/listItems';
import { getWantedAmount } from '../shoppingList/wantedAmount';
import type { Recipe, RecipeIngredientEdge } from './catalog/recipesCatalog';
import { itemOf } from './recipeOnList';

type Line = RecipeIngredientEdge['node'] & Pick<RecipeLine, 'amount'>;
type Amount = 'imperialUnitQuantity' | 'quantityInGramsOrMl';

/** `unitName` also tells whether there are several: "teaspoon", "teaspoons". */
const unitOf = ({ unitOfMeasurement }: Line) => unitOfMeasurement?.defaultAbbreviationPlural;

/** Returns one line for several of the same food, with their total. */
function joinLines(lines: readonly Line[], amountOnList: () => string): Line {
  const measured = lines.filter(({ imperialUnitQuantity }) => imperialUnitQuantity);
  const [first = lines[0], ...others] = measured;
  if (others.length === 0) return first;
  const total = (name: Amount) => measured.reduce((sum, line) => sum + (line[name] ?? 0), 0);
  const isInOneUnit = others.every(line => unitOf(line) === unitOf(first));
  return {
    ...first,
    imperialUnitQuantity: total('imperialUnitQuantity'),
    quantityInGramsOrMl: total('quantityInGramsOrMl'),
    smallestShare: null,
    ...(!isInOneUnit && { amount: amountOnList() }),
  };
}

/** Returns the rows that the list will have for a recipe, and the lines of each. */
function rowsOf(recipe: Recipe, scale: number) {
  const lines = recipe.recipeingredientSet.edges.map(({ node }) => node);
  const items = lines.map(line => ({ node: itemOf(line, recipe, scale) }));
  return [...groupSlItems(items).ingredients.values()].map(row => {
    const ofRow = row.items.map(item => lines[items.indexOf(item)]);
    const node = joinLines(ofRow, () => getWantedAmount(row.items.map(item => item.node)));
    return { line: { node }, lineIds: ofRow.map(({ id }) => id) };
  });
}

/**
 * Prepares a recipe for choosing what to buy: dough and filling may both need salt, which is one row
 * on the shopping list. `linesOf` returns the lines that the chosen rows stand for.
 */
export function useFoodToBuy(recipe: Recipe | null | undefined, scale: number) {
  // The amounts contain their names, and the list that reads them may not have been opened yet.
  useUnits();
  const rows = recipe ? rowsOf(recipe, scale) : [];
  const lineIds = new Map(rows.map(row => [row.line.node.id, row.lineIds]));
  return {
    food: recipe && { id: recipe.id, recipeingredientSet: { edges: rows.map(row => row.line) } },
    linesOf: (chosenIds: Iterable<string>) => [...chosenIds].flatMap(id => lineIds.get(id) ?? []),
  };
}
