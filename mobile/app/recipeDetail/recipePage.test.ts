import { knowRosasUnits } from '../core/user/testing';
import { countedFood } from './countedFood';
import { toRecipePage } from './recipePage';

const recipe = {
  title: 'Soup & "Bread"',
  recipeingredientSet: { edges: [{ node: { rawIngredientString: '1 <large> onion' } }] },
};

test('a recipe with few details is printed without empty labels', () => {
  const page = toRecipePage({ recipe });
  expect(page).toContain('<h1>Soup &amp; &quot;Bread&quot;</h1>');
  expect(page).toContain('<li>1 &lt;large&gt; onion</li>');
  expect(page).not.toMatch(/From the Kitchen|Total Time|Servings|Calories|Directions|<img/);
});

test('a recipe with all details is printed completely', () => {
  const page = toRecipePage({
    recipe: {
      ...recipe,
      publisher: 'Ann',
      timeSeconds: 5400,
      servings: 4,
      getCalories: 320,
      recipedirectionSet: { edges: [{ node: { rawDirectionString: 'Stir' } }] },
    },
    qrViewData: 'AAAA',
  });
  const parts = ['Kitchen of Ann', 'Total Time: 1 hr 30 min', 'Servings: 4', 'Calories: 320'];
  for (const part of [...parts, '<li>Stir</li>', 'data:image/png;base64,AAAA']) {
    expect(page).toContain(part);
  }
  expect(page).not.toContain('I Cooked This!');
});

test('the steps are printed under the headings of the screen', () => {
  const steps = [
    { section: 'Crust', rawDirectionString: 'Knead' },
    { section: 'Crust', rawDirectionString: 'Roll' },
    { section: 'Filling', rawDirectionString: 'Stir' },
  ];
  const recipedirectionSet = { edges: steps.map(node => ({ node })) };
  expect(toRecipePage({ recipe: { ...recipe, recipedirectionSet } })).toContain(
    '<h3>CRUST</h3><li>Knead</li><li>Roll</li><h3>FILLING</h3><li>Stir</li>',
  );
});

test('the ingredients are printed under the parts of the dish that need them', () => {
  const lines = [
    { section: 'Cake', rawIngredientString: '1 cup sugar' },
    { section: 'Cake', rawIngredientString: '2 eggs' },
    { section: 'Icing', rawIngredientString: '1 cup sugar' },
  ];
  const recipeingredientSet = { edges: lines.map(node => ({ node })) };
  expect(toRecipePage({ recipe: { ...recipe, recipeingredientSet } })).toContain(
    '<h3>CAKE</h3><li>1 cup sugar</li><li>2 eggs</li><h3>ICING</h3><li>1 cup sugar</li>',
  );
});

test('the amounts are printed for as many people as on the screen', () => {
  const lines = [
    {
      unitName: 'cups',
      imperialUnitQuantity: 1,
      baseIngredient: 'rice',
      rawIngredientString: '1 cup rice',
    },
    { imperialUnitQuantity: 1, baseIngredient: 'onion', preparationNotes: 'chopped' },
    { baseIngredient: 'salt', rawIngredientString: 'Salt to taste' },
  ];
  const scaled = { servings: 4, recipeingredientSet: { edges: lines.map(node => ({ node })) } };
  const page = toRecipePage({ recipe: scaled, scaleFactor: 1.5 });
  for (const part of ['Servings: 6', '1 1/2 cups rice', '1 1/2 onions, chopped', 'Salt to taste']) {
    expect(page).toContain(part);
  }
});

test('whoever cooks in metric units also prints them', () => {
  const lines = [
    { unitName: 'cups', baseIngredient: 'milk', rawIngredientString: '2 cups milk, plus a little' },
    { unitName: 'grams', baseIngredient: 'rice', rawIngredientString: '200 g rice, plus a little' },
  ];
  const amount = { imperialUnitQuantity: 2, quantityInGramsOrMl: 473, unitType: 'VOLUME' } as const;
  const edges = lines.map(line => ({ node: { ...amount, ...line } }));
  knowRosasUnits('METRIC');
  const page = toRecipePage({ recipe: { recipeingredientSet: { edges } } });
  expect(page).toContain('<li>470 milliliters milk</li><li>200 g rice, plus a little</li>');
  knowRosasUnits(null);
});

test.each([
  ['egg', 'eggs'],
  ['medium tomato', 'medium tomatoes'],
  ['anchovy', 'anchovies'],
  ['bay leaf', 'bay leaves'],
  ['radish (sliced)', 'radishes (sliced)'],
  ['chicken breast with skin', 'chicken breasts with skin'],
  ['avocado', 'avocados'],
  ['apple', 'apples'],
  ['fish', 'fish'],
])('one %s, two %s', (one, two) => {
  expect([one, two].map(food => [countedFood(1, food), countedFood(2, food)])).toEqual([
    [one, two],
    [one, two],
  ]);
});
