import { recipe } from './notation.ts';

/** Main dishes without meat or fish. */
export const vegetables = [
  recipe({
    title: 'Chana Masala',
    description:
      'Chickpeas from the can, spices from the shelf: dinner from an empty refrigerator.',
    publisher: 'Marigold Lane',
    course: 'Main Dishes',
    cuisine: 'Indian',
    techniques: ['Simmering'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 30,
    servings: 4,
    pictures: ['chana-masala'],
    text: `
      - 3 tbsp vegetable oil
      - 2 onions, finely diced
      - 4 cloves garlic, minced
      - 1 tbsp ginger, grated
      - 1 green chili pepper, minced
      - 2 tsp cumin
      - 2 tsp ground coriander
      - 1 tsp turmeric
      - 2 tsp garam masala
      - 1 can canned tomatoes, 28 ounces
      - 2 cans chickpeas, drained
      - 1 tsp salt
      - 1 tbsp lemon juice = lemons
      - 1 handful cilantro
      Heat the [vegetable oil] and brown the [onions] well, about 10 minutes. Add the [garlic], [ginger] and [chili pepper] for 1 minute.
      Stir in the [cumin], [ground coriander], [turmeric] and half of the [garam masala]. When they smell toasted, add the [tomatoes] and cook until the oil separates, about 8 minutes.
      Add the [chickpeas], the [salt] and 1 cup of water and simmer for 10 minutes. Crush a few chickpeas against the side to thicken the sauce.
      Finish with the [lemon juice], the rest of the garam masala and the [cilantro].
    `,
  }),
  recipe({
    title: 'Margherita Pizza',
    description: 'A dough that rises while you sleep, and an oven as hot as it goes.',
    publisher: 'Nonna’s Notebook',
    course: 'Main Dishes',
    cuisine: 'Italian',
    techniques: ['Baking'],
    diets: [],
    prepMinutes: 25,
    cookMinutes: 10,
    restMinutes: 780,
    servings: 4,
    pictures: ['pizza', 'pizza-dough'],
    tips: {
      about: 'mozzarella',
      answers: {
        'How does the middle stay crisp?':
          'Tear the mozzarella an hour ahead and let it drain on a towel.',
        'I have no pizza stone. What now?':
          'Turn a heavy baking sheet upside down and heat it with the oven: it is nearly as good.',
      },
    },
    text: `
      # For the dough
      - 4 cups bread flour
      - 2 tsp salt
      - 1/2 tsp instant yeast
      - 1 tbsp olive oil
      Stir the [flour], [salt] and [yeast] with 1 1/2 cups of cold water and the [olive oil] until no dry flour is left. Cover it and leave it on the counter overnight, for 12 hours.
      Divide the dough into 4 balls and let them rest under a towel for an hour.
      # For the topping
      - 1 can crushed tomatoes, 28 ounces = canned tomatoes
      - 1/2 tsp salt
      - 12 oz fresh mozzarella, torn and drained
      - 2 tbsp olive oil
      - 1 handful basil
      Heat the oven to 500 °F for at least 30 minutes. Stir the [tomatoes] and the [salt] together: this sauce isn’t cooked.
      Stretch a ball with your hands from the middle outwards and leave the rim thick. Spread 4 spoons of sauce on it and a quarter of the [mozzarella].
      Bake for 7 to 9 minutes, until the rim has dark blisters. Add the [basil] and the [olive oil] and start the next one.
    `,
  }),
  recipe({
    title: 'Peppers Stuffed with Quinoa and Black Beans',
    description: 'Colorful, filling, and happy to wait in the refrigerator until you come home.',
    publisher: 'Fork & Fern',
    course: 'Main Dishes',
    cuisine: 'Mexican',
    techniques: ['Baking'],
    diets: [],
    prepMinutes: 20,
    cookMinutes: 45,
    servings: 4,
    pictures: ['stuffed-peppers'],
    text: `
      - 3/4 cup quinoa, rinsed
      - 4 large bell peppers
      - 2 tbsp olive oil
      - 1 onion, diced
      - 2 cloves garlic, minced
      - 1 tbsp chili powder
      - 1 can black beans, drained
      - 1 cup corn
      - 1 cup salsa
      - 1 tsp salt
      - 1 cup cheddar, grated
      - 1 handful cilantro
      Heat the oven to 375 °F. Simmer the [quinoa] in 1 1/3 cups of water for 14 minutes, covered.
      Halve the [bell peppers] lengthwise, take out the seeds, brush them with half of the [olive oil] and bake them for 10 minutes.
      Soften the [onion] in the rest of the oil. Add the [garlic] and the [chili powder], then the [black beans], [corn], [salsa], [salt] and the quinoa.
      Fill the peppers, cover them with the [cheddar] and bake for 20 minutes. Scatter the [cilantro] on top.
    `,
  }),
  recipe({
    title: 'Pressure Cooker Black Bean Chili',
    description:
      'Thirty minutes that taste like an afternoon. Cocoa gives it depth; nobody will guess.',
    publisher: 'Weeknight Club',
    course: 'Main Dishes',
    cuisine: 'American',
    techniques: ['Pressure Cooking'],
    diets: [],
    prepMinutes: 12,
    cookMinutes: 25,
    servings: 6,
    pictures: ['chili'],
    text: `
      - 2 tbsp olive oil
      - 1 large onion, diced
      - 2 bell peppers, diced
      - 4 cloves garlic, minced
      - 3 tbsp chili powder
      - 1 tbsp cumin
      - 1 tbsp cocoa powder
      - 2 cans black beans, drained
      - 1 can kidney beans, drained
      - 1 can crushed tomatoes, 28 ounces = canned tomatoes
      - 1 1/2 cups vegetable broth
      - 1 tsp salt
      - 1 lime, juiced
      Soften the [onion] and the [bell peppers] in the [olive oil] in the open pressure cooker for 6 minutes. Stir in the [garlic], [chili powder], [cumin] and [cocoa powder] for 1 minute.
      Pour in the [vegetable broth] and scrape the bottom. Add the [black beans], [kidney beans] and [salt] and put the [tomatoes] on top without stirring.
      Close the lid and cook at high pressure for 10 minutes. Let the pressure drop by itself for 5 minutes, then release the rest.
      Stir in the [lime] juice.
    `,
  }),
  recipe({
    title: 'Zucchini Noodles with Pesto and Burst Tomatoes',
    description: 'All the pleasure of pasta on a night when you want to feel light.',
    publisher: 'Little Plate Diary',
    course: 'Main Dishes',
    cuisine: 'Italian',
    techniques: ['Sautéing'],
    diets: ['Keto', 'Low Carb'],
    prepMinutes: 8,
    cookMinutes: 6,
    servings: 2,
    pictures: ['zucchini-noodles'],
    text: `
      - 3 zucchini
      - 1 tbsp olive oil
      - 1 cup cherry tomatoes
      - 1/4 cup pesto
      - 2 oz mozzarella, torn
      - 1 tbsp pine nuts, toasted
      Cut the [zucchini] into long strands with a spiral cutter or a julienne peeler.
      Heat the [olive oil] over high heat and shake the [tomatoes] in it until they burst, about 3 minutes.
      Add the zucchini for 90 seconds, no longer, or they weep. Take the pan off the heat and fold in the [pesto]. Top with the [mozzarella] and the [pine nuts].
    `,
  }),
];
