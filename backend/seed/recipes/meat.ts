import { recipe } from './notation.ts';

export const meat = [
  recipe({
    title: 'Chicken Tikka Masala',
    description: 'Charred, spiced chicken in a sauce that asks for more bread.',
    publisher: 'Marigold Lane',
    course: 'Main Dishes',
    cuisine: 'Indian',
    techniques: ['Roasting', 'Simmering'],
    diets: [],
    prepMinutes: 20,
    cookMinutes: 35,
    restMinutes: 60,
    servings: 4,
    pictures: ['tikka-masala'],
    text: `
      # For the chicken
      - 1 1/2 lb boneless chicken thighs
      - 3/4 cup plain yogurt
      - 1 tbsp lemon juice = lemons
      - 2 tsp garam masala
      - 1 tsp cumin
      - 1 tsp salt
      Mix the [yogurt], [lemon juice], [garam masala], [cumin] and [salt]. Turn the [chicken thighs] in it and chill for at least 1 hour.
      Lay the chicken on a rack and broil it close to the heat for 6 minutes on each side, until the edges char. Cut it into bites.
      # For the sauce
      - 2 tbsp butter
      - 1 large onion, finely diced
      - 4 cloves garlic, minced
      - 1 tbsp ginger, grated
      - 1 tbsp garam masala
      - 2 tsp paprika
      - 1 tsp turmeric
      - 1 can crushed tomatoes, 28 ounces = canned tomatoes
      - 3/4 cup cream
      - 1/2 tsp salt
      - 1 handful cilantro
      Melt the [butter] and brown the [onion] in it for 10 minutes. Add the [garlic] and the [ginger] for 1 minute, then the [garam masala], [paprika] and [turmeric] for 30 seconds.
      Pour in the [tomatoes] and simmer for 12 minutes. Stir in the [cream] and the [salt].
      Add the chicken with its juices and simmer for 5 minutes. Finish with the [cilantro] and serve with rice or naan.
    `,
  }),
  recipe({
    title: 'Beef and Broccoli',
    description: 'Faster than the delivery, and the broccoli still snaps.',
    publisher: 'Weeknight Club',
    course: 'Main Dishes',
    cuisine: 'Chinese',
    techniques: ['Stir Frying'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 10,
    servings: 4,
    pictures: ['beef-broccoli'],
    text: `
      - 1 lb steak, thinly sliced across the grain
      - 1 tbsp cornstarch
      - 5 tbsp soy sauce
      - 2 tbsp oyster sauce
      - 1 tbsp brown sugar
      - 1 lb broccoli, in small florets
      - 2 tbsp vegetable oil
      - 3 cloves garlic, minced
      - 1 tbsp ginger, grated
      - 1 tsp sesame seeds
      Toss the [steak] with 1 tablespoon of the [soy sauce] and half of the [cornstarch]. Stir the rest of both with the [oyster sauce], the [brown sugar] and 1/2 cup of water.
      Steam the [broccoli] in a hot pan with 1/4 cup of water under a lid for 2 minutes. Lift it out and dry the pan.
      Heat the [vegetable oil] until it shimmers. Sear the beef in a single layer for 1 minute on each side.
      Add the [garlic] and the [ginger] for 20 seconds, then the sauce and the broccoli. Toss for a minute, until it is thick and glossy. Sprinkle with the [sesame seeds].
    `,
  }),
  recipe({
    title: 'Smash Burgers',
    description:
      'Thin patties, lacy edges, soft buns. Press hard in the first ten seconds and never again.',
    publisher: 'Ember Road',
    course: 'Main Dishes',
    cuisine: 'American',
    techniques: ['Pan Frying'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 10,
    servings: 4,
    pictures: ['smash-burger'],
    text: `
      - 1 1/4 lb ground beef
      - 1/4 cup mayonnaise
      - 1 tbsp ketchup
      - 1 tsp mustard
      - 8 slices pickles
      - 4 burger buns
      - 1 tbsp butter
      - 1 tsp salt
      - 4 slices cheddar
      - 1 handful lettuce leaves = lettuce
      - 1 tomato, sliced
      - 1/2 onion, in thin rings
      Roll the [ground beef] loosely into 8 balls. Stir the [mayonnaise], [ketchup] and [mustard] together.
      Toast the [buns] in the [butter] and put them aside.
      Heat a cast-iron pan until it smokes. Press 4 balls flat with a spatula and some paper, season them with [salt] and leave them for 2 minutes. Scrape them up, turn them, lay [cheddar] on two of them and stack the others on top. Do the same with the rest.
      Build: sauce, [lettuce], [tomato], double patty, [onion], [pickles], lid.
    `,
  }),
  recipe({
    title: 'Pulled Pork with Apple Slaw',
    description: 'Eight hours in which you do nothing at all, and a dinner that feeds the street.',
    publisher: 'Ember Road',
    course: 'Main Dishes',
    cuisine: 'Barbecue',
    techniques: ['Slow Cooking'],
    diets: [],
    prepMinutes: 25,
    cookMinutes: 480,
    servings: 10,
    pictures: ['pulled-pork', 'pulled-pork-slaw'],
    tips: {
      about: 'pork shoulder',
      answers: {
        'How do I know that the pork is done?':
          'The bone, or a fork, turns in the meat without any resistance. Give it another half hour rather than force it.',
      },
    },
    text: `
      # For the pork
      - 4 lb boneless pork shoulder
      - 2 tbsp brown sugar
      - 2 tbsp smoked paprika
      - 1 tbsp salt
      - 2 tsp garlic powder
      - 2 tsp cumin
      - 1 tsp black pepper
      - 2 onions, in thick rings
      - 1 cup apple juice
      Mix the [brown sugar], [paprika], [salt], [garlic powder], [cumin] and [black pepper] and rub it all over the [pork].
      Lay the [onions] in a slow cooker, set the pork on them and pour the [apple juice] around it. Cook on low for 8 hours.
      Lift out the meat, pull it apart with two forks and moisten it with the juices.
      # For the sauce
      - 1 cup ketchup
      - 1/3 cup apple cider vinegar
      - 1/4 cup brown sugar
      - 1 tbsp worcestershire sauce
      Simmer the [ketchup], [vinegar], [brown sugar] and [worcestershire sauce] for 10 minutes. Stir half of it into the pork.
      # For the slaw
      - 4 cups cabbage, finely shredded
      - 2 green apples, in matchsticks
      - 2 carrots, grated
      - 1/2 cup mayonnaise
      - 2 tbsp apple cider vinegar
      - 10 burger buns
      Toss the [cabbage], [apples] and [carrots] with the [mayonnaise] and the [vinegar]. Pile pork and slaw into the [buns] and pass the rest of the sauce.
    `,
  }),
  recipe({
    title: 'Lemon and Herb Roast Chicken',
    description:
      'One bird, one pan, a house that smells of Sunday. The potatoes cook in what the chicken gives them.',
    publisher: 'Copper Pot Kitchen',
    course: 'Main Dishes',
    cuisine: 'French',
    techniques: ['Roasting'],
    diets: ['Mediterranean', 'Whole 30'],
    prepMinutes: 15,
    cookMinutes: 75,
    restMinutes: 15,
    servings: 4,
    pictures: ['roast-chicken'],
    tips: {
      about: 'whole chicken',
      answers: {
        'How does the skin get crisp?':
          'Salt the chicken the evening before and leave it uncovered in the refrigerator: the skin will crackle.',
      },
    },
    text: `
      - 1 whole chicken, about 4 pounds
      - 2 tsp salt
      - 1 tsp black pepper
      - 2 lemons
      - 1 head garlic, halved across
      - 4 sprigs rosemary
      - 6 sprigs thyme
      - 3 tbsp olive oil
      - 2 lb potatoes, in chunks
      - 4 carrots, in chunks
      Heat the oven to 425 °F. Pat the [chicken] completely dry and season it inside and out with the [salt] and [black pepper].
      Put one [lemon], halved, with the [garlic] and half of the [rosemary] and [thyme] inside the chicken. Tie its legs together.
      Toss the [potatoes] and [carrots] with 2 tablespoons of the [olive oil] in a roasting pan. Set the chicken on top and rub it with the rest of the oil.
      Roast for 70 to 80 minutes, until the thigh reaches 165 °F. Stir the vegetables once after half the time.
      Let the chicken rest for 15 minutes while the vegetables finish browning. Squeeze the second lemon over everything.
    `,
  }),
  recipe({
    title: 'Garlic Butter Steak with Asparagus',
    description: 'A restaurant dinner in one pan and a quarter of an hour.',
    publisher: 'Ember Road',
    course: 'Main Dishes',
    cuisine: 'American',
    techniques: ['Pan Frying'],
    diets: ['Keto', 'Low Carb'],
    prepMinutes: 5,
    cookMinutes: 12,
    servings: 2,
    pictures: ['steak-asparagus'],
    text: `
      - 2 ribeye steaks = steak
      - 1 tsp salt
      - 1/2 tsp black pepper
      - 1 tbsp vegetable oil
      - 1 bunch asparagus, trimmed
      - 3 tbsp butter
      - 4 cloves garlic, crushed
      - 2 sprigs rosemary
      - 1/2 lemon
      Take the [steaks] out of the refrigerator half an hour ahead, dry them and season them with the [salt] and the [black pepper].
      Heat the [vegetable oil] in a heavy pan until it smokes. Sear the steaks for 3 minutes on each side.
      Turn the heat to medium. Add the [butter], [garlic] and [rosemary], tilt the pan and spoon the foaming butter over the meat for 1 minute. At 130 °F it is medium-rare. Rest it on a board.
      Roll the [asparagus] in the butter for 4 minutes, squeeze the [lemon] over it and serve it beside the sliced steak.
    `,
  }),
  recipe({
    title: 'Turkey Meatballs with Tzatziki',
    description: 'Light, juicy and good cold. Tuck what is left into a pita the next day.',
    publisher: 'Olive Court',
    course: 'Main Dishes',
    cuisine: 'Greek',
    techniques: ['Baking', 'Mixing'],
    diets: ['Low Carb', 'Mediterranean'],
    prepMinutes: 20,
    cookMinutes: 18,
    servings: 4,
    pictures: ['turkey-meatballs'],
    text: `
      # For the meatballs
      - 1 lb ground turkey
      - 1/2 onion, grated
      - 2 cloves garlic, minced
      - 1 egg
      - 1/3 cup breadcrumbs
      - 1/4 cup mint, chopped
      - 1 tsp dried oregano
      - 1 tsp salt
      - 2 tbsp olive oil
      Heat the oven to 425 °F. Mix the [turkey] with the [onion], [garlic], [egg], [breadcrumbs], [mint], [oregano] and [salt], only until it holds together.
      Shape 20 balls with wet hands, roll them in the [olive oil] on a sheet and bake them for 16 to 18 minutes.
      # For the tzatziki
      - 1/2 cucumber, grated
      - 1 1/2 cups greek yogurt
      - 1 clove garlic, crushed
      - 1 tbsp lemon juice = lemons
      - 2 tbsp dill, chopped
      - 1/2 tsp salt
      Toss the [cucumber] with the [salt], wait 5 minutes and squeeze it as dry as you can.
      Stir it into the [yogurt] with the [garlic], [lemon juice] and [dill]. Serve it with the hot meatballs.
    `,
  }),
  recipe({
    title: 'Beef Bourguignon',
    description:
      'The stew that made winter popular. Most of its three and a half hours belong to the oven, so take a walk.',
    publisher: 'Petit Marché',
    course: 'Main Dishes',
    cuisine: 'French',
    techniques: ['Stewing'],
    diets: [],
    prepMinutes: 35,
    cookMinutes: 185,
    servings: 6,
    pictures: ['bourguignon'],
    tips: {
      about: 'beef chuck',
      answers: {
        'Why is the beef browned in batches?':
          'A crowded pan boils the meat, and no hour in the oven brings that taste back.',
        'Can I cook it a day ahead?':
          'It is even better then. Warm it slowly and add the mushrooms only at the end.',
      },
    },
    text: `
      # For the stew
      - 5 slices bacon, in strips
      - 3 lb beef chuck, in large cubes
      - 2 tsp salt
      - 2 onions, diced
      - 4 carrots, in thick slices
      - 4 cloves garlic, sliced
      - 2 tbsp tomato paste
      - 3 tbsp flour
      - 3 cups red wine
      - 2 cups beef broth
      - 6 sprigs thyme
      - 2 bay leaves
      Heat the oven to 325 °F. Fry the [bacon] in a heavy pot until crisp and lift it out.
      Dry the [beef], season it with the [salt] and brown it in the bacon fat in three batches, 6 minutes each.
      Soften the [onions] and the [carrots] in the same pot for 8 minutes. Stir in the [garlic], the [tomato paste] and the [flour] for 2 minutes.
      Pour in the [red wine] and scrape the bottom clean. Add the [beef broth], [thyme], [bay leaves], the beef and the bacon. Bring it to a simmer, cover it and put it into the oven for 2 1/2 hours.
      # To finish
      - 2 tbsp butter
      - 12 shallots, peeled
      - 1 lb mushrooms, quartered
      - 1 handful parsley, chopped
      Fry the [shallots] in half of the [butter] for 8 minutes, add a splash of water and cover them until tender. Brown the [mushrooms] in the rest of the butter.
      Stir both into the stew. When the sauce is thin, boil it for a few minutes without the lid. Serve with the [parsley].
    `,
  }),
  recipe({
    title: 'Sheet-Pan Chicken Fajitas',
    description: 'The oven chars the peppers while you set the table.',
    publisher: 'Weeknight Club',
    course: 'Main Dishes',
    cuisine: 'Mexican',
    techniques: ['Roasting'],
    diets: [],
    prepMinutes: 12,
    cookMinutes: 20,
    servings: 4,
    pictures: ['fajitas'],
    text: `
      - 1 1/2 lb chicken breast, in strips
      - 3 bell peppers, in strips
      - 1 red onion, in wedges
      - 3 tbsp olive oil
      - 1 tbsp chili powder
      - 2 tsp cumin
      - 1 tsp smoked paprika
      - 1 tsp salt
      - 8 flour tortillas
      - 1 lime
      - 1/2 cup sour cream
      - 1 avocado, sliced
      - 1 handful cilantro
      Heat the oven to 450 °F with the sheet inside.
      Mix the [chicken], [bell peppers] and [onion] with the [olive oil], [chili powder], [cumin], [paprika] and [salt]. Spread them on the hot sheet and roast for 18 minutes.
      Wrap the [tortillas] in foil and warm them in the oven for the last 5 minutes.
      Squeeze the [lime] over the sheet and put it on the table with the [sour cream], [avocado] and [cilantro].
    `,
  }),
];
