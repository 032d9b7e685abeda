import assert from 'node:assert/strict';
import { test } from 'node:test';
import { parseLine } from './parseLine.ts';

test('lines of ingredient lists are read as cooks write them', () => {
  const cases: [line: string, amount: string, words: string, notes: string | null][] = [
    ['1 1/2 cups flour, sifted', '1.5 cup', 'flour', 'sifted'],
    ['1-1/2 cups flour plus more for dusting', '1.5 cup', 'flour', 'plus more for dusting'],
    ['1/4-1/2 tsp. salt', '0.5 teaspoon', 'salt', null],
    ['100g/3½oz butter (cold, in cubes)', '100 gram', 'butter', 'cold, in cubes'],
    ['1kg/2lb 4oz tomatoes', '1 kilogram', 'tomatoes', null],
    ['1 tablespoon plus 1½ teaspoons salt', '1.5 tablespoon', 'salt', null],
    ['½ small yellow onion, finely chopped', '0.5 null', 'yellow onion', 'small, finely chopped'],
    ['2–3 large cloves of garlic', '3 clove', 'garlic', 'large'],
    ['2 garlic cloves, minced', '2 clove', 'garlic', 'minced'],
    ['2 (14 oz) cans diced tomatoes', '2 can', 'diced tomatoes', null],
    ['1 28-ounce can tomatoes', '1 can', 'tomatoes', null],
    ['2 x 400g tins tomatoes', '2 can', 'tomatoes', null],
    ['a 15-ounce can chickpeas', '1 can', 'chickpeas', null],
    ['Topping – 2 tbsp sugar', '2 tablespoon', 'sugar', null],
    ['Garlic – 2 cloves', '2 clove', 'Garlic', null],
    ["400g '00' flour", '400 gram', "'00' flour", null],
    ['1 loosely packed cup basil', '1 cup', 'basil', 'loosely packed'],
    ['2 racks baby back ribs', '2 null', 'racks baby back ribs', null],
    ['1 T. Peanut Butter', '1 tablespoon', 'Peanut Butter', null],
    ['1 bulb of garlic, halved', '1 head', 'garlic', 'halved'],
    ['a pinch of salt', '1 pinch', 'salt', null],
    ['Salt to taste', 'null null', 'Salt', 'to taste'],
    ['Butter for the pan', 'null null', 'Butter', 'for the pan'],
    [
      '6 boneless, skinless chicken breast halves',
      '6 null',
      'chicken breast halves',
      'boneless, skinless',
    ],
    ['2 fl. oz. elderflower syrup', '2 fluid ounce', 'elderflower syrup', null],
    ['1 strawberry (optional)', '1 null', 'strawberry', null],
    ['Sliced apples: 6 cups', '6 cup', 'apples', 'Sliced'],
    ['Butter - 50g', '50 gram', 'Butter', null],
    ['1,5 l water', '1.5 liter', 'water', null],
    ['1½ dl cream', '150 milliliter', 'cream', null],
    ['Juice of half a lime', '0.5 null', 'lime', 'Juice'],
    ['The flesh of 1 mango', '1 null', 'mango', 'flesh'],
    ['Juice ½ lemon', '0.5 null', 'lemon', 'Juice'],
    ['2 dozen eggs', '24 null', 'eggs', null],
    ['1 2-inch piece fresh ginger, peeled', '1 piece', 'fresh ginger', '2-inch, peeled'],
    ['1 cup ((240 ml)) freshly brewed coffee', '1 cup', 'freshly brewed coffee', null],
    ['4 whole cloves', '4 null', 'whole cloves', null],
    ['.5 cup [packed] sugar – optional', '0.5 cup', 'sugar', 'packed'],
    ['2 – 14 oz cans black beans', '2 can', 'black beans', null],
    ['200g/7oz/scant 1 cup caster sugar', '200 gram', 'caster sugar', null],
    ['One and a half cups milk', '1.5 cup', 'milk', null],
    ['6 c. à s. de sucre', '6 tablespoon', 'de sucre', null],
    ['2 cuillères à café de sel', '2 teaspoon', 'de sel', null],
    ['3 tablespoon(s) oil', '3 tablespoon', 'oil', null],
    ['1 cupful milk', '1 cup', 'milk', null],
    ['a teacup of sugar', '180 milliliter', 'sugar', null],
    ['2 heaped dessertspoons flour', '4 teaspoon', 'flour', null],
    ['✔️ 2 eggs', '2 null', 'eggs', null],
    ['(2) pie crusts', '2 null', 'pie crusts', null],
    ['¼ cup +1 tablespoon honey* (runny)', '0.313 cup', 'honey', 'runny'],
    ['4 cups kale (torn (about 8 oz))', '4 cup', 'kale', 'torn, about 8 oz'],
    ['0.33333334326744 cup sugar', '0.33333334326744 cup', 'sugar', null],
    ['1 sm. onion', '1 null', 'onion', 'sm'],
    ['2 # potatoes', '2 pound', 'potatoes', null],
    ['Onions, chopped – 4 large', '4 null', 'Onions', 'large, chopped'],
    ['Ginger: 2 inch piece (grated)', '1 piece', 'Ginger', '2 inch, grated'],
    ['Ground beef - 80/20', 'null null', 'Ground beef', '80/20'],
    ['2.5 cm / 1 in fresh ginger', '1 null', 'fresh ginger', '2.5 cm / 1 in'],
    ['1 cup oats: the old-fashioned ones', '1 cup', 'oats', 'the old-fashioned ones'],
    ['Garnishes: chives, cream', 'null null', 'Garnishes: chives', 'cream'],
    ['¼ of an onion', '0.25 null', 'onion', null],
    ['4 3/4-inch-thick pork chops', '4 null', 'pork chops', '3/4-inch-thick'],
    ['2 1/2-inch piece ginger', '1 piece', 'ginger', '2 1/2-inch'],
    ['2-8 oz. packages cream cheese', '2 package', 'cream cheese', null],
    ['16 ounces (2 blocks) cream cheese', '16 ounce', 'cream cheese', '2 blocks'],
    ['Tomatoes (28 oz can)', '1 can', 'Tomatoes', '28 oz can'],
    [`${'9'.repeat(400)} cups sugar`, 'null null', `${'9'.repeat(400)} cups sugar`, null],
  ];
  const read = cases.map(([line]) => {
    const { quantity, unit, words, notes } = parseLine(line);
    return [line, `${quantity} ${unit}`, words, notes];
  });
  assert.deepEqual(read, cases);
  assert.ok(parseLine('Optional: 1 avocado').isOptional);
  assert.ok(parseLine('1 cup raisins (opt)').isOptional);
  for (const [line, grams] of [
    ['2 (14 oz) cans diced tomatoes', '397'],
    ['2 cans (14 oz each) diced tomatoes', '397'],
    ['400g tin tomatoes', '400'],
    ['2 cups (250 g) flour', '125'],
    ['4 sweet potatoes (about 2 lb), peeled', '227'],
    ['4 salmon fillets (6 oz each)', '170'],
    ['1 shoulder of lamb, about 2kg', '2000'],
    ['6 chicken legs (2 lb 10 oz)', '198'],
    ['1 cup macaroni (about 4 oz)', '113'],
    // What the food usually weighs tells whether a weight is that of one.
    ['3 sticks (1 1/2 cups) butter', '114'],
    ['2 blocks (28 oz) tofu', '397'],
    ['3 cans black beans (15 oz)', '425'],
    ['4 chicken breasts (6 oz)', '170'],
    ['4 chicken breasts (2 lb)', '227'],
    ['one 1/4-ounce packet yeast', '7'],
  ]) {
    assert.equal(parseLine(line).gramsEach?.toFixed(), grams, line);
  }
});
