import { recipe } from './notation.ts';

/** For families with a nut allergy, and for schools that allow no nuts. Most are vegetarian. */
export const withoutNuts = [
  recipe({
    title: 'Lentil Bolognese',
    description: 'Simmers like the one with meat, and nobody asks where it is.',
    publisher: 'Weeknight Club',
    course: 'Main Dishes',
    cuisine: 'Italian',
    techniques: ['Simmering'],
    diets: ['Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 35,
    servings: 4,
    pictures: ['lentil-bolognese'],
    text: `
      - 2 tbsp olive oil
      - 1 onion, finely diced
      - 2 carrots, finely diced
      - 2 stalks celery, finely diced
      - 3 cloves garlic, minced
      - 2 tbsp tomato paste
      - 1 cup dried lentils
      - 1 can crushed tomatoes = canned tomatoes
      - 2 cups vegetable broth
      - 1 tsp thyme
      - 1 tsp salt
      - 12 oz spaghetti
      - 1 handful basil
      Soften the [onion], the [carrots] and the [celery] in the [olive oil] for 8 minutes. Stir in the [garlic] and the [tomato paste] and let them darken for 2 minutes.
      Add the [lentils], the [tomatoes], the [vegetable broth] and the [thyme]. Cover the pot and simmer for 25 minutes, until the lentils are soft. Season with the [salt].
      Cook the [spaghetti] as its package says, and keep a cup of its water.
      Loosen the sauce with some of that water, turn the spaghetti in it, and tear the [basil] over the plates.
    `,
  }),
  recipe({
    title: 'Potato and Pea Curry',
    description: 'Creamy without cream or coconut: a few potatoes melt into the sauce.',
    publisher: 'Lantern Street',
    course: 'Main Dishes',
    cuisine: 'Indian',
    techniques: ['Simmering'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 30,
    servings: 4,
    pictures: ['potato-pea-curry'],
    text: `
      - 3 tbsp vegetable oil
      - 1 onion, diced
      - 3 cloves garlic, minced
      - 1 tbsp ginger, grated
      - 1 tbsp curry powder
      - 1 1/2 lb potatoes, in bites
      - 1 can diced tomatoes = canned tomatoes
      - 1 tsp salt
      - 2 cups frozen peas
      - 1 tsp garam masala
      - 1 1/2 cups rice
      - 1 handful cilantro
      Brown the [onion] in the [vegetable oil] for 6 minutes. Add the [garlic], the [ginger] and the [curry powder] for 1 minute.
      Stir in the [potatoes], the [tomatoes], the [salt] and 1 1/2 cups of water. Cover and simmer for 20 minutes. Meanwhile, cook the [rice] as its package says.
      Crush a few potatoes against the pot, add the [peas] and the [garam masala], and let it bubble for 3 minutes.
      Serve it over the rice, under the [cilantro].
    `,
  }),
  recipe({
    title: 'Black Bean Tacos with Corn and Avocado',
    description: 'Everything goes on the table in bowls, and everybody builds their own.',
    publisher: 'Magnolia Porch',
    course: 'Main Dishes',
    cuisine: 'Mexican',
    techniques: ['Pan Frying'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 10,
    servings: 4,
    pictures: ['bean-tacos'],
    text: `
      - 2 tbsp olive oil
      - 1 red onion, diced
      - 2 tsp cumin
      - 1 tsp chili powder
      - 2 cans black beans, drained
      - 1 1/2 cups corn
      - 1/2 tsp salt
      - 2 limes
      - 12 corn tortillas
      - 2 avocados, sliced
      - 2 cups cabbage, shredded
      - 1 handful cilantro
      Soften the [onion] in the [olive oil] for 4 minutes. Stir in the [cumin] and the [chili powder], then the [black beans], the [corn] and the [salt], and let everything get hot.
      Crush a third of the beans, so that they hold together, and add the juice of one of the [limes].
      Warm the [tortillas] in a dry pan, a minute for each side.
      Fill them with the beans, the [cabbage], the [avocados] and the [cilantro]. Serve them with the other lime, in wedges.
    `,
  }),
  recipe({
    title: 'Baked Potatoes with Broccoli and Cheddar',
    description: 'The oven does the work. Children do the topping.',
    publisher: 'Little Plate Diary',
    course: 'Main Dishes',
    cuisine: 'American',
    techniques: ['Baking'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 60,
    servings: 4,
    pictures: ['baked-potatoes'],
    text: `
      - 4 large potatoes = potatoes
      - 1 tbsp olive oil
      - 1 tsp salt
      - 4 cups broccoli, in small florets
      - 2 tbsp butter
      - 1/2 cup sour cream
      - 1 1/2 cups cheddar, grated
      - 2 tbsp chives, chopped
      Heat the oven to 400 °F. Prick the [potatoes], rub them with the [olive oil] and half of the [salt], and bake them on the rack for 50 minutes, until a knife slides in.
      Steam the [broccoli] for 4 minutes.
      Cut the potatoes open, loosen them with a fork, and work in the [butter], the other salt and half of the [sour cream].
      Pile on the broccoli and the [cheddar], and bake them for another 8 minutes. Top them with the last of the cream and the [chives].
    `,
  }),
  recipe({
    title: 'One-Pan Chicken and Rice with Peas',
    description: 'One pan, one spoon, and hardly anybody who doesn’t like it.',
    publisher: 'Copper Pot Kitchen',
    course: 'Main Dishes',
    cuisine: 'Spanish',
    techniques: ['Simmering'],
    diets: ['Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 35,
    servings: 4,
    pictures: ['chicken-rice'],
    text: `
      - 1 1/2 lb boneless chicken thighs
      - 1 tsp salt
      - 2 tsp paprika
      - 2 tbsp olive oil
      - 1 onion, diced
      - 1 red bell pepper, diced
      - 3 cloves garlic, minced
      - 1 1/2 cups rice
      - 3 cups chicken broth
      - 1 cup frozen peas
      - 1 lemon, in wedges
      Season the [chicken] with the [salt] and the [paprika]. Brown it in the [olive oil] for 4 minutes on each side, and lift it out.
      Soften the [onion] and the [bell pepper] in the same pan for 5 minutes. Stir in the [garlic] and the [rice] for 1 minute.
      Pour in the [chicken broth], lay the chicken on top, cover the pan and let it simmer for 18 minutes.
      Scatter the [peas] over it, cover it again and take it off the heat for 5 minutes. Serve it with the [lemon].
    `,
  }),
  recipe({
    title: 'Apple and Cinnamon Oatmeal',
    description: 'Smells like a pie, and is ready before the first of you is dressed.',
    publisher: 'Hearthside Letters',
    course: 'Breakfast and Brunch',
    cuisine: 'American',
    techniques: ['Simmering'],
    diets: ['Mediterranean'],
    prepMinutes: 5,
    cookMinutes: 10,
    servings: 2,
    pictures: ['apple-oatmeal'],
    text: `
      - 1 cup rolled oats
      - 2 cups oat milk
      - 2 apples, diced
      - 1 tsp cinnamon
      - 2 tbsp raisins
      - 2 tbsp pumpkin seeds
      - 1 tbsp maple syrup
      Simmer the [oats], half of the [apples], the [cinnamon] and the [raisins] in the [oat milk] for 7 minutes. Stir now and then.
      Toast the [pumpkin seeds] in a dry pan, until they pop.
      Top the bowls with the other apples, the seeds and the [maple syrup].
    `,
  }),
  recipe({
    title: 'Pumpkin Seed Oat Bars',
    description: 'Chewy, not too sweet, and welcome in every lunch box.',
    publisher: 'Fork & Fern',
    course: 'Snacks',
    techniques: ['Baking'],
    diets: ['Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 25,
    servings: 12,
    pictures: ['oat-bars'],
    text: `
      - 3 bananas, ripe
      - 1/3 cup maple syrup
      - 1/4 cup vegetable oil
      - 2 1/2 cups rolled oats
      - 3/4 cup pumpkin seeds
      - 1/2 cup raisins
      - 1 tsp cinnamon
      - 1/4 tsp salt
      Heat the oven to 350 °F. Mash the [bananas] with the [maple syrup] and the [vegetable oil].
      Stir in the [oats], the [pumpkin seeds], the [raisins], the [cinnamon] and the [salt].
      Press the mixture into a lined 8-inch pan and bake it for 25 minutes, until its edges are brown.
      Let it cool in the pan before you cut it. The bars keep for five days.
    `,
  }),
];
