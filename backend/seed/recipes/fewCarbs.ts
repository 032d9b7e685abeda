import { recipe } from './notation.ts';

/** Hardly any carbohydrates, and nothing that people are often allergic to. */
export const fewCarbs = [
  recipe({
    title: 'Turkey and Mushroom Breakfast Skillet',
    description: 'A warm pan for cold mornings, ready before the coffee has gone through.',
    publisher: 'Fork & Fern',
    course: 'Breakfast and Brunch',
    cuisine: 'American',
    techniques: ['Pan Frying'],
    diets: ['Keto', 'Low Carb', 'Paleo', 'Whole 30'],
    prepMinutes: 5,
    cookMinutes: 15,
    servings: 4,
    pictures: ['turkey-mushrooms'],
    text: `
      - 1/4 cup olive oil
      - 1 lb mushrooms, sliced
      - 1 1/2 lb ground turkey
      - 2 tsp thyme
      - 1 tsp salt
      - 4 cups spinach
      - 2 avocados, sliced
      Heat the [olive oil] and fry the [mushrooms] for 6 minutes, until their water is gone and their edges brown.
      Add the [ground turkey], [thyme] and [salt], and break up the meat while it fries for 6 minutes.
      Fold in the [spinach] until it wilts, and serve it with the [avocados].
    `,
  }),
  recipe({
    title: 'Breakfast Lettuce Cups with Chicken and Avocado',
    description: 'All that one wants from a breakfast taco. The lettuce keeps it crisp.',
    publisher: 'Casa Limón',
    course: 'Breakfast and Brunch',
    cuisine: 'Mexican',
    techniques: ['Pan Frying'],
    diets: ['Keto', 'Low Carb', 'Paleo', 'Whole 30'],
    prepMinutes: 10,
    cookMinutes: 10,
    servings: 4,
    pictures: ['chicken-cups'],
    text: `
      - 3 tbsp olive oil
      - 1 1/2 lb boneless chicken thighs
      - 2 tsp smoked paprika
      - 1 tsp salt
      - 2 tomatoes, diced
      - 2 avocados, diced
      - 1 lime, juiced
      - 1 head romaine lettuce
      Cut the [chicken thighs] into small cubes, and fry them in the [olive oil] with the [paprika] and the [salt], 8 minutes.
      Stir the [tomatoes] and the [avocados] into the [lime] juice.
      Fill the leaves of the [lettuce] with the chicken, and spoon the avocado over it.
    `,
  }),
  recipe({
    title: 'Lemon Chicken Skewers with Zucchini',
    description: 'From the grill in summer, from a hot pan for the rest of the year.',
    publisher: 'Olive Court',
    course: 'Main Dishes',
    cuisine: 'Greek',
    techniques: ['Grilling'],
    diets: ['Keto', 'Low Carb', 'Mediterranean', 'Paleo', 'Whole 30'],
    prepMinutes: 20,
    cookMinutes: 12,
    servings: 4,
    pictures: ['chicken-skewers'],
    text: `
      - 2 lb boneless chicken thighs
      - 1/4 cup olive oil
      - 1 lemon, juiced
      - 2 cloves garlic, minced
      - 2 tsp oregano
      - 1 tsp salt
      - 2 zucchini, in thick slices
      - 1 red bell pepper, in squares
      Cut the [chicken thighs] into cubes, and turn them in the [olive oil] with the [lemon] juice, the [garlic], the [oregano] and the [salt].
      Thread them onto 8 skewers, with the [zucchini] and the [bell pepper] between them.
      Grill the skewers for 12 minutes, and turn them every few minutes, so that each side gets its stripes.
    `,
  }),
  recipe({
    title: 'Steak Salad with Tomatoes and Avocado',
    description: 'The steak rests while you dress the leaves. Then its juices finish the dressing.',
    publisher: 'Hearthside Kitchen',
    course: 'Salads',
    cuisine: 'American',
    techniques: ['Grilling'],
    diets: ['Keto', 'Low Carb', 'Paleo', 'Whole 30'],
    prepMinutes: 15,
    cookMinutes: 8,
    servings: 4,
    pictures: ['steak-salad'],
    text: `
      - 1 1/2 lb steak
      - 1/4 cup olive oil
      - 1 tsp salt
      - 6 cups salad greens
      - 1 cup cherry tomatoes, halved
      - 1 cucumber, sliced
      - 1 avocado, sliced
      - 1 lemon, juiced
      Rub the [steak] with a spoonful of the [olive oil] and the [salt]. Grill it for 4 minutes on each side, and let it rest.
      Toss the [salad greens], the [cherry tomatoes] and the [cucumber] with the [lemon] juice and the rest of the oil.
      Slice the steak across its grain, and lay it on the salad with the [avocado].
    `,
  }),
  recipe({
    title: 'Pork Tenderloin with Garlic Green Beans',
    description: 'One pan, two rounds: first the pork, then the beans in what they leave behind.',
    publisher: 'Hearthside Kitchen',
    course: 'Main Dishes',
    cuisine: 'American',
    techniques: ['Pan Frying'],
    diets: ['Keto', 'Low Carb', 'Paleo', 'Whole 30'],
    prepMinutes: 10,
    cookMinutes: 20,
    servings: 4,
    pictures: ['pork-beans'],
    text: `
      - 2 lb pork tenderloin, in thick slices
      - 1/4 cup olive oil
      - 1 tsp salt
      - 1 lb green beans
      - 4 cloves garlic, sliced
      - 1 lemon, in wedges
      Fry the [pork tenderloin] in the [olive oil] with the [salt], 5 minutes on each side, and keep them warm.
      Put the [green beans] into the same pan with a splash of water, and cover them for 5 minutes.
      Add the [garlic] and fry both for 3 minutes without the lid. Serve the pork on the beans, with the [lemon].
    `,
  }),
];
