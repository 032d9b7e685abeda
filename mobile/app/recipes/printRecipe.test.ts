import { toRecipePage } from './printRecipe';

const recipe = {
  title: 'Soup & "Bread"',
  recipeingredientSet: { edges: [{ node: { rawIngredientString: '1 <large> onion' } }] },
};

test('a bare recipe prints its title and ingredients, and no label without a value', () => {
  const page = toRecipePage({ recipe });
  expect(page).toContain('<h1>Soup &amp; &quot;Bread&quot;</h1>');
  expect(page).toContain('<li>1 &lt;large&gt; onion</li>');
  expect(page).not.toMatch(/From the Kitchen|Total Time|Servings|Calories|Directions|<img/);
});

test('a complete one prints everything', () => {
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
