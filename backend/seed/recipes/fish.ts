import { recipe } from './notation.ts';

export const fish = [
  recipe({
    title: 'Miso-Glazed Salmon with Bok Choy',
    description: 'A glaze of four ingredients that blisters under the broiler.',
    publisher: 'Lantern Street',
    course: 'Main Dishes',
    cuisine: 'Japanese',
    techniques: ['Baking'],
    diets: ['Low Carb'],
    prepMinutes: 8,
    cookMinutes: 12,
    servings: 4,
    pictures: ['miso-salmon'],
    text: `
      - 3 tbsp white miso
      - 1 tbsp honey
      - 1 tbsp soy sauce
      - 1 tbsp rice vinegar
      - 4 salmon fillets = salmon
      - 6 heads baby bok choy, halved
      - 1 tbsp sesame oil
      - 1 tsp sesame seeds
      - 1 green onion, in thin strips
      Stir the [miso], [honey], [soy sauce] and [vinegar] until smooth.
      Set the [salmon] on one half of a lined sheet and brush it thickly with the glaze. Toss the [bok choy] with the [sesame oil] and lay it on the other half.
      Broil it in the middle of the oven for 9 to 12 minutes, until the glaze blisters and the fish flakes. Take the bok choy out earlier if it browns.
      Scatter the [sesame seeds] and the [green onion] over it.
    `,
  }),
  recipe({
    title: 'Crispy Fish Tacos with Lime Slaw',
    description: 'Hot fish, cold slaw, warm tortillas. Eat them standing up.',
    publisher: 'Casa Limón',
    course: 'Main Dishes',
    cuisine: 'Mexican',
    techniques: ['Pan Frying', 'Assembling'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 10,
    servings: 4,
    pictures: ['fish-tacos'],
    text: `
      # For the slaw
      - 3 cups red cabbage, finely shredded
      - 1 lime, juiced
      - 1/2 tsp salt
      - 1/3 cup sour cream
      - 1 tsp hot sauce
      Rub the [cabbage] with the [lime] juice and the [salt] until it softens. Stir the [sour cream] and the [hot sauce] together in a small bowl.
      # For the fish
      - 1 1/2 lb cod, in thick strips
      - 1/2 cup cornmeal
      - 2 tsp chili powder
      - 1 tsp salt
      - 1/4 cup vegetable oil
      - 12 corn tortillas
      - 1 avocado, sliced
      - 1 handful cilantro
      - 1 lime, in wedges
      Mix the [cornmeal], [chili powder] and [salt] and press the [cod] into it on all sides.
      Fry the fish in the [vegetable oil] over medium-high heat, 2 to 3 minutes on each side, until crisp.
      Warm the [tortillas] in a dry pan. Fill them with slaw, fish, [avocado] and sauce, and serve them with the [cilantro] and the [lime].
    `,
  }),
  recipe({
    title: 'Mussels in White Wine',
    description:
      'The fastest dish that looks like an occasion. The best part is the broth: don’t forget the bread.',
    publisher: 'Petit Marché',
    course: 'Main Dishes',
    cuisine: 'French',
    techniques: ['Simmering'],
    diets: ['Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 10,
    servings: 2,
    pictures: ['mussels'],
    text: `
      - 2 lb mussels
      - 2 tbsp butter
      - 2 shallots, finely diced
      - 3 cloves garlic, sliced
      - 1 cup dry white wine
      - 1/4 cup cream
      - 1 handful parsley, chopped
      - 1 baguette
      Rinse the [mussels] and pull off their beards. Throw away any that are broken, or open and don’t close when tapped.
      Melt the [butter] in a large pot and soften the [shallots] and the [garlic] for 3 minutes.
      Pour in the [white wine] and bring it to a hard boil. Add the mussels, cover the pot and shake it now and then. After 4 minutes they are open; leave those that aren’t.
      Stir in the [cream] and the [parsley] and carry the pot to the table with the [baguette].
    `,
  }),
  recipe({
    title: 'Thai Red Curry with Shrimp',
    description:
      'Fry the paste until the oil turns red: that minute is the difference between soup and curry.',
    publisher: 'Lantern Street',
    course: 'Main Dishes',
    cuisine: 'Thai',
    techniques: ['Simmering'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 15,
    servings: 4,
    pictures: ['red-curry'],
    text: `
      - 1 can coconut milk
      - 3 tbsp red curry paste
      - 1 stalk lemongrass, bruised
      - 1 red bell pepper, in strips
      - 1 1/2 cups green beans, halved
      - 1 lb peeled shrimp
      - 1 tbsp fish sauce
      - 1 tbsp brown sugar
      - 1 lime, juiced
      - 1 handful basil
      - 1 1/4 cups rice, to serve
      Start the [rice], so that it is ready with the curry.
      Spoon the thick top of the [coconut milk] into a wide pan and boil it until it splits. Fry the [curry paste] in it for 1 minute.
      Add the rest of the coconut milk, 1/2 cup of water, the [lemongrass], [bell pepper] and [green beans]. Simmer for 6 minutes.
      Add the [shrimp] and cook them for 3 minutes, until pink. Season with the [fish sauce], [brown sugar] and [lime] juice, stir in the [basil] and serve over the rice.
    `,
  }),
];
