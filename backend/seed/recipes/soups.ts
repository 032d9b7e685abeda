import { recipe } from './notation.ts';

export const soups = [
  recipe({
    title: 'Roasted Tomato Soup with Basil',
    description:
      'The oven does the work: forty minutes of heat turn plain tomatoes into a soup that tastes of August.',
    publisher: 'Copper Pot Kitchen',
    course: 'Soups',
    cuisine: 'Italian',
    techniques: ['Roasting', 'Blending'],
    diets: ['Paleo', 'Whole 30', 'Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 50,
    servings: 4,
    pictures: ['tomato-soup'],
    text: `
      - 3 lb ripe tomatoes, halved
      - 2 onions, cut in wedges
      - 8 cloves garlic, unpeeled
      - 1/4 cup olive oil
      - 1 tsp salt
      - 2 cups vegetable broth
      - 1 tbsp balsamic vinegar
      - 2 handfuls basil
      Heat the oven to 400 °F. Spread the [tomatoes], cut side up, with the [onions] and the [garlic] on a sheet. Sprinkle with 3 tablespoons of the [olive oil] and the [salt].
      Roast for 40 minutes, until the edges blacken here and there.
      Press the garlic out of its skins into a pot. Add the vegetables with all their juices, the [vegetable broth] and most of the [basil]. Simmer for 5 minutes.
      Blend until silky and season with the [balsamic vinegar]. Serve with the rest of the olive oil and basil.
    `,
  }),
  recipe({
    title: 'Grandmother’s Chicken Noodle Soup',
    description: 'Clear broth, tender chicken, plenty of dill. For colds, rain and Mondays.',
    publisher: 'Hearthside Letters',
    course: 'Soups',
    cuisine: 'American',
    techniques: ['Simmering'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 45,
    servings: 6,
    pictures: ['chicken-noodle-soup'],
    text: `
      - 1 tbsp olive oil
      - 1 onion, diced
      - 3 carrots, sliced
      - 3 stalks celery, sliced
      - 3 cloves garlic, minced
      - 1 1/2 lb chicken thighs
      - 8 cups chicken broth
      - 2 bay leaves
      - 1 tsp salt
      - 6 oz spaghetti, broken in short pieces
      - 1/2 lemon, juiced
      - 1 handful dill, chopped
      Heat the [olive oil] in a large pot. Sweat the [onion], [carrots] and [celery] for 8 minutes without browning them. Add the [garlic] for the last one.
      Add the [chicken thighs], [chicken broth], [bay leaves] and [salt]. Bring it to a bare simmer, skim it, and cook for 25 minutes with the lid ajar.
      Lift out the chicken and pull it apart with two forks.
      Boil the [spaghetti] in the soup until just tender, about 8 minutes. Return the chicken.
      Take out the bay leaves and finish with the [lemon] juice and the [dill].
    `,
  }),
  recipe({
    title: 'Butternut Squash Soup with Coconut and Ginger',
    description:
      'Velvet in a bowl, with a little heat at the end. Toasted pumpkin seeds give it something to bite on.',
    publisher: 'Fork & Fern',
    course: 'Soups',
    techniques: ['Simmering', 'Blending'],
    diets: ['Paleo', 'Whole 30'],
    prepMinutes: 15,
    cookMinutes: 30,
    servings: 4,
    pictures: ['squash-soup'],
    text: `
      - 2 tbsp coconut oil
      - 1 onion, chopped
      - 2 tbsp ginger, grated
      - 2 cloves garlic, chopped
      - 1 butternut squash, peeled and cubed
      - 3 cups vegetable broth
      - 1 can coconut milk
      - 1 tsp salt
      - 1 lime, juiced
      - 1/4 cup pumpkin seeds, toasted
      - 1 pinch red pepper flakes
      Melt the [coconut oil] in a pot over medium heat and soften the [onion] for 6 minutes. Stir in the [ginger] and the [garlic] until they smell good.
      Add the [squash], the [vegetable broth] and the [salt]. Cover and simmer for 20 minutes, until a knife meets no resistance.
      Keep back 4 tablespoons of the [coconut milk], pour the rest into the pot and blend until completely smooth.
      Season with the [lime] juice. Serve with a swirl of coconut milk, the [pumpkin seeds] and the [red pepper flakes].
    `,
  }),
  recipe({
    title: 'Weeknight Miso Ramen',
    description:
      'A deep broth without the long night: miso, ginger and a spoon of tahini do what bones do in twelve hours.',
    publisher: 'Lantern Street',
    course: 'Soups',
    cuisine: 'Japanese',
    techniques: ['Simmering', 'Boiling'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 20,
    servings: 2,
    pictures: ['miso-ramen', 'miso-ramen-egg'],
    text: `
      # For the bowls
      - 2 eggs
      - 6 oz ramen noodles
      - 2 heads baby bok choy, halved
      - 1 cup corn
      - 2 green onions, sliced
      - 1 tsp sesame seeds
      Boil the [eggs] for 7 minutes, cool them in cold water, peel and halve them.
      Cook the [noodles] in the same pot as the package says. Add the [bok choy] for the last 2 minutes. Drain.
      # For the broth
      - 1 tbsp sesame oil
      - 1 tbsp ginger, grated
      - 2 cloves garlic, grated
      - 6 mushrooms, sliced
      - 4 cups vegetable broth
      - 3 tbsp white miso
      - 1 tbsp tahini
      - 1 tbsp soy sauce
      Heat the [sesame oil] and fry the [ginger], [garlic] and [mushrooms] for 3 minutes. Pour in the [vegetable broth] and simmer for 8 minutes.
      Whisk the [miso] and the [tahini] with a ladle of hot broth until smooth. Take the pot off the heat, then stir them in with the [soy sauce]: boiling would dull the miso.
      Share the noodles and the bok choy between two warm bowls and fill them with broth. Top with the eggs, [corn], [green onions] and [sesame seeds].
    `,
  }),
  recipe({
    title: 'Minestrone with White Beans',
    description:
      'Whatever the garden or the drawer gives. A rind of Parmesan in the pot is an old and good trick.',
    publisher: 'Nonna’s Notebook',
    course: 'Soups',
    cuisine: 'Italian',
    techniques: ['Simmering'],
    diets: ['Mediterranean'],
    prepMinutes: 15,
    cookMinutes: 35,
    servings: 6,
    pictures: ['minestrone'],
    text: `
      - 3 tbsp olive oil
      - 1 onion, diced
      - 2 carrots, diced
      - 2 stalks celery, diced
      - 3 cloves garlic, minced
      - 1 zucchini, diced
      - 1 can canned tomatoes, 28 ounces
      - 6 cups vegetable broth
      - 1 tsp dried oregano
      - 2 bay leaves
      - 1 cup macaroni
      - 1 can white beans, drained
      - 1 cup green beans, in short pieces
      - 1 tsp salt
      - 1/2 cup parmesan, grated
      - 1 handful basil
      Heat the [olive oil] in a large pot and soften the [onion], [carrots] and [celery] for 10 minutes over medium-low heat. This is where the taste comes from, so take your time.
      Add the [garlic] and the [zucchini] for 2 minutes, then the [canned tomatoes], [vegetable broth], [oregano] and [bay leaves]. Simmer for 15 minutes.
      Add the [macaroni], [white beans], [green beans] and [salt] and cook for 8 minutes, until the pasta is tender.
      Serve with the [parmesan] and torn [basil].
    `,
  }),
  recipe({
    title: 'French Onion Soup',
    description:
      'Four ingredients and patience. Don’t hurry the onions: an hour of gentle heat makes them sweet and dark as caramel.',
    publisher: 'Petit Marché',
    course: 'Soups',
    cuisine: 'French',
    techniques: ['Simmering', 'Baking'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 85,
    servings: 4,
    pictures: ['onion-soup'],
    text: `
      - 4 tbsp butter
      - 6 large onions, thinly sliced
      - 1 tsp salt
      - 1 tbsp flour
      - 1 cup dry white wine
      - 6 cups beef broth
      - 4 sprigs thyme
      - 8 slices baguette
      - 2 cups gruyere, grated
      Melt the [butter] in a heavy pot. Add the [onions] and the [salt], cover and cook for 15 minutes over medium heat.
      Take off the lid and cook for 40 minutes more over low heat. Stir every few minutes and scrape up what sticks, until the onions are deep brown.
      Dust them with the [flour], stir for 1 minute and pour in the [white wine]. When it has almost gone, add the [beef broth] and the [thyme] and simmer for 20 minutes.
      Toast the [baguette]. Ladle the soup into four ovenproof bowls, lay the bread on top and cover it with the [gruyere].
      Put the bowls under a hot broiler for 3 to 4 minutes, until the cheese bubbles and browns.
    `,
  }),
  recipe({
    title: 'Andalusian Gazpacho',
    description:
      'Salad that you can drink. Make it in the morning, so that it is really cold at lunch.',
    publisher: 'Casa Limón',
    course: 'Soups',
    cuisine: 'Spanish',
    techniques: ['Blending'],
    diets: ['Mediterranean'],
    prepMinutes: 15,
    cookMinutes: 0,
    restMinutes: 120,
    servings: 4,
    pictures: ['gazpacho'],
    text: `
      - 2 lb very ripe tomatoes, in pieces
      - 1 cucumber, peeled
      - 1 green bell pepper, in pieces
      - 1/4 red onion
      - 1 clove garlic
      - 1 slice stale white bread, without its crust
      - 2 tbsp sherry vinegar
      - 1 tsp salt
      - 1/3 cup olive oil
      Dice a quarter of the [cucumber] and of the [bell pepper] finely and keep them for serving.
      Blend the rest with the [tomatoes], [onion], [garlic], [bread], [vinegar] and [salt] for 2 full minutes. With the blender running, pour in the [olive oil] in a thin stream: the soup turns pale and creamy.
      Chill for at least 2 hours. Taste it again when it is cold, it will want more salt. Serve with the diced vegetables.
    `,
  }),
  recipe({
    title: 'Red Lentil Dal with Garlic Butter',
    description:
      'Comfort from the pantry shelf. The sizzling butter at the end wakes everything up.',
    publisher: 'Marigold Lane',
    course: 'Soups',
    cuisine: 'Indian',
    techniques: ['Simmering'],
    diets: [],
    prepMinutes: 5,
    cookMinutes: 25,
    servings: 4,
    pictures: ['dal'],
    text: `
      - 1 1/2 cups red lentils, rinsed
      - 1 tsp turmeric
      - 1 tbsp ginger, grated
      - 1 tsp salt
      - 2 tomatoes, chopped
      - 3 tbsp butter
      - 2 tsp cumin seeds = cumin
      - 5 cloves garlic, sliced
      - 1 red chili pepper, sliced
      - 1 lemon, juiced
      - 1 handful cilantro
      Bring the [lentils] to a boil with 5 cups of water, the [turmeric], [ginger] and [salt]. Skim off the foam, add the [tomatoes] and simmer for 20 minutes, stirring now and then, until the lentils fall apart.
      Melt the [butter] in a small pan. Let the [cumin seeds] crackle in it, then fry the [garlic] and the [chili pepper] until the garlic is golden at the edges.
      Pour the butter, hissing, over the dal. Stir in the [lemon] juice and scatter the [cilantro] on top.
    `,
  }),
];
