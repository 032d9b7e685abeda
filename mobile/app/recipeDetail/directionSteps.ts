import type { Maybe } from '../core/utils/maybe';
import { pluralize } from '../core/utils/units';
import type { RecipeDirectionEdge, RecipeIngredientEdge } from '../recipes/catalog/recipesCatalog';
import type { RecipeIngredientGroups } from './ingredientGroups';

/** What stands above each step; nothing where a section goes on. */
export function getStepHeadings(steps: readonly { node: { section?: Maybe<string> } }[]) {
  const sections = steps.map(({ node }) => node.section?.toUpperCase() ?? '');
  const lastSectioned = sections.findLastIndex(section => section !== '');
  let shown: string | undefined;
  return sections.map((section, index) => {
    let heading: string | undefined = section;
    if (lastSectioned < 0)
      heading = index === 0 ? pluralize(steps.length, 'STEP', true) : undefined;
    else if (!section && index === 0) heading = 'START WITH';
    else if (!section) heading = index > lastSectioned ? 'FINISH WITH' : undefined;
    if (!heading || heading === shown) return undefined;
    shown = heading;
    return heading;
  });
}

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

/** The lines that each step needs, under the first step that does, and those that none needs. */
export function divideAmongSteps(steps: readonly RecipeDirectionEdge[], groups: Lines) {
  const used = new Set<string>();
  const bySteps = steps.map(({ node: { ingredients } }) => {
    const needed = new Set(ingredients?.edges.map(({ node }) => node.id));
    const lines = pick(groups, ({ node }) => needed.has(node.id) && !used.has(node.id));
    for (const id of needed) used.add(id);
    return lines;
  });
  const isLinked = used.size > 0;
  return {
    bySteps,
    unmatched: isLinked ? pick(groups, ({ node }) => !used.has(node.id)) : undefined,
  };
}
