import { recipe } from './notation.ts';

/** Light and quick lunches. Most of them also taste good from a lunch box the next day. */
export const lunches = [
  recipe({
    title: 'Tuna and White Bean Salad',
    description: 'Two cans and a lemon: lunch for one while others wait in line for theirs.',
    publisher: 'Nonna’s Notebook',
    course: 'Salads',
    cuisine: 'Italian',
    techniques: ['Assembling'],
    diets: ['Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 0,
    servings: 1,
    pictures: ['tuna-bean-salad'],
    text: `
      - 1/2 can white beans, rinsed
      - 1 can tuna, drained
      - 1/4 red onion, thinly sliced
      - 1/2 cup cherry tomatoes, halved
      - 1 handful arugula
      - 1 tbsp olive oil
      - 1 tbsp lemon juice = lemons
      - 1 pinch salt
      Toss the [white beans], the [tuna], the [onion] and the [tomatoes] in a bowl.
      Dress them with the [olive oil], the [lemon juice] and the [salt], and fold in the [arugula] at the end.
    `,
  }),
  recipe({
    title: 'Chicken and Avocado Wraps',
    description: 'Made from what is left of yesterday’s chicken, or from chicken cooked for it.',
    publisher: 'Weeknight Club',
    course: 'Main Dishes',
    cuisine: 'American',
    techniques: ['Pan Frying', 'Assembling'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 12,
    servings: 2,
    pictures: ['chicken-wraps'],
    text: `
      - 1 chicken breast
      - 1 tsp olive oil
      - 1/4 tsp salt
      - 1/4 cup plain yogurt
      - 1 tsp mustard
      - 2 flour tortillas
      - 1 avocado, sliced
      - 1 tomato, sliced
      - 2 handfuls lettuce
      Rub the [chicken breast] with the [olive oil] and the [salt], and fry it for 5 to 6 minutes on each side. Let it rest, then slice it.
      Stir the [yogurt] with the [mustard] and spread it on the [tortillas].
      Lay the [lettuce], [tomato], [avocado] and chicken along the middle, fold in the ends and roll them up. Cut them in half at an angle.
    `,
  }),
  recipe({
    title: 'Pita Pockets with Hummus and Crunchy Vegetables',
    description: 'Children fill their own, and eat vegetables because nobody told them to.',
    publisher: 'Olive Court',
    course: 'Main Dishes',
    cuisine: 'Mediterranean',
    techniques: ['Blending', 'Assembling'],
    diets: ['Mediterranean'],
    prepMinutes: 15,
    cookMinutes: 0,
    servings: 4,
    pictures: ['pita-pockets'],
    text: `
      - 1 can chickpeas, drained
      - 2 tbsp tahini
      - 2 tbsp lemon juice = lemons
      - 1 small clove garlic
      - 1/2 tsp salt
      - 4 pita breads
      - 1 cucumber, in sticks
      - 2 carrots, grated
      - 1 red bell pepper, in strips
      - 4 lettuce leaves, torn = lettuce
      Blend the [chickpeas], the [tahini], the [lemon juice], the [garlic] and the [salt] with 3 tablespoons of cold water until creamy.
      Warm the [pita breads] and cut them open.
      Spread the inside with hummus and fill it with the [cucumber], the [carrots], the [bell pepper] and the [lettuce].
    `,
  }),
  recipe({
    title: 'Lentil Salad with Beets and Goat Cheese',
    description: 'Earthy, sweet and sour. It tastes even better on the second day.',
    publisher: 'Petit Marché',
    course: 'Salads',
    cuisine: 'French',
    techniques: ['Boiling', 'Assembling'],
    diets: ['Mediterranean'],
    prepMinutes: 15,
    cookMinutes: 35,
    servings: 4,
    pictures: ['lentil-salad'],
    text: `
      - 3 beets
      - 1 cup lentils
      - 1 shallot, finely diced
      - 3 tbsp olive oil
      - 2 tbsp red wine vinegar = vinegar
      - 1 tsp mustard
      - 1/2 tsp salt
      - 1/2 cup goat cheese
      - 1/3 cup walnuts, toasted
      - 1 handful parsley
      Boil the [beets] until a knife slides in, about 35 minutes. Rub off their skins under cold water and cut them into wedges.
      Meanwhile simmer the [lentils] in plenty of water for 20 to 25 minutes, until tender but whole. Drain them.
      Stir the [shallot], [olive oil], [vinegar], [mustard] and [salt] together and pour it over the warm lentils.
      Fold in the beets and the [parsley]. Crumble the [goat cheese] over the salad and scatter the [walnuts] on top.
    `,
  }),
  recipe({
    title: 'Rice Noodle Salad with Shrimp and Herbs',
    description: 'Cold noodles, warm shrimp, a handful of everything green.',
    publisher: 'Lantern Street',
    course: 'Salads',
    cuisine: 'Asian',
    techniques: ['Boiling', 'Pan Frying'],
    diets: [],
    prepMinutes: 20,
    cookMinutes: 5,
    servings: 2,
    pictures: ['noodle-salad'],
    text: `
      - 5 oz rice noodles
      - 2 tbsp lime juice = limes
      - 1 tbsp fish sauce
      - 1 tbsp sugar
      - 1 red chili, sliced = chili peppers
      - 1 tsp vegetable oil
      - 8 oz shrimp, peeled
      - 1 carrot, in fine strips
      - 1/2 cucumber, in fine strips
      - 1 handful mint
      - 1 handful cilantro
      - 2 tbsp peanuts, crushed
      Soak the [rice noodles] in boiling water as the package says, rinse them cold and drain them.
      Stir the [lime juice], [fish sauce] and [sugar] with 2 tablespoons of water until the sugar is gone. Add the [chili].
      Sear the [shrimp] in the hot [vegetable oil] for 1 to 2 minutes on each side.
      Toss the noodles with the [carrot], the [cucumber], the herbs ([mint] and [cilantro]) and the dressing. Top with the shrimp and the [peanuts].
    `,
  }),
  recipe({
    title: 'Potato and Leek Soup',
    description: 'Four vegetables from the cellar, and nobody misses anything.',
    publisher: 'Hearthside Letters',
    course: 'Soups',
    cuisine: 'French',
    techniques: ['Simmering', 'Blending'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 25,
    servings: 4,
    pictures: ['leek-soup'],
    text: `
      - 2 tbsp butter
      - 3 leeks, sliced
      - 1 clove garlic, sliced
      - 1 1/2 lb potatoes, peeled and diced
      - 4 cups vegetable broth
      - 1/2 cup cream
      - 1/2 tsp salt
      - 1 bunch chives
      Melt the [butter] and soften the [leeks] with the [garlic] in it for 8 minutes. They should not brown.
      Add the [potatoes] and the [vegetable broth], and simmer for 15 minutes, until the potatoes fall apart.
      Blend the soup with the [cream] and the [salt], and serve it under a lot of [chives].
    `,
  }),
  recipe({
    title: 'Smoky Black Bean Soup',
    description: 'From the cupboard in half an hour, with a squeeze of lime that wakes it up.',
    publisher: 'Casa Limón',
    course: 'Soups',
    cuisine: 'Mexican',
    techniques: ['Simmering'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 25,
    servings: 4,
    pictures: ['black-bean-soup'],
    text: `
      - 2 tbsp olive oil
      - 1 large onion, diced
      - 1 red bell pepper, diced
      - 3 cloves garlic, minced
      - 2 tsp cumin
      - 1 tsp smoked paprika
      - 3 cans black beans, drained
      - 3 cups vegetable broth
      - 1/2 tsp salt
      - 1 lime
      - 1 avocado, diced
      - 1 handful cilantro
      Heat the [olive oil] and cook the [onion] and the [bell pepper] in it for 8 minutes. Stir in the [garlic], [cumin] and [paprika] for 1 minute.
      Add the [black beans], the [broth] and the [salt], and simmer for 15 minutes. Blend a third of the soup and stir it back in.
      Season with the juice of the [lime] and serve with the [avocado] and the [cilantro].
    `,
  }),
  recipe({
    title: 'Caprese Baguette',
    description:
      'A picnic that needs no plates. Salt the tomatoes first, and the bread stays crisp.',
    publisher: 'Nonna’s Notebook',
    course: 'Main Dishes',
    cuisine: 'Italian',
    techniques: ['Assembling'],
    diets: ['Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 0,
    servings: 2,
    pictures: ['caprese-baguette'],
    text: `
      - 2 ripe tomatoes, sliced
      - 1 pinch salt
      - 1 baguette
      - 2 tbsp pesto
      - 5 oz fresh mozzarella, sliced
      - 1 handful basil
      - 1 tsp balsamic vinegar
      Sprinkle the [tomatoes] with the [salt] and let them drain on paper for 5 minutes.
      Cut the [baguette] open lengthwise and spread both sides with the [pesto].
      Layer the [mozzarella], the tomatoes and the [basil] in it, add the [balsamic vinegar], press it shut and cut it in two.
    `,
  }),
  recipe({
    title: 'Cauliflower Soup with Cheddar and Bacon',
    description: 'As thick as a potato soup, with a fraction of the starch.',
    publisher: 'Ember Road',
    course: 'Soups',
    cuisine: 'American',
    techniques: ['Simmering', 'Blending'],
    diets: ['Keto', 'Low Carb'],
    prepMinutes: 10,
    cookMinutes: 25,
    servings: 4,
    pictures: ['cauliflower-soup'],
    text: `
      - 6 slices bacon, diced
      - 1 small onion, diced
      - 1 cauliflower, in florets
      - 4 cups chicken broth
      - 1/2 cup cream
      - 1 cup cheddar, grated
      - 1 pinch nutmeg
      - 2 green onions, sliced
      Fry the [bacon] slowly until it is crisp and lift it out. Soften the [onion] in its fat.
      Add the [cauliflower] and the [chicken broth], and simmer for 15 minutes.
      Blend the soup with the [cream]. Off the heat, stir in the [cheddar] until it melts, and season with the [nutmeg].
      Serve with the bacon and the [green onions].
    `,
  }),
  recipe({
    title: 'Couscous Salad with Roasted Vegetables',
    description: 'The oven does the work, the couscous does the rest.',
    publisher: 'Marigold Lane',
    course: 'Salads',
    cuisine: 'Mediterranean',
    techniques: ['Roasting', 'Assembling'],
    diets: ['Mediterranean'],
    prepMinutes: 15,
    cookMinutes: 25,
    servings: 4,
    pictures: ['couscous-salad'],
    text: `
      - 1 eggplant, in cubes
      - 2 zucchini, in thick slices
      - 2 bell peppers, in strips
      - 1 red onion, in wedges
      - 4 tbsp olive oil
      - 1 tsp salt
      - 1 1/4 cups couscous
      - 1 can chickpeas, drained
      - 3 tbsp lemon juice = lemons
      - 1 handful mint
      - 1 handful parsley
      Heat the oven to 425 °F. Toss the [eggplant], [zucchini], [bell peppers] and [onion] with half of the [olive oil] and half of the [salt], and roast them for 25 minutes.
      Pour 1 1/2 cups of boiling water over the [couscous], cover it for 5 minutes and fluff it with a fork.
      Fold in the vegetables and the [chickpeas] with the [lemon juice], the other oil and salt, the [mint] and the [parsley]. Serve it warm or cold.
    `,
  }),
  recipe({
    title: 'Black Bean and Corn Quesadillas',
    description: 'Crisp outside, stretchy inside, and on the table in a quarter of an hour.',
    publisher: 'Casa Limón',
    course: 'Main Dishes',
    cuisine: 'Mexican',
    techniques: ['Pan Frying'],
    diets: [],
    prepMinutes: 8,
    cookMinutes: 12,
    servings: 4,
    pictures: ['quesadillas'],
    text: `
      - 1 can black beans, drained
      - 1 cup corn
      - 1/2 tsp cumin
      - 2 cups cheddar, grated
      - 8 flour tortillas
      - 1 tbsp vegetable oil
      - 1/2 cup salsa
      - 1/3 cup sour cream
      Crush the [black beans] a little with a fork and mix them with the [corn], the [cumin] and the [cheddar].
      Spread the filling over 4 [tortillas] and lay the other 4 on top.
      Brush a pan with some of the [vegetable oil] and brown each quesadilla for 2 minutes on each side, until the cheese melts.
      Cut them into wedges and dip them into the [salsa] and the [sour cream].
    `,
  }),
  recipe({
    title: 'Egg Salad in Lettuce Cups',
    description: 'The sandwich filling without the sandwich, for one.',
    publisher: 'The Sunday Table',
    course: 'Salads',
    cuisine: 'American',
    techniques: ['Boiling', 'Mixing'],
    diets: ['Keto', 'Low Carb'],
    prepMinutes: 10,
    cookMinutes: 9,
    servings: 1,
    pictures: ['egg-salad'],
    text: `
      - 3 eggs
      - 1 tbsp mayonnaise
      - 1 tsp mustard
      - 1 stalk celery, finely diced
      - 1 pinch salt
      - 1 pinch paprika
      - 4 lettuce leaves = lettuce
      Boil the [eggs] for 9 minutes, cool them in cold water, peel and chop them.
      Fold in the [mayonnaise], the [mustard], the [celery] and the [salt].
      Spoon the salad into the [lettuce] and dust it with the [paprika].
    `,
  }),
];
