import { recipe } from './notation.ts';

export const salads = [
  recipe({
    title: 'Village Greek Salad',
    description:
      'No lettuce, big pieces, good oil. Leave the feta whole and let everyone break off their share.',
    publisher: 'Olive Court',
    course: 'Salads',
    cuisine: 'Greek',
    techniques: ['Assembling'],
    diets: ['Mediterranean', 'Low Carb'],
    prepMinutes: 12,
    cookMinutes: 0,
    servings: 4,
    pictures: ['greek-salad'],
    text: `
      - 4 ripe tomatoes, in wedges
      - 1 cucumber, in thick slices
      - 1 green bell pepper, in rings
      - 1/2 red onion, thinly sliced
      - 1/2 cup kalamata olives
      - 7 oz feta, in one piece
      - 1 tsp dried oregano
      - 1 tbsp red wine vinegar
      - 1/4 cup olive oil
      - 1 pinch salt
      Put the [tomatoes] in a wide bowl, sprinkle them with the [salt] and wait 5 minutes: their juice becomes half of the dressing.
      Add the [cucumber], [bell pepper], [onion] and [olives]. Toss with the [vinegar] and half of the [olive oil].
      Lay the [feta] on top, rub the [oregano] over it between your fingers and pour on the rest of the oil.
    `,
  }),
  recipe({
    title: 'Chicken Caesar Salad',
    description: 'The real dressing takes three minutes, and you’ll never buy the bottle again.',
    publisher: 'Copper Pot Kitchen',
    course: 'Salads',
    cuisine: 'American',
    techniques: ['Pan Frying', 'Assembling'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 15,
    servings: 4,
    pictures: ['caesar-salad'],
    text: `
      # For the dressing
      - 4 anchovies, finely chopped
      - 1 clove garlic, crushed
      - 1/2 cup mayonnaise
      - 1 tbsp lemon juice = lemons
      - 1 tsp dijon mustard
      - 1/4 cup parmesan, finely grated
      Crush the [anchovies] and the [garlic] to a paste. Whisk in the [mayonnaise], [lemon juice], [mustard] and [parmesan], and a spoon of water if it is too thick.
      # For the salad
      - 2 chicken breasts = chicken breast
      - 2 tbsp olive oil
      - 1/2 tsp salt
      - 3 slices sourdough bread, in cubes
      - 1 head romaine lettuce, in bite-sized pieces
      - 1/4 cup parmesan, in shavings
      Rub the [chicken breasts] with half of the [olive oil] and the [salt]. Fry them for 5 to 6 minutes on each side (165 °F inside) and let them rest for 5 minutes before you slice them.
      Fry the [bread] in the same pan with the rest of the oil until crisp all over.
      Toss the [lettuce] with the dressing until each leaf is coated. Add the chicken, the croutons and the shavings of [parmesan].
    `,
  }),
  recipe({
    title: 'Tabbouleh',
    description:
      'A herb salad with a little bulgur, not the other way around. The sharper the knife, the better the salad.',
    publisher: 'Olive Court',
    course: 'Salads',
    cuisine: 'Mediterranean',
    techniques: ['Assembling'],
    diets: ['Mediterranean'],
    prepMinutes: 25,
    cookMinutes: 0,
    servings: 4,
    pictures: ['tabbouleh'],
    text: `
      - 1/4 cup fine bulgur
      - 3 firm tomatoes, finely diced
      - 3 bunches parsley
      - 1 bunch mint
      - 4 green onions, thinly sliced
      - 1/3 cup lemon juice = lemons
      - 1/3 cup olive oil
      - 1 tsp salt
      - 1 pinch cinnamon
      Stir the [bulgur] into the diced [tomatoes] and let it soften in their juice while you do the rest.
      Wash the [parsley] and the [mint], dry them thoroughly and chop them finely in one go. Chopped twice they turn black.
      Mix everything with the [green onions], [lemon juice], [olive oil], [salt] and [cinnamon]. Serve within the hour.
    `,
  }),
  recipe({
    title: 'Salade Niçoise',
    description:
      'A whole lunch from Provence on one platter. Everything can be cooked in the same pot, one after the other.',
    publisher: 'Petit Marché',
    course: 'Salads',
    cuisine: 'French',
    techniques: ['Boiling', 'Assembling'],
    diets: ['Mediterranean'],
    prepMinutes: 20,
    cookMinutes: 25,
    servings: 4,
    pictures: ['nicoise-salad'],
    text: `
      - 1 lb small potatoes
      - 2 cups green beans, trimmed
      - 4 eggs
      - 2 tbsp red wine vinegar
      - 1 tbsp dijon mustard
      - 1/3 cup olive oil
      - 1/2 tsp salt
      - 1 head lettuce
      - 2 cans tuna, drained
      - 3 tomatoes, quartered
      - 1/3 cup black olives
      - 4 anchovies (optional)
      Boil the [potatoes] in salted water until tender, about 15 minutes. Scoop them out, halve them and sprinkle them with 1 tablespoon of the [vinegar] while they are hot.
      Boil the [green beans] in the same water for 4 minutes and cool them in cold water. Then boil the [eggs] for 8 minutes, peel and quarter them.
      Shake the rest of the vinegar with the [mustard], [olive oil] and [salt] in a jar.
      Line a platter with the [lettuce]. Set the [tuna], [tomatoes], potatoes, beans, eggs, [olives] and [anchovies] on it in groups, and pour the dressing over everything at the table.
    `,
  }),
  recipe({
    title: 'Watermelon Salad with Feta and Mint',
    description: 'Sweet, salty and cold, for days when the oven stays off.',
    publisher: 'Little Plate Diary',
    course: 'Salads',
    cuisine: 'Mediterranean',
    techniques: ['Assembling'],
    diets: ['Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 0,
    servings: 4,
    pictures: ['watermelon-salad'],
    text: `
      - 6 cups watermelon, in cubes
      - 1/4 red onion, in thin rings
      - 1 lime, juiced
      - 2 tbsp olive oil
      - 1 cup feta, in pieces
      - 1 handful mint, torn
      - 1 pinch black pepper
      Soak the [onion] in the [lime] juice for 5 minutes. It turns pink and mild.
      Spread the [watermelon] on a cold plate. Add the onion with its juice, the [feta] and the [mint].
      Finish with the [olive oil] and the [black pepper] and serve at once.
    `,
  }),
  recipe({
    title: 'Quinoa Bowl with Roasted Sweet Potato',
    description: 'Lunch for the next three days. Keep the dressing apart and it stays fresh.',
    publisher: 'Fork & Fern',
    course: 'Salads',
    techniques: ['Roasting', 'Assembling'],
    diets: ['Mediterranean'],
    prepMinutes: 15,
    cookMinutes: 25,
    servings: 4,
    pictures: ['quinoa-bowl'],
    text: `
      # For the bowl
      - 2 sweet potatoes, in cubes
      - 1 can chickpeas, drained
      - 2 tbsp olive oil
      - 1 tsp smoked paprika
      - 1 tsp salt
      - 1 cup quinoa, rinsed
      - 4 handfuls kale, torn
      - 1 avocado, sliced
      Heat the oven to 425 °F. Toss the [sweet potatoes] and the [chickpeas] with the [olive oil], [paprika] and half of the [salt] and roast them for 25 minutes.
      Simmer the [quinoa] in 1 3/4 cups of water with the rest of the salt for 14 minutes, covered. Let it stand for 5 minutes.
      Rub the [kale] with a drop of oil until it softens. Fill four bowls with everything and add the [avocado].
      # For the dressing
      - 1/4 cup tahini
      - 1 lemon, juiced
      - 1 tbsp maple syrup
      - 1 pinch salt
      Whisk the [tahini], [lemon] juice, [maple syrup] and [salt] with 3 tablespoons of cold water until pale and pourable. Drizzle it over the bowls.
    `,
  }),
];
