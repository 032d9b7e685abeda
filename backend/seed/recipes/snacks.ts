import { recipe } from './notation.ts';

/** Between the meals: something to grab, and something for a lunch box. */
export const snacks = [
  recipe({
    title: 'Apple Rings with Peanut Butter',
    description: 'Looks like a doughnut, crunches like an apple. Children decorate their own.',
    publisher: 'Magnolia Porch',
    course: 'Snacks',
    cuisine: 'American',
    techniques: ['Assembling'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 0,
    servings: 2,
    pictures: ['apple-rings'],
    text: `
      - 2 apples
      - 3 tbsp peanut butter
      - 1 tbsp raisins
      - 1 tbsp shredded coconut
      - 1 tbsp chocolate chips
      Cut the [apples] across into rings as thick as a finger and take out the cores.
      Spread them with the [peanut butter] and decorate them with the [raisins], the [coconut] and the [chocolate chips].
    `,
  }),
  recipe({
    title: 'Crisp Kale Chips',
    description: 'The only way in which a whole bunch of kale disappears in five minutes.',
    publisher: 'Fork & Fern',
    course: 'Snacks',
    techniques: ['Baking'],
    diets: ['Keto', 'Low Carb', 'Paleo', 'Whole 30'],
    prepMinutes: 10,
    cookMinutes: 15,
    servings: 2,
    pictures: ['kale-chips'],
    text: `
      - 1 bunch kale
      - 1 1/2 tbsp olive oil
      - 1/4 tsp salt
      - 1/4 tsp garlic powder
      Heat the oven to 300 °F. Tear the [kale] off its stems, wash it and dry it very well: wet leaves steam.
      Rub the [olive oil], the [salt] and the [garlic powder] into every leaf.
      Spread them on two trays and bake them for 12 to 15 minutes, until they are crisp but still green.
    `,
  }),
  recipe({
    title: 'Trail Mix with Dark Chocolate',
    description: 'For hikes, long meetings and children on the back seat.',
    publisher: 'Little Plate Diary',
    course: 'Snacks',
    cuisine: 'American',
    techniques: ['Mixing'],
    diets: [],
    prepMinutes: 5,
    cookMinutes: 0,
    servings: 8,
    pictures: ['trail-mix'],
    text: `
      - 1 cup almonds
      - 1 cup cashews
      - 1/2 cup pumpkin seeds
      - 3/4 cup raisins
      - 1/2 cup dark chocolate chips
      Mix the [almonds], the [cashews], the [pumpkin seeds], the [raisins] and the [chocolate chips].
      Fill them into a jar, or into small bags for on the way. They keep for a month.
    `,
  }),
  recipe({
    title: 'Frozen Yogurt Bark with Berries',
    description:
      'Summer that snaps. Eat it straight from the freezer, it melts on the way to the sofa.',
    publisher: 'Petit Marché',
    course: 'Snacks',
    techniques: ['Mixing'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 0,
    restMinutes: 180,
    servings: 6,
    pictures: ['yogurt-bark'],
    text: `
      - 2 cups plain Greek yogurt
      - 3 tbsp honey
      - 1 tsp vanilla extract
      - 1 cup strawberries, sliced
      - 1/2 cup blueberries
      - 2 tbsp pistachios, chopped
      Stir the [yogurt] with the [honey] and the [vanilla extract], and spread it on a lined tray, as thick as a finger.
      Press the [strawberries], the [blueberries] and the [pistachios] into it.
      Freeze it for 3 hours and break it into pieces.
    `,
  }),
  recipe({
    title: 'Cucumber Bites with Smoked Salmon',
    description: 'Cool, salty, and gone before the guests sit down.',
    publisher: 'The Sunday Table',
    course: 'Appetizers',
    techniques: ['Assembling'],
    diets: ['Keto', 'Low Carb'],
    prepMinutes: 15,
    cookMinutes: 0,
    servings: 4,
    pictures: ['cucumber-bites'],
    text: `
      - 1 cucumber, in thick slices
      - 1/2 cup cream cheese
      - 1 tbsp lemon juice = lemons
      - 5 slices smoked salmon
      - 4 sprigs dill
      Pat the [cucumber] dry. Stir the [cream cheese] with the [lemon juice] until it is smooth.
      Put a dab on each slice, fold a strip of [smoked salmon] on it and top it with [dill].
    `,
  }),
  recipe({
    title: 'Parmesan and Rosemary Popcorn',
    description: 'For the film, or instead of it.',
    publisher: 'Copper Pot Kitchen',
    course: 'Snacks',
    cuisine: 'Italian',
    techniques: ['Mixing'],
    diets: [],
    prepMinutes: 5,
    cookMinutes: 5,
    servings: 4,
    pictures: ['parmesan-popcorn'],
    text: `
      - 3 tbsp butter
      - 2 sprigs rosemary
      - 12 cups popcorn, popped
      - 1/2 cup parmesan, finely grated
      - 1/4 tsp salt
      Melt the [butter] with the [rosemary] over low heat and let it stand for 5 minutes. Take the rosemary out.
      Toss the [popcorn] with the butter in a large bowl, then with the [parmesan] and the [salt].
    `,
  }),
  recipe({
    title: 'Deviled Eggs with Chives',
    description: 'Every party has a plate of them, and it is the first to be empty.',
    publisher: 'Magnolia Porch',
    course: 'Appetizers',
    cuisine: 'Southern and Soul Food',
    techniques: ['Boiling', 'Mixing'],
    diets: ['Keto', 'Low Carb', 'Paleo'],
    prepMinutes: 15,
    cookMinutes: 10,
    servings: 6,
    pictures: ['deviled-eggs'],
    text: `
      - 6 eggs
      - 3 tbsp mayonnaise
      - 1 tsp mustard
      - 1 tsp vinegar
      - 1 pinch salt
      - 1 pinch paprika
      - 1/2 bunch chives, finely cut
      Boil the [eggs] for 10 minutes, cool them in ice water and peel them. Halve them and take out the yolks.
      Mash the yolks with the [mayonnaise], the [mustard], the [vinegar] and the [salt] until they are smooth.
      Pipe or spoon them back into the whites, and sprinkle them with the [paprika] and the [chives].
    `,
  }),
];
