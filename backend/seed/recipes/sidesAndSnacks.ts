import { recipe } from './notation.ts';

export const sidesAndSnacks = [
  recipe({
    title: 'Crispy Smashed Potatoes',
    description: 'Boiled, flattened, roasted. Make twice as many as you think.',
    publisher: 'Copper Pot Kitchen',
    course: 'Side Dishes',
    cuisine: 'American',
    techniques: ['Boiling', 'Roasting'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 55,
    servings: 4,
    pictures: ['smashed-potatoes'],
    text: `
      - 2 lb small potatoes
      - 1/4 cup olive oil
      - 1 tsp salt
      - 3 cloves garlic, minced
      - 2 sprigs rosemary, chopped
      - 1/4 cup parmesan, grated
      Boil the [potatoes] in salted water until a knife slides in, about 20 minutes. Drain them and let them steam dry for 5 minutes.
      Heat the oven to 450 °F. Oil a baking sheet generously, set the potatoes on it and press each one flat with the bottom of a glass.
      Brush them with the rest of the [olive oil], sprinkle them with the [salt] and roast for 25 minutes.
      Scatter the [garlic], [rosemary] and [parmesan] over them and roast for 5 to 8 minutes more, until the edges are like glass.
    `,
  }),
  recipe({
    title: 'Green Beans with Lemon and Almonds',
    description: 'Bright, buttery and done before the roast has rested.',
    publisher: 'Petit Marché',
    course: 'Side Dishes',
    cuisine: 'French',
    techniques: ['Boiling', 'Sautéing'],
    diets: ['Keto', 'Low Carb'],
    prepMinutes: 5,
    cookMinutes: 8,
    servings: 4,
    pictures: ['green-beans'],
    text: `
      - 1 lb green beans, trimmed
      - 2 tbsp butter
      - 1/3 cup sliced almonds
      - 1 shallot, finely diced
      - 1/2 lemon
      - 1/2 tsp salt
      Boil the [green beans] in well salted water for 4 minutes, until they are tender and still squeak. Drain them.
      Melt the [butter] in a wide pan and toast the [almonds] in it until golden. Add the [shallot] for 1 minute.
      Toss the beans in the butter with the [salt], and grate and squeeze the [lemon] over them.
    `,
  }),
  recipe({
    title: 'Honey-Glazed Carrots with Thyme',
    description: 'Whole carrots, roasted until they wrinkle and shine.',
    publisher: 'Hearthside Letters',
    course: 'Side Dishes',
    techniques: ['Roasting'],
    diets: [],
    prepMinutes: 5,
    cookMinutes: 30,
    servings: 4,
    pictures: ['glazed-carrots'],
    text: `
      - 2 lb carrots, with a bit of green
      - 2 tbsp olive oil
      - 2 tbsp honey
      - 1 tbsp butter
      - 6 sprigs thyme
      - 1 tsp salt
      - 1/4 cup pistachios, chopped
      Heat the oven to 425 °F. Roll the [carrots] in the [olive oil] and the [salt] on a sheet and roast them for 22 minutes.
      Add the [honey], the [butter] and the [thyme], shake the sheet and roast for 6 minutes more, until the glaze is sticky.
      Serve with the [pistachios].
    `,
  }),
  recipe({
    title: 'Skillet Cornbread',
    description: 'The batter must hiss when it meets the pan: that makes the crust.',
    publisher: 'Magnolia Porch',
    course: 'Side Dishes',
    cuisine: 'Southern and Soul Food',
    techniques: ['Baking', 'Mixing'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 22,
    servings: 8,
    pictures: ['cornbread'],
    text: `
      - 1 1/2 cups yellow cornmeal
      - 1/2 cup flour
      - 1 tbsp baking powder
      - 1 tsp salt
      - 1 1/2 cups buttermilk
      - 2 eggs
      - 6 tbsp butter
      - 2 tbsp honey
      Put a 10-inch cast-iron skillet into the oven and heat both to 425 °F.
      Mix the [cornmeal], [flour], [baking powder] and [salt]. Beat the [buttermilk] with the [eggs] and the [honey].
      Melt the [butter] in the hot skillet and swirl it around. Stir the liquid into the flour, then most of the butter.
      Pour the batter into the hissing skillet and bake for 20 to 22 minutes, until the edges pull away.
    `,
  }),
  recipe({
    title: 'Street Corn with Lime and Chili',
    description: 'Charred, creamy, sour and hot: every bite is a small festival.',
    publisher: 'Casa Limón',
    course: 'Side Dishes',
    cuisine: 'Mexican',
    techniques: ['Grilling'],
    diets: [],
    prepMinutes: 5,
    cookMinutes: 10,
    servings: 4,
    pictures: ['street-corn'],
    text: `
      - 4 ears corn
      - 1/4 cup mayonnaise
      - 1/4 cup sour cream
      - 3/4 cup feta, finely crumbled
      - 1 tsp chili powder
      - 1 lime, in wedges
      - 2 tbsp cilantro, chopped
      Grill the [corn] over high heat for 10 minutes, turning it, until it is charred in spots.
      Stir the [mayonnaise] and the [sour cream] together and brush the hot ears with it.
      Roll them in the [feta], dust them with the [chili powder], and serve them with the [cilantro] and the [lime].
    `,
  }),
  recipe({
    title: 'Silky Hummus',
    description:
      'Overcook the chickpeas and blend longer than seems reasonable. Then a minute more.',
    publisher: 'Olive Court',
    course: 'Appetizers',
    cuisine: 'Mediterranean',
    techniques: ['Boiling', 'Blending'],
    diets: ['Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 20,
    servings: 6,
    pictures: ['hummus'],
    text: `
      - 2 cans chickpeas, drained
      - 1/2 tsp baking soda
      - 1/2 cup tahini
      - 3 tbsp lemon juice = lemons
      - 1 clove garlic
      - 1 tsp salt
      - 2 tbsp olive oil
      - 1/2 tsp smoked paprika
      - 6 pita breads, warm = pita bread
      Boil the [chickpeas] with the [baking soda] in plenty of water for 20 minutes, until they fall apart. Drain them and keep a few for the top.
      Blend the [tahini], [lemon juice], [garlic] and [salt] with 1/4 cup of ice water until pale. Add the hot chickpeas and blend for 4 minutes.
      Spread the hummus in a shallow bowl with the back of a spoon. Fill the furrow with the [olive oil], dust it with the [paprika] and serve it with the [pita breads].
    `,
  }),
  recipe({
    title: 'Guacamole',
    description: 'Ripe avocados, a heavy hand with the lime, no blender.',
    publisher: 'Casa Limón',
    course: 'Appetizers',
    cuisine: 'Mexican',
    techniques: ['Mixing'],
    diets: ['Paleo', 'Whole 30', 'Low Carb'],
    prepMinutes: 10,
    cookMinutes: 0,
    servings: 4,
    pictures: ['guacamole'],
    text: `
      - 1/4 white onion, finely diced
      - 1 jalapeño, finely diced = chili peppers
      - 1 lime, juiced
      - 3/4 tsp salt
      - 3 ripe avocados
      - 1 tomato, seeded and diced
      - 1 handful cilantro, chopped
      Crush the [onion], the [jalapeño] and the [salt] with the [lime] juice in a bowl.
      Add the [avocados] and mash them with a fork. Leave some pieces whole.
      Fold in the [tomato] and the [cilantro] and serve within the hour.
    `,
  }),
  recipe({
    title: 'Tomato Bruschetta',
    description: 'Summer on toast. Salt the tomatoes first, and the bread stays crisp.',
    publisher: 'Nonna’s Notebook',
    course: 'Appetizers',
    cuisine: 'Italian',
    techniques: ['Assembling'],
    diets: ['Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 3,
    servings: 4,
    pictures: ['bruschetta'],
    text: `
      - 4 ripe tomatoes, diced
      - 1/2 tsp salt
      - 12 slices baguette
      - 1 clove garlic, halved
      - 3 tbsp olive oil
      - 1 handful basil, torn
      - 1 tsp balsamic vinegar
      Toss the [tomatoes] with the [salt] in a sieve and let them drip for 5 minutes.
      Toast the [baguette] on both sides and rub it with the [garlic] while it is hot.
      Mix the tomatoes with the [olive oil], [basil] and [balsamic vinegar] and spoon them onto the bread just before serving.
    `,
  }),
  recipe({
    title: 'Air-Fried Chili Chickpeas',
    description: 'The crunch of potato chips, the conscience of a salad.',
    publisher: 'Weeknight Club',
    course: 'Snacks',
    techniques: ['Air Frying'],
    diets: ['Mediterranean'],
    prepMinutes: 4,
    cookMinutes: 15,
    servings: 4,
    pictures: ['crispy-chickpeas'],
    text: `
      - 2 cans chickpeas, drained
      - 1 tbsp olive oil
      - 1 tsp chili powder
      - 1/2 tsp garlic powder
      - 1/2 tsp salt
      Rub the [chickpeas] dry in a towel. Take off the loose skins.
      Toss them with the [olive oil] and the [salt] and air-fry them at 390 °F for 15 minutes. Shake the basket every 5.
      Roll the hot chickpeas in the [chili powder] and the [garlic powder]. They crisp up as they cool.
    `,
  }),
  recipe({
    title: 'Cocoa and Date Bites',
    description: 'Sweet, chewy and made of nothing but fruit, nuts and cocoa.',
    publisher: 'Fork & Fern',
    course: 'Snacks',
    techniques: ['Blending'],
    diets: ['Paleo'],
    prepMinutes: 12,
    cookMinutes: 0,
    servings: 8,
    pictures: ['date-bites'],
    text: `
      - 1 1/2 cups soft dates
      - 1 cup almonds
      - 1/4 cup cocoa powder
      - 1 tsp vanilla extract
      - 1 pinch salt
      - 1/4 cup shredded coconut
      Chop the [almonds] finely in a food processor. Add the [dates], [cocoa powder], [vanilla] and [salt] and run it until the mixture forms a ball.
      Roll 16 small balls with damp hands and turn them in the [coconut]. They keep for two weeks in the refrigerator.
    `,
  }),
];
