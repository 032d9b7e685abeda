import assert from 'node:assert/strict';
import { test } from 'node:test';
import { parseLine } from './parseLine.ts';
import { smallestShare } from './smallestShare.ts';
import type { RecipeIngredient } from './tables.ts';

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
    ['1 large or 2 small shallots', '1 null', 'shallots', 'large or 2 small'],
    ['2 garlic cloves, minced', '2 clove', 'garlic', 'minced'],
    ['2 (14 oz) cans diced tomatoes', '2 can', 'diced tomatoes', '14 oz'],
    ['1 28-ounce can tomatoes', '1 can', 'tomatoes', '28 oz'],
    ['1 (3 lb) pork shoulder', '1 null', 'pork shoulder', '3 lb'],
    ['4 (6-ounce) salmon fillets, skin on', '4 null', 'salmon fillets', '6 oz, skin on'],
    ['1 whole chicken (about 4 pounds)', '1 null', 'whole chicken', 'about 4 pounds'],
    ['2 x 400g tins tomatoes', '2 can', 'tomatoes', '400 g'],
    ['a 15-ounce can chickpeas', '1 can', 'chickpeas', '15 oz'],
    ['Topping – 2 tbsp sugar', '2 tablespoon', 'sugar', null],
    ['Garlic – 2 cloves', '2 clove', 'Garlic', null],
    ['2 tbsp – oil', '2 tablespoon', 'oil', null],
    ['one to two onions', '2 null', 'onions', null],
    ['5 to 6 – fresh chillies', '6 null', 'fresh chillies', null],
    ['2″ piece ginger', '1 piece', 'ginger', '2"'],
    [
      '¾ cup butter, divided (½ cup and ¼ cup)',
      '0.75 cup',
      'butter',
      'divided, 1/2 cup and 1/4 cup',
    ],
    ['2 tsp. Mrs. Dash', '2 teaspoon', 'Mrs Dash', null],
    ["400g '00' flour", '400 gram', "'00' flour", null],
    ['1 loosely packed cup basil', '1 cup', 'basil', 'loosely packed'],
    ['2 racks baby back ribs', '2 null', 'racks baby back ribs', null],
    ['1 T. Peanut Butter', '1 tablespoon', 'Peanut Butter', null],
    ['1 bulb of garlic, halved', '1 head', 'garlic', 'halved'],
    ['a pinch of salt', '1 pinch', 'salt', null],
    ['a splash of milk', 'null null', 'milk', 'a splash'],
    ['a few sprigs of thyme', 'null null', 'thyme', 'a few sprigs'],
    ['a little gem lettuce', 'null null', 'a little gem lettuce', null],
    [
      '1 vanilla bean or 1 tsp. vanilla extract',
      '1 null',
      'vanilla bean',
      'or 1 tsp. vanilla extract',
    ],
    ['2 tabelspoons sugar', '2 tablespoon', 'sugar', null],
    ['1 tespoon salt', '1 teaspoon', 'salt', null],
    ['2 cpus flour', '2 cup', 'flour', null],
    ['2 racks lamb', '2 null', 'racks lamb', null],
    ['3 rashers bacon, diced', '3 slice', 'bacon', 'diced'],
    ['6 sprigs basil -- minced', '6 sprig', 'basil', 'minced'],
    ['1 dessert spoon honey', '2 teaspoon', 'honey', null],
    ['2+ tbsp sriracha', '2 tablespoon', 'sriracha', null],
    ['A scant ½ cup honey', '0.5 cup', 'honey', null],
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
    ['2 – 14 oz cans black beans', '2 can', 'black beans', '14 oz'],
    ['200g/7oz/scant 1 cup caster sugar', '200 gram', 'caster sugar', null],
    ['One and a half cups milk', '1.5 cup', 'milk', null],
    ['A cup and a half of flour', '1.5 cup', 'flour', null],
    ['Three-quarters of a cup milk', '0.75 cup', 'milk', null],
    ['One and one half cups flour', '1.5 cup', 'flour', null],
    ['Two half gallons milk', '1 gallon', 'milk', null],
    ['1 #2 can pineapple', '1 can', 'pineapple', '20 oz'],
    ['1 half pint cream', '0.5 pint', 'cream', null],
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
    ['2-8 oz. packages cream cheese', '2 package', 'cream cheese', '8 oz'],
    ['16 ounces (2 blocks) cream cheese', '16 ounce', 'cream cheese', '2 blocks'],
    ['80/20 ground beef 2 lb', '2 pound', '80/20 ground beef', null],
    ['Chicken, cut into 8 pieces', 'null null', 'Chicken', 'cut into 8 pieces'],
    ['400g can chopped tomatoes x 2', '2 can', 'chopped tomatoes', '400 g'],
    ['3/4 of a pound shrimp', '0.75 pound', 'shrimp', null],
    ['1/2 of a 6-oz can tomato paste', '0.5 can', 'tomato paste', '6 oz'],
    ['Whites of 3 eggs', '3 null', 'eggs', 'Whites'],
    ['Tomatoes (28 oz can)', '1 can', 'Tomatoes', '28 oz can'],
    ['12 finely minced cloves of garlic', '12 clove', 'garlic', 'finely minced'],
    ['3 cooked cups of rice', '3 cup', 'cooked rice', null],
    ['2 drained 15-ounce cans black beans', '2 can', 'drained black beans', '15 oz'],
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
    // As it is written when a user has edited the line
    ['2 cans diced tomatoes, 14 oz', '397'],
    // What the food usually weighs tells whether a weight is that of one.
    ['3 sticks (1 1/2 cups) butter', '114'],
    ['2 blocks (28 oz) tofu', '397'],
    ['4 (6 oz) salmon fillets', '170'],
    ['3 (about 450g) sweet potatoes', '150'],
    ['3 cans black beans (15 oz)', '425'],
    ['4 chicken breasts (6 oz)', '170'],
    ['4 chicken breasts (2 lb)', '227'],
    ['one 1/4-ounce packet yeast', '7'],
    ['1 boneless 2-3 pound chuck roast', '1361'],
    ['14 dried manicotti pasta tubes (8 ounces)', '16'],
    ['20 tortellini (9 oz)', '13'],
    ['12 beers (12 oz)', '340'],
  ]) {
    assert.equal(parseLine(line).gramsEach?.toFixed(), grams, line);
  }
  assert.equal(parseLine('5 cups peas or 2 (10 oz) packages frozen peas').gramsEach, null);
});

test('a line with a range tells how much is enough', () => {
  for (const [line, least] of [
    ['1 to 2 tbsp sugar', 1],
    ['1–1½ cups milk', 1],
    ['about 2 or 3 cloves garlic', 2],
    ['2-3 (14 oz) cans beans', 2],
    ['salt, ½-1 tsp', 0.5],
    ['1-1/2 cups sugar', null],
    ['2 - 14 oz cans tomatoes', null],
    ['3 carrots, cut into 2 or 3 pieces', null],
  ] as const) {
    const { quantity } = parseLine(line);
    const share = smallestShare({ rawIngredientString: line, quantity } as RecipeIngredient);
    assert.equal(share && share * (quantity ?? 0), least, line);
  }
});
