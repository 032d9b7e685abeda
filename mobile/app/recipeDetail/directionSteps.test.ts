import { divideAmongSteps } from './directionSteps';

type Steps = Parameters<typeof divideAmongSteps>[0];
type Groups = Parameters<typeof divideAmongSteps>[1];
type RecipeLines = Parameters<typeof divideAmongSteps>[2];

const line = (id: string) => ({ node: { id } });

const stepsWith = (...needs: string[][]) =>
  needs.map((ids, position) => ({
    node: { id: `${position}`, ingredients: { edges: ids.map(line) } },
  })) as unknown as Steps;

const groups = {
  availableIngredients: [line('flour'), line('salt')],
  substitutedIngredients: [line('milk')],
  missingIngredients: [line('eggs')],
  cartIngredients: [{ node: { id: '1', recipeIngredient: line('butter') } }],
} as unknown as Groups;

const idsOf = (lines?: Groups) =>
  lines && [
    ...lines.cartIngredients.map(({ node }) => node.recipeIngredient.node.id),
    ...[lines.availableIngredients, lines.substitutedIngredients, lines.missingIngredients]
      .flat()
      .map(({ node }) => node.id),
  ];

test('each ingredient is listed at the first step that needs it', () => {
  const steps = stepsWith(
    ['eggs', 'flour'],
    [],
    ['flour', 'milk', 'left out of all groups'],
    ['milk'],
  );
  const { bySteps, unmatched } = divideAmongSteps(steps, groups, []);
  expect(bySteps.map(idsOf)).toEqual([['flour', 'eggs'], undefined, ['milk'], undefined]);
  expect(idsOf(unmatched)).toEqual(['butter', 'salt']);
});

test('without connections to steps, no ingredient is reported as missing', () => {
  expect(divideAmongSteps(stepsWith([], []), groups, []).unmatched).toBeUndefined();
});

test('an ingredient that appears twice has its own amount at each step', () => {
  const salt = (id: string) => ({ node: { id, coreIngredient: { id: 'salt' } } });
  const lines = [salt('for the dough'), salt('for the sauce')] as unknown as RecipeLines;
  const held = { ...groups, availableIngredients: lines.slice(0, 1) };
  const steps = stepsWith(['for the dough'], ['for the sauce'], ['for the sauce']);
  const { bySteps } = divideAmongSteps(steps, held, lines);
  expect(bySteps.map(idsOf)).toEqual([['for the dough'], ['for the dough'], undefined]);
});
