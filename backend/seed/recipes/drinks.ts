/*
 * Holds the drinks as data, cold, hot and alcoholic, each passed through recipe as the module
 * loads and gathered in one array. Each entry combines descriptive fields with a short text of
 * dashed ingredients followed by steps, whose square brackets point back to the ingredients. The
 * texts have no headings, so each drink is a single part. The course is set per recipe, so the
 * array can mix courses: the margarita is filed under Cocktails and the others under Beverages.
 */
import { recipe } from './notation.ts';

/**
 * Water and ice from the kitchen appear in the steps without brackets, because no ingredient line
 * lists them: the chai takes 1 cup of water this way, whereas the lemonade's sparkling water is
 * listed and bracketed. A later mention of an ingredient can also go without brackets, like the
 * rest of the cardamom in the lassi. Bracketed words may be shorter or singular, as [lime] is for
 * 2 limes. Drinks that need no heat have cookMinutes 0, not a missing field, since the total time
 * adds it up: the chai's 2 and 10 minutes make 12, or 720 seconds.
 */
export const drinks = [
  recipe({
    title: 'Mango Lassi',
    description: 'Thick, cold and golden. A pinch of cardamom makes it taste like a holiday.',
    publisher: 'Marigold Lane',
    course: 'Beverages',
    cuisine: 'Indian',
    techniques: ['Blending'],
    diets: [],
    prepMinutes: 5,
    cookMinutes: 0,
    servings: 2,
    pictures: ['mango-lassi'],
    text: `
      - 2 ripe mangoes, in cubes
      - 1 cup plain yogurt
      - 1/2 cup milk
      - 1 tbsp honey
      - 1/4 tsp ground cardamom
      Blend the [mangoes], [yogurt], [milk], [honey] and most of the [cardamom] until smooth.
      Pour over ice and dust with the rest of the cardamom.
    `,
  }),
  recipe({
    title: 'Green Morning Smoothie',
    description: 'It tastes of mango and banana. The spinach is our secret.',
    publisher: 'Fork & Fern',
    course: 'Beverages',
    techniques: ['Blending'],
    diets: ['Paleo'],
    prepMinutes: 5,
    cookMinutes: 0,
    servings: 2,
    pictures: ['green-smoothie'],
    text: `
      - 1 banana, frozen
      - 1 cup mango, in cubes
      - 2 handfuls baby spinach
      - 1/2 avocado
      - 1 tbsp ginger, grated
      - 1 lime, juiced
      Put the [spinach] into a blender with 1 1/2 cups of cold water: leaves at the bottom leave no shreds.
      Add the [banana], [mango], [avocado], [ginger] and [lime] juice and blend for a full minute.
    `,
  }),
  recipe({
    title: 'Sparkling Mint Lemonade',
    description: 'Rub the mint with the sugar, and the sugar does the picking.',
    publisher: 'Little Plate Diary',
    course: 'Beverages',
    cuisine: 'Mediterranean',
    techniques: ['Mixing'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 0,
    servings: 6,
    pictures: ['mint-lemonade'],
    text: `
      - 1 bunch mint
      - 1/2 cup sugar
      - 5 lemons
      - 6 cups sparkling water, very cold
      Rub the [mint] with the [sugar] in a pitcher until it smells strongly. Add the juice of 4 [lemons] and stir until the sugar has dissolved.
      Slice the last lemon into the pitcher, add plenty of ice and fill it up with the [sparkling water].
    `,
  }),
  recipe({
    title: 'Masala Chai',
    description: 'Spices first, tea second, milk last. Let it climb up the pot twice.',
    publisher: 'Marigold Lane',
    course: 'Beverages',
    cuisine: 'Indian',
    techniques: ['Simmering'],
    diets: [],
    prepMinutes: 2,
    cookMinutes: 10,
    servings: 2,
    pictures: ['masala-chai'],
    text: `
      - 1 tbsp ginger, sliced
      - 1/2 tsp cardamom
      - 1 stick cinnamon
      - 1 star anise
      - 3 tsp black tea
      - 1 1/2 cups milk
      - 1 tbsp sugar
      Simmer the [ginger], [cardamom], [cinnamon] and [star anise] in 1 cup of water for 5 minutes.
      Add the [tea] for 1 minute, then the [milk] and the [sugar]. Let it rise twice, taking the pot off the heat each time.
      Pour it through a sieve into two cups.
    `,
  }),
  recipe({
    title: 'Margarita on the Rocks',
    description: 'Two parts, one part, one part, and a salted rim.',
    publisher: 'Casa Limón',
    course: 'Cocktails',
    cuisine: 'Mexican',
    techniques: ['Mixing'],
    diets: [],
    prepMinutes: 5,
    cookMinutes: 0,
    servings: 2,
    pictures: ['margarita'],
    text: `
      - 2 limes
      - 1 tsp salt, for the rims
      - 4 fl oz silver tequila
      - 2 fl oz orange liqueur
      Run a wedge of [lime] around the rims of two glasses and dip them into the [salt].
      Shake the juice of the limes with the [tequila], the [orange liqueur] and a handful of ice for 15 seconds. Strain over fresh ice.
    `,
  }),
];
