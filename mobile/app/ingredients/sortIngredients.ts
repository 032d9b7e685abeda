import type { FullCartEdge } from '../carts/catalog/cartsCatalog';
import type { Maybe } from '../core/utils/maybe';
import { uniqueBy } from '../core/utils/uniqueBy';
import { pluralize } from '../core/utils/units';
import type { HeldIngredients } from '../pantry/heldIngredients';
import { getShoppingCartIngredients } from './cartIngredients';
import { getRecipeIngredientsForHousehold } from './recipeIngredients';
import { amountOfFood, type MatchedPurchase, type RecipeLine } from './recipeLine';

export type SelectableLine = { node: RecipeLine & { id: string } };
export type SelectableProduct = { id: string; productName?: Maybe<string>; amount?: string };

export type Sorted = {
  recipe: Maybe<{ recipeingredientSet?: Maybe<{ edges: readonly SelectableLine[] }> }>;
  products?: readonly SelectableProduct[];
  held: HeldIngredients;
  defaultCart?: FullCartEdge;
};

function sortProducts(products: readonly SelectableProduct[], held: HeldIngredients) {
  const wanted = new Set(products.map(({ id }) => id));
  const purchaseByProductId = new Map<string, MatchedPurchase>();
  for (const edge of Object.values(held)) {
    const purchase = edge?.node.purchase;
    const productId = purchase?.product?.id;
    if (productId && wanted.has(productId)) purchaseByProductId.set(productId, purchase);
  }
  return {
    purchaseByProductId,
    heldProducts: products.filter(({ id }) => purchaseByProductId.has(id)),
    missingProducts: products.filter(({ id }) => !purchaseByProductId.has(id)),
  };
}

/**
 * Groups a recipe's ingredients by where the household has them. Each ingredient appears in one
 * group only.
 */
export function sortIngredients({ recipe, products = [], held, defaultCart }: Sorted) {
  const lines = getRecipeIngredientsForHousehold<SelectableLine>(recipe);
  const heldFor = ({ node }: SelectableLine) => held[node.coreIngredient?.id ?? '']?.node;
  const groups = {
    availableIngredients: lines.availableIngredients.filter(
      line => heldFor(line)?.isSubstitute === false,
    ),
    substitutedIngredients: lines.availableIngredients.filter(line => heldFor(line)?.isSubstitute),
    missingIngredients: lines.missingIngredients,
  };
  const cartIngredients = getShoppingCartIngredients(defaultCart, groups);
  const cartRecipeIngredientIds = new Set(
    cartIngredients.map(({ node }) => node.recipeIngredient.node.id),
  );
  const notInCart = ({ node }: SelectableLine) => !cartRecipeIngredientIds.has(node.id);
  return {
    missingIngredients: [...groups.missingIngredients, ...lines.unknownIngredients].filter(
      notInCart,
    ),
    substitutedIngredients: uniqueBy(groups.substitutedIngredients.filter(notInCart), amountOfFood),
    availableIngredients: uniqueBy(groups.availableIngredients.filter(notInCart), amountOfFood),
    cartIngredients,
    cartRecipeIngredientIds,
    ...sortProducts(products, held),
  };
}
export type SortedIngredients = ReturnType<typeof sortIngredients>;

type SectionType = 'MISSING' | 'SUBSTITUTES' | 'AVAILABLE';

/** One group with its heading. */
export type IngredientSection = {
  type: SectionType;
  title: string;
  lines: readonly SelectableLine[];
  products: readonly SelectableProduct[];
};

export function toSections(sorted: SortedIngredients): IngredientSection[] {
  const { missingIngredients, substitutedIngredients, availableIngredients } = sorted;
  const section = (
    type: SectionType,
    lines: readonly SelectableLine[],
    products: readonly SelectableProduct[],
    describe: (count: number) => string,
  ) => ({ type, lines, products, title: describe(lines.length + products.length) });
  return [
    section('MISSING', missingIngredients, sorted.missingProducts, count =>
      pluralize(count, 'MISSING INGREDIENT', true),
    ),
    section(
      'SUBSTITUTES',
      substitutedIngredients,
      [],
      count => `${pluralize(count, 'SUBSTITUTION', true)} IN YOUR PANTRY`,
    ),
    section(
      'AVAILABLE',
      availableIngredients,
      sorted.heldProducts,
      count => `${count} IN YOUR PANTRY`,
    ),
  ].filter(({ lines, products }) => lines.length + products.length > 0);
}
