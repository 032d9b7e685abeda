import { recipe } from './notation.ts';

export const pastaAndRice = [
  recipe({
    title: 'Spaghetti al Pomodoro',
    description:
      'Five ingredients and twenty minutes. The pasta finishes cooking in the sauce: that is the whole secret.',
    publisher: 'Nonna’s Notebook',
    course: 'Main Dishes',
    cuisine: 'Italian',
    techniques: ['Boiling', 'Simmering'],
    diets: ['Mediterranean'],
    prepMinutes: 5,
    cookMinutes: 20,
    servings: 4,
    pictures: ['spaghetti-pomodoro'],
    text: `
      - 1/4 cup olive oil
      - 4 cloves garlic, thinly sliced
      - 1 can crushed tomatoes, 28 ounces = canned tomatoes
      - 1 tsp salt
      - 14 oz spaghetti
      - 2 handfuls basil
      Warm the [olive oil] and the [garlic] together over low heat until the garlic is pale gold. Add the [tomatoes] and the [salt] and simmer for 15 minutes.
      Boil the [spaghetti] in well salted water, 2 minutes less than the package says. Keep a cup of the water.
      Toss the spaghetti in the sauce over high heat for 2 minutes with a splash of the water, until the sauce clings to it. Tear in the [basil].
    `,
  }),
  recipe({
    title: 'Lasagna for a Crowd',
    description:
      'Sunday’s long project, Monday’s best leftovers. The ragù may be made two days ahead, and it is the better for it.',
    publisher: 'Nonna’s Notebook',
    course: 'Main Dishes',
    cuisine: 'Italian',
    techniques: ['Simmering', 'Baking'],
    diets: [],
    prepMinutes: 45,
    cookMinutes: 195,
    restMinutes: 15,
    servings: 10,
    pictures: ['lasagna', 'lasagna-ragu', 'lasagna-slice'],
    tips: {
      about: 'lasagna sheets',
      answers: {
        'Why does lasagna run when I cut it?':
          'It was cut too early. Fifteen minutes on the counter make the difference.',
        'Can I freeze it?':
          'Yes, in single portions, wrapped in foil. They go straight from the freezer into a 350 °F oven for 50 minutes.',
      },
    },
    text: `
      # For the ragù
      - 3 tbsp olive oil
      - 1 onion, finely diced
      - 2 carrots, finely diced
      - 2 stalks celery, finely diced
      - 1 lb ground beef
      - 1 lb ground pork
      - 3 tbsp tomato paste
      - 1 cup red wine
      - 1 can crushed tomatoes, 28 ounces = canned tomatoes
      - 1 cup milk
      - 2 bay leaves
      - 2 tsp salt
      Heat the [olive oil] in a wide heavy pot. Soften the [onion], [carrots] and [celery] for 12 minutes over medium-low heat.
      Turn up the heat, add the [ground beef] and the [ground pork] and leave them alone until the underside browns. Break them up and brown them again, 10 minutes in all.
      Stir in the [tomato paste] for 2 minutes. Add the [red wine] and let it boil away.
      Add the [crushed tomatoes], [milk], [bay leaves] and [salt]. Simmer as gently as your stove can for 2 hours, with the lid ajar, and add a little water when it looks dry.
      # For the white sauce
      - 5 tbsp butter
      - 1/2 cup flour
      - 4 cups milk, warm
      - 1/2 tsp salt
      - 1 pinch nutmeg
      Melt the [butter], stir in the [flour] and let it foam for 2 minutes without browning.
      Whisk in the warm [milk], a third at a time. Simmer for 5 minutes and season with the [salt] and the [nutmeg].
      # To build it
      - 12 lasagna sheets
      - 1 1/2 cups parmesan, grated
      - 8 oz mozzarella, torn
      Heat the oven to 375 °F. Boil the [lasagna sheets] for 2 minutes and lay them on a towel.
      Cover the bottom of a deep 9 by 13 inch dish with a little white sauce. Layer pasta, ragù, white sauce and [parmesan] four times.
      Finish with the [mozzarella]. Bake for 40 minutes, until the top is brown and the edges bubble. Let it rest for 15 minutes before you cut it.
    `,
  }),
  recipe({
    title: 'Mushroom Risotto',
    description:
      'Stirring is not a chore but twenty quiet minutes. Stop while it still flows on the plate.',
    publisher: 'Nonna’s Notebook',
    course: 'Main Dishes',
    cuisine: 'Italian',
    techniques: ['Simmering'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 30,
    servings: 4,
    pictures: ['mushroom-risotto'],
    text: `
      - 5 cups vegetable broth
      - 5 tbsp butter
      - 1 lb mushrooms, sliced
      - 2 shallots, finely diced
      - 1 1/2 cups arborio rice = risotto rice
      - 1/2 cup dry white wine
      - 3/4 cup parmesan, grated
      - 4 sprigs thyme
      - 1/2 tsp salt
      Keep the [vegetable broth] at a bare simmer in a small pot.
      Fry the [mushrooms] with the [thyme] in 2 tablespoons of the [butter] over high heat until deep brown. Season them with the [salt] and set them aside.
      Soften the [shallots] in another tablespoon of butter. Stir in the [rice] until its edges turn glassy, then pour in the [white wine] and let it vanish.
      Add the broth a ladle at a time, stirring, each one when the last is absorbed. After 17 to 19 minutes the grains are tender with a little bite.
      Take the pot off the heat. Beat in the rest of the butter and the [parmesan], cover it for 2 minutes and fold in the mushrooms.
    `,
  }),
  recipe({
    title: 'Skillet Mac and Cheese',
    description:
      'Stovetop creamy, with a crisp lid from the broiler. One pan for everything but the pasta.',
    publisher: 'Magnolia Porch',
    course: 'Main Dishes',
    cuisine: 'Southern and Soul Food',
    techniques: ['Boiling', 'Baking'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 25,
    servings: 6,
    pictures: ['mac-and-cheese'],
    text: `
      - 1 lb macaroni
      - 4 tbsp butter
      - 1/4 cup flour
      - 3 cups milk
      - 1 tsp dijon mustard
      - 3 cups sharp cheddar, grated
      - 1 cup gruyere, grated
      - 1/2 tsp salt
      - 1/2 cup breadcrumbs
      - 1/2 tsp paprika
      Boil the [macaroni] in salted water, 2 minutes less than the package says.
      Melt 3 tablespoons of the [butter] in a large ovenproof skillet, stir in the [flour] for 1 minute and whisk in the [milk]. Simmer for 4 minutes, until it coats a spoon.
      Take the skillet off the heat and stir in the [mustard], the [gruyere], most of the [cheddar] and the [salt]. Fold in the pasta.
      Mix the [breadcrumbs] with the last of the butter, the [paprika] and the rest of the cheddar. Sprinkle it on top and broil for 3 minutes, until golden.
    `,
  }),
  recipe({
    title: 'Pad Thai with Crispy Tofu',
    description:
      'Have everything cut and within reach: once the pan is hot, dinner is four minutes away.',
    publisher: 'Lantern Street',
    course: 'Main Dishes',
    cuisine: 'Thai',
    techniques: ['Stir Frying'],
    diets: [],
    prepMinutes: 20,
    cookMinutes: 12,
    servings: 2,
    pictures: ['pad-thai'],
    text: `
      # For the sauce
      - 3 tbsp fish sauce
      - 3 tbsp lime juice = limes
      - 3 tbsp brown sugar
      Stir the [fish sauce], [lime juice] and [brown sugar] until the sugar has dissolved.
      # For the noodles
      - 6 oz flat rice noodles
      - 7 oz firm tofu, in cubes
      - 3 tbsp vegetable oil
      - 2 shallots, sliced
      - 2 cloves garlic, chopped
      - 2 eggs
      - 2 handfuls bean sprouts
      - 3 green onions, in long pieces
      - 1/3 cup roasted peanuts, chopped
      - 1 lime, in wedges
      Soak the [noodles] in warm water for 20 minutes: they should bend easily and still be firm. Drain them.
      Fry the [tofu] in 2 tablespoons of the [vegetable oil] until golden on all sides, about 6 minutes. Set it aside.
      Heat the rest of the oil in the same pan over high heat. Fry the [shallots] and the [garlic] for 30 seconds, add the noodles and the sauce and toss for 2 minutes.
      Push everything to one side, scramble the [eggs] on the other and mix. Add the tofu, the [bean sprouts] and the [green onions] for 30 seconds.
      Serve with the [peanuts] and the [lime].
    `,
  }),
  recipe({
    title: 'Ten-Minute Egg Fried Rice',
    description:
      'Yesterday’s rice makes today’s best dinner. Cold grains stay apart, fresh ones clump.',
    publisher: 'Weeknight Club',
    course: 'Main Dishes',
    cuisine: 'Chinese',
    techniques: ['Stir Frying'],
    diets: [],
    prepMinutes: 4,
    cookMinutes: 6,
    servings: 2,
    pictures: ['fried-rice'],
    text: `
      - 3 eggs
      - 2 tbsp vegetable oil
      - 2 carrots, finely diced
      - 1 cup frozen peas
      - 2 cloves garlic, chopped
      - 1 cup rice, cooked the day before
      - 2 tbsp soy sauce
      - 1 tsp sesame oil
      - 3 green onions, sliced
      Scramble the [eggs] softly in half of the [vegetable oil] over high heat and lift them out.
      Fry the [carrots], [peas] and [garlic] in the rest of the oil for 2 minutes.
      Add the cold [rice], press out the lumps and let it fry without stirring for a minute, so that it crisps. Toss and repeat.
      Return the eggs. Season with the [soy sauce] and the [sesame oil] and scatter the [green onions] on top.
    `,
  }),
  recipe({
    title: 'Paella with Chicken and Chorizo',
    description: 'Don’t stir! The crust at the bottom is what the table will fight over.',
    publisher: 'Casa Limón',
    course: 'Main Dishes',
    cuisine: 'Spanish',
    techniques: ['Simmering'],
    diets: [],
    prepMinutes: 20,
    cookMinutes: 45,
    servings: 6,
    pictures: ['paella'],
    text: `
      - 1 pinch saffron
      - 5 cups chicken broth, hot
      - 3 tbsp olive oil
      - 6 chicken thighs
      - 5 oz chorizo, sliced
      - 1 onion, finely diced
      - 1 red bell pepper, in strips
      - 4 cloves garlic, minced
      - 2 tsp smoked paprika
      - 2 tomatoes, grated
      - 2 cups arborio rice = risotto rice
      - 1 tsp salt
      - 1/2 lb shrimp
      - 1 cup peas
      - 1 lemon, in wedges
      Steep the [saffron] in the hot [chicken broth].
      Heat the [olive oil] in your widest pan. Brown the [chicken thighs] for 5 minutes on each side, add the [chorizo] for 2 minutes and take both out.
      Soften the [onion] and the [bell pepper] in the red fat for 8 minutes. Stir in the [garlic], the [paprika] and the [tomatoes] and fry until the mixture is dark and thick.
      Stir in the [rice] and the [salt], pour in the broth and spread everything evenly. Return the chicken and the chorizo. From now on, don’t stir. Simmer for 15 minutes.
      Press the [shrimp] and the [peas] into the top and cook for 5 minutes more. Turn up the heat for the last minute, until you hear it crackle.
      Cover with a towel for 5 minutes. Serve from the pan with the [lemon].
    `,
  }),
  recipe({
    title: 'Bibimbap',
    description:
      'Rice below, a garden above, an egg in the middle. Mix everything before the first bite.',
    publisher: 'Lantern Street',
    course: 'Main Dishes',
    cuisine: 'Korean',
    techniques: ['Pan Frying', 'Assembling'],
    diets: [],
    prepMinutes: 25,
    cookMinutes: 25,
    servings: 4,
    pictures: ['bibimbap'],
    text: `
      # For the rice and the vegetables
      - 1 1/2 cups rice
      - 4 cups baby spinach
      - 2 carrots, in matchsticks
      - 1 zucchini, in matchsticks
      - 8 mushrooms, sliced
      - 2 tbsp sesame oil
      - 1 tsp salt
      Cook the [rice] as usual and keep it warm.
      Blanch the [spinach] for 30 seconds, squeeze it dry and season it with a little of the [sesame oil] and [salt].
      Fry the [carrots], the [zucchini] and the [mushrooms] one after the other in the rest of the sesame oil, 2 to 3 minutes each. They should keep their color.
      # For the beef
      - 3/4 lb ground beef
      - 2 tbsp soy sauce
      - 1 tbsp brown sugar
      - 2 cloves garlic, minced
      Brown the [ground beef] over high heat. Add the [soy sauce], [brown sugar] and [garlic] and fry until the meat is sticky.
      # To serve
      - 4 eggs
      - 1 tbsp vegetable oil
      - 1/4 cup gochujang
      - 1 tbsp sesame seeds
      - 1 cup kimchi
      Fry the [eggs] in the [vegetable oil], sunny side up.
      Fill four bowls with rice. Lay the vegetables, the beef and the [kimchi] on it like the hours of a clock and an egg in the center. Add a spoon of [gochujang] and the [sesame seeds].
    `,
  }),
];
