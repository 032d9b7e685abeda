import { recipe } from './notation.ts';

/** Recipes without milk, eggs, grains, soy and nuts. */
export const plainCooking = [
  recipe({
    title: 'Turkey and Apple Breakfast Skillet',
    description: 'For mornings that begin hungry. It keeps for three days and warms up well.',
    publisher: 'Fork & Fern',
    course: 'Breakfast and Brunch',
    cuisine: 'American',
    techniques: ['Pan Frying'],
    diets: ['Paleo', 'Whole 30'],
    prepMinutes: 10,
    cookMinutes: 20,
    servings: 4,
    pictures: ['turkey-skillet'],
    text: `
      - 2 tbsp olive oil
      - 2 sweet potatoes, in small cubes
      - 1 1/2 lb ground turkey
      - 2 tsp thyme
      - 1 tsp salt
      - 2 apples, diced
      - 4 cups spinach
      Heat the [olive oil] in a wide pan and fry the [sweet potatoes] for 8 minutes, until their edges brown.
      Push them aside, add the [ground turkey], [thyme] and [salt], and break up the meat while it fries for 6 minutes.
      Stir in the [apples] for 3 minutes: they should be warm and still crisp. Fold in the [spinach] until it wilts.
    `,
  }),
  recipe({
    title: 'Quinoa Porridge with Apples and Pumpkin Seeds',
    description:
      'Cooked in water, creamy all the same, and safe for nearly everybody at the table.',
    publisher: 'Little Plate Diary',
    course: 'Breakfast and Brunch',
    cuisine: 'American',
    techniques: ['Simmering'],
    diets: ['Mediterranean'],
    prepMinutes: 5,
    cookMinutes: 20,
    servings: 4,
    pictures: ['quinoa-porridge'],
    text: `
      - 1 1/2 cups quinoa, rinsed
      - 1/4 tsp salt
      - 1 tsp cinnamon
      - 3 apples, in thin wedges
      - 1/4 cup maple syrup
      - 1/2 cup pumpkin seeds
      Bring the [quinoa], [salt] and half of the [cinnamon] to a boil in 3 1/2 cups of water and simmer it for 15 minutes, until it is soft and a little soupy.
      Meanwhile warm the [apples] in a pan with the [maple syrup] and the rest of the cinnamon for 5 minutes.
      Serve the porridge with the apples on top and the [pumpkin seeds] over everything.
    `,
  }),
  recipe({
    title: 'Chicken Salad with Grapes and Avocado',
    description: 'The avocado does what mayonnaise would do. Good in a lunch box, better cold.',
    publisher: 'Fork & Fern',
    course: 'Salads',
    cuisine: 'American',
    techniques: ['Pan Frying', 'Assembling'],
    diets: ['Paleo', 'Whole 30'],
    prepMinutes: 10,
    cookMinutes: 12,
    servings: 4,
    pictures: ['chicken-grape-salad'],
    text: `
      - 1 1/2 lb chicken breasts
      - 2 tbsp olive oil
      - 1 tsp salt
      - 2 avocados
      - 1 lemon, juiced
      - 3 stalks celery, sliced
      - 2 cups grapes, halved
      - 4 cups salad greens
      Fry the [chicken breasts] in the [olive oil] with half of the [salt], 6 minutes on each side. Let them rest and dice them.
      Mash one of the [avocados] with the [lemon] juice and the rest of the salt, and dice the other one.
      Fold in the chicken, the [celery] and the [grapes], and serve it on the [salad greens].
    `,
  }),
  recipe({
    title: 'Beef and Zucchini Skillet',
    description: 'Everything that a taco is about, without the taco. One pan, 25 minutes.',
    publisher: 'Casa Limón',
    course: 'Main Dishes',
    cuisine: 'Mexican',
    techniques: ['Pan Frying'],
    diets: ['Paleo', 'Whole 30', 'Low Carb'],
    prepMinutes: 10,
    cookMinutes: 15,
    servings: 4,
    pictures: ['beef-zucchini'],
    text: `
      - 1 tbsp olive oil
      - 1 1/2 lb ground beef
      - 1 onion, diced
      - 2 bell peppers, diced
      - 2 tsp cumin
      - 2 tsp smoked paprika
      - 1 tsp salt
      - 3 zucchini, in half moons
      - 1 cup cherry tomatoes
      - 1 avocado, sliced
      Heat the [olive oil] and brown the [ground beef] in it for 5 minutes without stirring much.
      Add the [onion], [bell peppers], [cumin], [paprika] and [salt] for 4 minutes.
      Stir in the [zucchini] and the [cherry tomatoes] for another 5 minutes, so that they keep some bite. Serve it with the [avocado].
    `,
  }),
  recipe({
    title: 'Chicken Thighs with Root Vegetables',
    description: 'The vegetables roast in what the chicken leaves behind. The oven does the rest.',
    publisher: 'Hearthside Kitchen',
    course: 'Main Dishes',
    cuisine: 'American',
    techniques: ['Roasting'],
    diets: ['Paleo', 'Whole 30'],
    prepMinutes: 15,
    cookMinutes: 45,
    servings: 4,
    pictures: ['chicken-roots'],
    text: `
      - 2 lb chicken thighs
      - 4 carrots, in thick sticks
      - 2 sweet potatoes, in wedges
      - 3 beets, in wedges
      - 1 red onion, in wedges
      - 3 tbsp olive oil
      - 2 tbsp rosemary
      - 1 1/2 tsp salt
      - 1 lemon, sliced
      Heat the oven to 425°F (220°C).
      Toss the [carrots], [sweet potatoes], [beets] and [onion] with the [olive oil], half of the [rosemary] and half of the [salt] on a large tray.
      Lay the [chicken thighs] on top, skin up, with the rest of the rosemary and salt and the [lemon].
      Roast everything for 45 minutes, until the skin is crisp and the vegetables are soft.
    `,
  }),
  recipe({
    title: 'Pork Medallions with Cabbage and Pears',
    description: 'Sweet, sour and crisp: an autumn evening that fits into one pan.',
    publisher: 'Hearthside Kitchen',
    course: 'Main Dishes',
    cuisine: 'American',
    techniques: ['Pan Frying'],
    diets: ['Paleo', 'Whole 30'],
    prepMinutes: 10,
    cookMinutes: 25,
    servings: 4,
    pictures: ['pork-cabbage'],
    text: `
      - 1 1/2 lb pork tenderloin, in thick slices
      - 1 1/2 tsp salt
      - 3 tbsp olive oil
      - 1 cabbage, sliced
      - 2 tbsp vinegar
      - 1 tbsp thyme
      - 2 pears, in wedges
      Rub the slices of [pork tenderloin] with half of the [salt]. Fry them in the [olive oil] for 3 minutes on each side, and keep them warm.
      Cook the [cabbage] in the same pan with the [vinegar], [thyme] and the rest of the salt for 12 minutes.
      Add the [pears] and lay the meat on top for the last 4 minutes.
    `,
  }),
];
