/*
 * Holds the breakfast recipes as plain data, each passed through recipe when the module loads and
 * collected in one array. The facts about a dish, such as its times, servings and pictures, are
 * ordinary fields, while its ingredients and steps share one block of text. In that block a dash
 * opens an ingredient, a number sign opens a named part such as the salsa or the icing, and the
 * other lines are steps. Square brackets in a step mark the ingredients it uses, which ties the
 * two halves of the text together: renaming an ingredient means looking at the steps as well.
 */
import { recipe } from './notation.ts';

/**
 * The resting time is kept apart from preparation and cooking and has to agree with the steps by
 * hand. The cinnamon rolls rise for 75 and then 45 minutes, hence restMinutes 120, and with 40 and
 * 25 minutes they take 185 in all. An equals sign at the end of an ingredient names the food
 * behind unusual words, as in jalapeño = chili peppers. Brackets may shorten the wording, so
 * [oats] stands for rolled oats. The butter of the rolls is listed once per part, so each step
 * must stay under the heading whose butter it uses.
 */
export const breakfast = [
  recipe({
    title: 'Fluffy Buttermilk Pancakes with Blueberries',
    description:
      'Tall, tender and ready in half an hour. A lumpy batter is a good batter: stop stirring while you still see flour.',
    publisher: 'The Sunday Table',
    course: 'Breakfast and Brunch',
    cuisine: 'American',
    techniques: ['Mixing', 'Pan Frying'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 15,
    servings: 4,
    pictures: ['pancakes', 'pancakes-batter'],
    tips: {
      about: 'buttermilk',
      answers: {
        'I have no buttermilk. What now?':
          'Stir 2 tablespoons of lemon juice into 2 cups of milk and give it 5 minutes to thicken.',
        'How do the pancakes stay warm?':
          'On a rack in a 200 °F oven. Stacked on a plate they steam and turn soft.',
      },
    },
    text: `
      - 2 cups flour
      - 2 tbsp sugar
      - 2 tsp baking powder
      - 1/2 tsp baking soda
      - 1/2 tsp salt
      - 2 cups buttermilk
      - 2 eggs
      - 4 tbsp butter, melted
      - 1 cup blueberries
      - 1/4 cup maple syrup, to serve
      Whisk the [flour], [sugar], [baking powder], [baking soda] and [salt] in a large bowl.
      Beat the [buttermilk] with the [eggs] and 3 tablespoons of the [butter]. Pour it over the flour and fold a dozen times, no more. Let the batter rest for 5 minutes.
      Heat a heavy pan over medium heat and brush it with some of the remaining butter. Drop in 1/4 cup of batter for each pancake and press a few [blueberries] into it.
      Turn the pancakes when bubbles open at the edges and stay open, after about 2 minutes. Give the second side 90 seconds.
      Serve hot with the [maple syrup] and the rest of the blueberries.
    `,
  }),
  recipe({
    title: 'Overnight Oats with Raspberries and Almonds',
    description: 'Five minutes in the evening, breakfast in a jar when the alarm goes.',
    publisher: 'Weeknight Club',
    course: 'Breakfast and Brunch',
    techniques: ['Mixing'],
    diets: [],
    prepMinutes: 5,
    cookMinutes: 0,
    restMinutes: 360,
    servings: 2,
    pictures: ['overnight-oats'],
    text: `
      - 1 cup rolled oats
      - 2 tbsp chia seeds
      - 1 1/4 cups oat milk
      - 1 tbsp maple syrup
      - 1/2 tsp vanilla extract
      - 1 pinch salt
      - 1 cup raspberries
      - 2 tbsp almonds, chopped
      Stir the [oats], [chia seeds], [oat milk], [maple syrup], [vanilla] and [salt] together and wait 5 minutes. Stir again, so that the seeds don't sink.
      Crush half of the [raspberries] with a fork and layer them with the oats in two jars. Close and chill overnight, or for at least 6 hours.
      Loosen with a splash of milk and top with the other raspberries and the [almonds].
    `,
  }),
  recipe({
    title: 'Shakshuka with Feta and Soft Eggs',
    description:
      'Eggs poached in a smoky pepper and tomato sauce. Put the pan on the table and bring bread.',
    publisher: 'Olive Court',
    course: 'Breakfast and Brunch',
    cuisine: 'Mediterranean',
    techniques: ['Simmering'],
    diets: ['Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 25,
    servings: 4,
    pictures: ['shakshuka', 'shakshuka-table'],
    text: `
      - 3 tbsp olive oil
      - 1 onion, thinly sliced
      - 2 red bell peppers, sliced
      - 3 cloves garlic, sliced
      - 2 tsp cumin
      - 2 tsp smoked paprika
      - 1/4 tsp red pepper flakes
      - 1 can crushed tomatoes, 28 ounces = canned tomatoes
      - 1/2 tsp salt
      - 6 eggs
      - 1/2 cup feta, crumbled
      - 1 handful parsley, chopped
      - 4 slices bread, to serve
      Heat the [olive oil] in a wide pan over medium heat. Soften the [onion] and the [bell peppers] with a pinch of salt for 10 minutes, until they begin to brown.
      Stir in the [garlic], [cumin], [paprika] and [red pepper flakes] for 1 minute. Add the [crushed tomatoes] and the [salt] and simmer for 8 minutes: a spoon drawn through should leave a trail.
      Make six hollows with the back of a spoon and break an [egg] into each. Cover and cook over low heat for 5 to 7 minutes. The whites should be set and the yolks still tremble.
      Scatter the [feta] and the [parsley] over it and serve at once with toasted [bread].
    `,
  }),
  recipe({
    title: 'Avocado Toast with Seven-Minute Eggs',
    description:
      'Crisp bread, sharp lemon, a yolk like honey. The smallest breakfast that feels like a treat.',
    publisher: 'Little Plate Diary',
    course: 'Breakfast and Brunch',
    cuisine: 'American',
    techniques: ['Boiling', 'Assembling'],
    diets: [],
    prepMinutes: 5,
    cookMinutes: 7,
    servings: 2,
    pictures: ['avocado-toast'],
    text: `
      - 2 eggs
      - 2 slices sourdough bread, thick
      - 1 ripe avocado
      - 1/2 lemon, juiced
      - 1 tbsp olive oil
      - 4 radishes, thinly sliced
      - 1 pinch red pepper flakes
      - salt, flaky
      Lower the [eggs] into boiling water and cook them for exactly 7 minutes. Cool them under running water and peel.
      Toast the [bread] until the edges are dark.
      Crush the [avocado] roughly with the [lemon] juice and a pinch of [salt]. Pile it on the toast.
      Halve the eggs over it, add the [radishes], the [olive oil] and the [red pepper flakes].
    `,
  }),
  recipe({
    title: 'Huevos Rancheros',
    description:
      'Crisp tortillas, warm beans, a quick salsa and an egg on top: a ranch breakfast that keeps you going until dinner.',
    publisher: 'Casa Limón',
    course: 'Breakfast and Brunch',
    cuisine: 'Mexican',
    techniques: ['Pan Frying'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 15,
    servings: 2,
    pictures: ['huevos-rancheros'],
    text: `
      # For the salsa
      - 2 tomatoes, quartered
      - 1 jalapeño = chili peppers
      - 1/4 onion
      - 1 clove garlic
      - 1/2 tsp salt
      Char the [tomatoes], [jalapeño] and [onion] in a dry pan over high heat for 5 minutes, turning them now and then.
      Blend them briefly with the [garlic] and the [salt]. Leave it coarse.
      # For the plates
      - 1 can black beans, drained
      - 1/2 tsp cumin
      - 2 tbsp vegetable oil
      - 4 corn tortillas
      - 4 eggs
      - 1/2 avocado, sliced
      - 1/4 cup feta, crumbled
      - 1 handful cilantro
      Warm the [black beans] with the [cumin] and 3 tablespoons of water. Mash half of them in the pan.
      Fry the [tortillas] in the [vegetable oil] for 1 minute on each side, until they hold their shape. Fry the [eggs] in the same pan.
      Spread the beans on the tortillas, set the eggs on top and spoon the salsa around the yolks. Finish with [avocado], [feta] and [cilantro].
    `,
  }),
  recipe({
    title: 'Mushroom and Gruyère Omelet',
    description: 'Three eggs, ninety seconds and a hot pan. Everything else is in the filling.',
    publisher: 'Petit Marché',
    course: 'Breakfast and Brunch',
    cuisine: 'French',
    techniques: ['Pan Frying'],
    diets: ['Keto', 'Low Carb'],
    prepMinutes: 4,
    cookMinutes: 8,
    servings: 1,
    pictures: ['omelet'],
    text: `
      - 5 mushrooms, sliced
      - 1 1/2 tbsp butter
      - 1 handful baby spinach
      - 3 eggs
      - 1 pinch salt
      - 1 pinch black pepper
      - 1/4 cup gruyere, grated
      - 1 tbsp chives, snipped
      Fry the [mushrooms] in half of the [butter] over high heat until golden, about 4 minutes. Wilt the [spinach] in the same pan and lift everything out.
      Beat the [eggs] with the [salt] and [black pepper] until no streaks are left.
      Melt the rest of the butter over medium heat until it stops foaming. Pour in the eggs and draw the set edges toward the middle, tilting the pan so that the liquid runs out.
      While the top is still glossy, put the mushrooms, the spinach and the [gruyere] on one half. Fold, count to twenty, and slide it onto a warm plate. Add the [chives].
    `,
  }),
  recipe({
    title: 'Soft Cinnamon Rolls',
    description:
      'A project for a slow morning: a buttery dough, a dark cinnamon swirl and a cream cheese icing that melts into every fold.',
    publisher: 'The Sunday Table',
    course: 'Breakfast and Brunch',
    cuisine: 'American',
    techniques: ['Baking', 'Mixing'],
    diets: [],
    prepMinutes: 40,
    cookMinutes: 25,
    restMinutes: 120,
    servings: 12,
    pictures: ['cinnamon-rolls', 'cinnamon-rolls-dough', 'cinnamon-rolls-icing'],
    tips: {
      about: 'yeast',
      answers: {
        'Can I shape the rolls in the evening?':
          'Yes. Let the second rise happen in the refrigerator. In the morning they need an hour on the counter before they go into the oven.',
        'How do I cut the dough without flattening it?':
          'With dental floss: slide it under the roll, cross the ends and pull.',
      },
    },
    text: `
      # For the dough
      - 1 cup milk, lukewarm
      - 1 package instant yeast
      - 1/3 cup sugar
      - 2 eggs
      - 6 tbsp butter, soft
      - 4 1/2 cups flour
      - 1 tsp salt
      Stir the [yeast] and 1 teaspoon of the [sugar] into the lukewarm [milk] and wait 5 minutes, until it foams.
      Add the rest of the sugar, the [eggs], [flour] and [salt]. Knead for 5 minutes, then work in the [butter] spoon by spoon. Knead for 5 minutes more, until the dough is smooth and pulls away from the bowl.
      Cover it and let it rise in a warm place for about 75 minutes, until it has doubled.
      # For the filling
      - 6 tbsp butter, soft enough to spread
      - 3/4 cup brown sugar
      - 2 tbsp cinnamon
      Roll the dough out to a rectangle of 12 by 18 inches. Spread the [butter] to the very edges, sprinkle the [brown sugar] and the [cinnamon] over it and press them in lightly.
      Roll it up from the long side and cut it into 12 pieces. Set them in a buttered 9 by 13 inch pan, cover and let them rise for 45 minutes. They should touch.
      Bake at 350 °F for 22 to 25 minutes, until the middle ones are golden.
      # For the icing
      - 4 oz cream cheese, soft
      - 3 tbsp butter, soft
      - 1 1/4 cups powdered sugar
      - 1 tsp vanilla extract
      Beat the [cream cheese] with the [butter] until smooth, then beat in the [powdered sugar] and the [vanilla].
      Spread half of the icing on the hot rolls, so that it sinks in, and the rest after 10 minutes.
    `,
  }),
  recipe({
    title: 'Maple Pecan Granola',
    description:
      'Big clusters, little sugar. It fills two jars and the kitchen smells of it until noon.',
    publisher: 'Fork & Fern',
    course: 'Breakfast and Brunch',
    techniques: ['Baking'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 25,
    restMinutes: 45,
    servings: 10,
    pictures: ['granola'],
    text: `
      - 3 cups rolled oats
      - 1 cup pecans, roughly chopped
      - 1/2 cup pumpkin seeds
      - 1/2 cup shredded coconut
      - 1 tsp cinnamon
      - 1/2 tsp salt
      - 1/3 cup coconut oil, melted
      - 1/2 cup maple syrup
      - 1/2 cup raisins
      Heat the oven to 325 °F and line a large baking sheet with paper.
      Mix the [oats], [pecans], [pumpkin seeds], [coconut], [cinnamon] and [salt]. Pour the [coconut oil] and the [maple syrup] over them and stir until everything shines.
      Press the mixture flat on the sheet. Bake for 25 minutes, turning the sheet once but leaving the granola alone: stirring breaks the clusters.
      Let it cool completely, about 45 minutes. Break it into pieces and mix in the [raisins]. In a closed jar it keeps for a month.
    `,
  }),
  recipe({
    title: 'Smoky Tofu Scramble',
    description:
      'Soft, golden and full of vegetables. Black salt, if you have it, makes it taste of eggs.',
    publisher: 'Fork & Fern',
    course: 'Breakfast and Brunch',
    techniques: ['Sautéing'],
    diets: ['Low Carb'],
    prepMinutes: 5,
    cookMinutes: 9,
    servings: 2,
    pictures: ['tofu-scramble'],
    text: `
      - 1 tbsp olive oil
      - 3 green onions, sliced
      - 1 red bell pepper, diced
      - 1 package firm tofu
      - 1/2 tsp turmeric
      - 1 tsp smoked paprika
      - 1/2 tsp salt
      - 2 handfuls baby spinach
      - 1/2 avocado, sliced
      Heat the [olive oil] over medium-high heat and fry the white parts of the [green onions] with the [bell pepper] for 3 minutes.
      Crumble the [tofu] into the pan with your fingers, in pieces of all sizes. Season with the [turmeric], [paprika] and [salt] and fry for 5 minutes without much stirring, so that it takes on some color.
      Fold in the [spinach] until it wilts. Serve with the [avocado] and the green parts of the onions.
    `,
  }),
];
