import { formatNutrient, getDailyFraction, type NutrientEdge, setMacros } from './nutrientGroups';

type Parent = NonNullable<NutrientEdge['node']['nutrient']>['parent'];

const edge = (name: string, value: number, parent?: Parent, order?: number): NutrientEdge => ({
  node: { id: `value of ${name}`, value, nutrient: { id: name, name, parent, order } },
});
const nutrient = (name: string, parent?: { id: string }, order?: number) => ({
  id: name,
  name,
  parent,
  order,
});

test('the nutrients are grouped in the order of the card', () => {
  const fat = nutrient('Fat', undefined, 2);
  const vitamins = nutrient('Vitamins');
  const saturated = nutrient('Saturated Fat', fat);
  const groups = setMacros([
    edge('Vitamin C', 0.02, vitamins),
    edge('Palmitic Acid', 0, saturated),
    edge('Fat', 20, undefined, 2),
    edge('Trans Fat', 0, fat),
    edge('Saturated Fat', 5, fat),
    edge('Water', 100),
    edge('Protein', 0, undefined, 3),
    edge('Calories', 250, undefined, 1),
    { node: { id: 'unknown', value: 3 } },
  ]);
  const named = groups.map(({ nutrient: { name }, value, items }) => [
    name,
    value,
    items.map(item => [item.nutrient.name, item.children.map(child => child.nutrient.name)]),
  ]);
  expect(named).toEqual([
    ['Calories', 250, []],
    ['Fat', 20, [['Saturated Fat', ['Palmitic Acid']]]],
    ['Vitamins', 0, [['Vitamin C', []]]],
  ]);
});

test.each([
  [0.0004, 'mg', '0.4 mg'],
  [0.0125, 'mg', '13 mg'],
  [0.0000025, 'µg', '3 µg'],
  [1834.6, undefined, '1835'],
])('%d grams in %s', (value, unit, text) => {
  const shown = { id: '1', name: 'Sodium', preferredUnitOfMeasurement: unit };
  expect(formatNutrient({ value, nutrient: shown })).toBe(text);
});

test('a day needs some of it, or nobody knows how much', () => {
  const calories = { id: '1', name: 'Calories' };
  expect(
    getDailyFraction({ value: 250, nutrient: { ...calories, recommendedDailyValue: 2000 } }),
  ).toBe(0.125);
  expect(getDailyFraction({ value: 250, nutrient: calories })).toBe(1);
});
