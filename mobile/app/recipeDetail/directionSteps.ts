import type { RecipeDirectionEdge, RecipeIngredientEdge } from '../recipes/catalog/recipesCatalog';
import { keyOfLine, type RecipeIngredientGroups } from './ingredientGroups';

type Lines = Pick<
  RecipeIngredientGroups,
  'cartIngredients' | 'availableIngredients' | 'substitutedIngredients' | 'missingIngredients'
>;

function pick(groups: Lines, isWanted: (line: RecipeIngredientEdge) => boolean): Lines | undefined {
  const picked = {
    cartIngredients: groups.cartIngredients.filter(({ node }) => isWanted(node.recipeIngredient)),
    availableIngredients: groups.availableIngredients.filter(isWanted),
    substitutedIngredients: groups.substitutedIngredients.filter(isWanted),
    missingIngredients: groups.missingIngredients.filter(isWanted),
  };
  return Object.values(picked).some(lines => lines.length > 0) ? picked : undefined;
}

/**
 * Equal ingredients appear only once in the groups. This maps each of the recipe's ingredients to
 * the one that is shown.
 */
function getShownIds(groups: Lines, lines: readonly RecipeIngredientEdge[]) {
  const shown = [
    ...groups.cartIngredients.map(({ node }) => node.recipeIngredient),
    ...groups.availableIngredients,
    ...groups.substitutedIngredients,
    ...groups.missingIngredients,
  ];
  const equals = new Map(shown.map(line => [keyOfLine(line), line.node.id]));
  return new Map([
    ...lines.map(line => [line.node.id, equals.get(keyOfLine(line))] as const),
    ...shown.map(({ node }) => [node.id, node.id] as const),
  ]);
}

/**
 * Assigns each ingredient to the first step that needs it. `unmatched` contains those that no step
 * needs.
 */
export function divideAmongSteps(
  steps: readonly RecipeDirectionEdge[],
  groups: Lines,
  lines: readonly RecipeIngredientEdge[],
) {
  const shownIds = getShownIds(groups, lines);
  const used = new Set<string>();
  const bySteps = steps.map(({ node: { ingredients } }) => {
    const needed = (ingredients?.edges ?? []).filter(({ node }) => !used.has(node.id));
    for (const { node } of needed) used.add(node.id);
    const shown = new Set(needed.map(({ node }) => shownIds.get(node.id)));
    return pick(groups, ({ node }) => shown.has(node.id));
  });
  const isShown = new Set([...used].map(id => shownIds.get(id)));
  return {
    bySteps,
    unmatched: used.size > 0 ? pick(groups, ({ node }) => !isShown.has(node.id)) : undefined,
  };
}
