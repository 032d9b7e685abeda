import { recipe } from './notation.ts';

/** For the mornings of a week: fast, made ahead, or for one. */
export const everydayBreakfasts = [
  recipe({
    title: 'Banana Porridge with Peanut Butter',
    description: 'Breakfast for one in the time that the kettle takes for the tea.',
    publisher: 'Little Plate Diary',
    course: 'Breakfast and Brunch',
    techniques: ['Simmering'],
    diets: [],
    prepMinutes: 2,
    cookMinutes: 6,
    servings: 1,
    pictures: ['porridge'],
    text: `
      - 1/2 cup rolled oats
      - 1 cup milk
      - 1 pinch salt
      - 1 banana
      - 1 tbsp peanut butter
      - 1 pinch cinnamon
      Stir the [oats] into the [milk], add the [salt] and let it simmer over low heat for 5 minutes. Stir now and then.
      Mash half of the [banana] into the porridge and slice the other half.
      Pour it into a bowl, top it with the slices and the [peanut butter], and dust it with [cinnamon].
    `,
  }),
  recipe({
    title: 'Yogurt Bowl with Honey and Walnuts',
    description: 'Nothing to cook, and it keeps you going until lunch.',
    publisher: 'Olive Court',
    course: 'Breakfast and Brunch',
    cuisine: 'Greek',
    techniques: ['Assembling'],
    diets: ['Mediterranean'],
    prepMinutes: 5,
    cookMinutes: 0,
    servings: 1,
    pictures: ['yogurt-bowl'],
    text: `
      - 1 cup plain Greek yogurt
      - 1 peach, sliced
      - 1 handful blueberries
      - 2 tbsp walnuts, broken
      - 1 tbsp honey
      Spoon the [yogurt] into a bowl and lay the [peach] and the [blueberries] on it.
      Scatter the [walnuts] over the fruit and finish with the [honey].
    `,
  }),
  recipe({
    title: 'Egg Muffins with Spinach and Feta',
    description: 'Twelve little omelets at once. They keep for four days and reheat in a minute.',
    publisher: 'Weeknight Club',
    course: 'Breakfast and Brunch',
    techniques: ['Baking'],
    diets: ['Keto', 'Low Carb', 'Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 20,
    servings: 6,
    pictures: ['egg-muffins'],
    text: `
      - 1 tbsp olive oil
      - 4 cups baby spinach
      - 10 eggs
      - 1/4 cup milk
      - 1/2 tsp salt
      - 1 red bell pepper, finely diced
      - 1/2 cup feta, crumbled
      Heat the oven to 375 °F and brush a muffin tin with half of the [olive oil].
      Wilt the [spinach] in the rest of the oil, squeeze it dry and chop it.
      Whisk the [eggs] with the [milk] and the [salt]. Divide the spinach, the [bell pepper] and the [feta] among the cups and pour the eggs over them.
      Bake for 18 to 20 minutes, until they are puffed and just set. They sink a little as they cool; that's all right.
    `,
  }),
  recipe({
    title: 'Baked Oatmeal with Blueberries and Lemon',
    description:
      'Like a cake that is allowed on a school day. Children stir it together themselves.',
    publisher: 'Magnolia Porch',
    course: 'Breakfast and Brunch',
    cuisine: 'American',
    techniques: ['Baking', 'Mixing'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 35,
    servings: 6,
    pictures: ['baked-oatmeal'],
    text: `
      - 2 1/2 cups rolled oats
      - 1 1/2 tsp baking powder
      - 1/2 tsp salt
      - 1 tsp cinnamon
      - 2 cups milk
      - 2 eggs
      - 1/3 cup maple syrup
      - 2 tbsp butter, melted
      - 1 lemon, zested
      - 2 cups blueberries
      Heat the oven to 350 °F and butter a baking dish with a little of the [butter].
      Mix the [oats], [baking powder], [salt] and [cinnamon] in the dish.
      Whisk the [milk] with the [eggs], the [maple syrup], the rest of the butter and the zest of the [lemon]. Pour it over the oats and scatter the [blueberries] on top.
      Bake for 35 minutes, until the middle no longer wobbles. Let it stand for 5 minutes before you cut it into squares.
    `,
  }),
  recipe({
    title: 'Smoked Salmon Bagels with Dill',
    description: 'The reason why people get up on a Sunday.',
    publisher: 'The Sunday Table',
    course: 'Breakfast and Brunch',
    cuisine: 'American',
    techniques: ['Assembling'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 2,
    servings: 2,
    pictures: ['salmon-bagels'],
    text: `
      - 2 bagels, halved
      - 1/3 cup cream cheese
      - 1 tbsp capers
      - 1 lemon
      - 4 slices smoked salmon
      - 6 slices cucumber
      - 3 sprigs dill
      Toast the [bagels] on their cut sides.
      Stir the [cream cheese] with half of the [capers] and a squeeze of the [lemon], and spread it on all four halves.
      Fold the [smoked salmon] over the lower halves with the [cucumber] and the [dill]. Add the other capers and close them.
    `,
  }),
  recipe({
    title: 'French Toast with Strawberries',
    description: 'Yesterday’s bread is better than today’s: it drinks more and falls apart less.',
    publisher: 'Petit Marché',
    course: 'Breakfast and Brunch',
    cuisine: 'French',
    techniques: ['Pan Frying'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 10,
    servings: 4,
    pictures: ['french-toast'],
    text: `
      - 3 eggs
      - 1 cup milk
      - 1 tsp vanilla extract
      - 1 pinch salt
      - 8 slices bread
      - 2 tbsp butter
      - 2 cups strawberries, sliced
      - 1/4 cup maple syrup
      Whisk the [eggs], [milk], [vanilla extract] and [salt] in a flat dish. Soak the [bread] in it for 1 minute on each side.
      Melt half of the [butter] over medium heat and fry 4 slices for 2 to 3 minutes on each side, until they are golden. Do the same with the others.
      Serve them with the [strawberries] and the [maple syrup].
    `,
  }),
  recipe({
    title: 'Freezer Breakfast Burritos',
    description: 'Half an hour on Sunday, and the week’s breakfasts are in the freezer.',
    publisher: 'Casa Limón',
    course: 'Breakfast and Brunch',
    cuisine: 'Mexican',
    techniques: ['Pan Frying', 'Assembling'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 15,
    servings: 6,
    pictures: ['breakfast-burritos'],
    text: `
      - 1 tbsp olive oil
      - 1 bell pepper, diced
      - 1 can black beans, drained
      - 1 tsp cumin
      - 8 eggs
      - 1/2 tsp salt
      - 6 flour tortillas
      - 1 cup cheddar, grated
      - 1/2 cup salsa
      Heat the [olive oil] and soften the [bell pepper] in it for 5 minutes. Warm the [black beans] with it and stir in the [cumin].
      Push everything aside, pour in the [eggs], beaten with the [salt], and scramble them softly. Let it all cool a little.
      Divide the eggs, the [cheddar] and the [salsa] among the [tortillas], fold in the sides and roll them up tightly.
      Eat them now, browned in a dry pan, or wrap and freeze them. From the freezer they need 3 minutes in the microwave.
    `,
  }),
  recipe({
    title: 'Sweet Potato Hash with Eggs',
    description: 'One pan, no bread, no milk, and still a big breakfast.',
    publisher: 'Fork & Fern',
    course: 'Breakfast and Brunch',
    cuisine: 'American',
    techniques: ['Pan Frying'],
    diets: ['Paleo', 'Whole 30'],
    prepMinutes: 10,
    cookMinutes: 25,
    servings: 2,
    pictures: ['sweet-potato-hash'],
    text: `
      - 2 tbsp olive oil
      - 2 sweet potatoes, in small cubes
      - 1 red onion, diced
      - 1 green bell pepper, diced
      - 1 tsp smoked paprika
      - 1/2 tsp salt
      - 2 cups kale, chopped
      - 4 eggs
      Heat the [olive oil] in a wide pan. Fry the [sweet potatoes] for 10 minutes and turn them only now and then, so that they brown.
      Add the [onion], [bell pepper], [paprika] and [salt] for another 6 minutes, then the [kale] until it wilts.
      Make four hollows and break the [eggs] into them. Cover the pan for 4 minutes, until the whites are set.
    `,
  }),
  recipe({
    title: 'Tropical Smoothie Bowl',
    description:
      'Thick enough to eat with a spoon. The trick is fruit from the freezer and little liquid.',
    publisher: 'Little Plate Diary',
    course: 'Breakfast and Brunch',
    techniques: ['Blending'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 0,
    servings: 2,
    pictures: ['smoothie-bowl'],
    text: `
      - 2 bananas, sliced and frozen
      - 1 1/2 cups mango, frozen
      - 1/2 cup coconut milk
      - 1 tbsp lime juice = limes
      - 1 kiwi, sliced
      - 1/2 cup pineapple, diced
      - 2 tbsp shredded coconut
      - 1 tbsp chia seeds
      Blend the [bananas], the [mango], the [coconut milk] and the [lime juice] until smooth. Stop and push the fruit down instead of adding more liquid.
      Divide it between two cold bowls and lay the [kiwi] and the [pineapple] on top. Sprinkle with the [shredded coconut] and the [chia seeds].
    `,
  }),
];
