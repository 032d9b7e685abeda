import { findMostUsed, findOtherIngredients } from './ingredientChoices';

const food = (name: string, recipeIngredientCount: number, parent: string) => ({
  name,
  recipeIngredientCount,
  defaultCategory: { parent: { name: parent } },
});

test('each category offers the ingredients that most recipes use', () => {
  const foods = [
    food('Leeks', 2, 'Produce'),
    food('Milk', 9, 'Dairy'),
    food('Garlic', 8, 'Produce'),
  ];
  expect(findMostUsed(foods, 'Produce')).toEqual(['Garlic', 'Leeks']);
  expect(findMostUsed(foods, 'Produce', 1)).toEqual(['Garlic']);
});

test('ingredients without a category are separate: first the chosen ones, then the recent ones, each once', () => {
  const others = findOtherIngredients(
    ['Garlic'],
    ['Rice', 'Garlic'],
    ['Beans', 'Rice', '', 'Beans'],
  );
  expect(others).toEqual(['Rice', 'Beans']);
});
