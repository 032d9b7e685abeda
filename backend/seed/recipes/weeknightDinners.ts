import { recipe } from './notation.ts';

/** Dinners for ordinary evenings, with something for every way of eating. */
export const weeknightDinners = [
  recipe({
    title: 'Baked Cod with Tomatoes and Olives',
    description: 'A fish for people who say that they can’t cook fish.',
    publisher: 'Olive Court',
    course: 'Main Dishes',
    cuisine: 'Mediterranean',
    techniques: ['Baking'],
    diets: ['Mediterranean', 'Paleo', 'Low Carb', 'Whole 30'],
    prepMinutes: 10,
    cookMinutes: 25,
    servings: 4,
    pictures: ['baked-cod'],
    text: `
      - 4 cups cherry tomatoes
      - 1/2 cup black olives
      - 3 cloves garlic, sliced
      - 3 tbsp olive oil
      - 1 tsp salt
      - 1 1/2 lb cod
      - 1 lemon, sliced
      - 1 handful parsley
      Heat the oven to 400 °F. Toss the [tomatoes], the [olives] and the [garlic] with the [olive oil] and half of the [salt] in a baking dish, and bake them for 12 minutes.
      Season the [cod] with the other salt, lay it among the tomatoes and cover it with the [lemon].
      Bake for another 10 to 12 minutes, until the fish flakes. Scatter the [parsley] over it.
    `,
  }),
  recipe({
    title: 'Cashew Chicken',
    description: 'Crunchy, glossy, and faster than choosing from the menu.',
    publisher: 'Lantern Street',
    course: 'Main Dishes',
    cuisine: 'Chinese',
    techniques: ['Stir Frying'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 10,
    servings: 4,
    pictures: ['cashew-chicken'],
    text: `
      - 1 1/4 lb chicken breast, in bites
      - 1 tbsp cornstarch
      - 1/4 cup soy sauce
      - 1 tbsp honey
      - 1 tbsp rice vinegar = vinegar
      - 2 tbsp vegetable oil
      - 2 bell peppers, in pieces
      - 3 cloves garlic, minced
      - 1 tbsp ginger, grated
      - 3/4 cup cashews
      - 3 green onions, in pieces
      - 1 1/2 cups rice, cooked as its package says = rice
      Turn the [chicken] in the [cornstarch]. Stir the [soy sauce], the [honey] and the [vinegar] with 1/4 cup of water.
      Put the [rice] on. Heat the [vegetable oil] in a wok and brown the chicken in it for 5 minutes.
      Add the [bell peppers] for 2 minutes, then the [garlic], the [ginger] and the [cashews] for 1 minute.
      Pour in the sauce and let it bubble until it coats everything. Finish with the [green onions] and serve it over the rice.
    `,
  }),
  recipe({
    title: 'Pork Tenderloin with Apples',
    description: 'Looks like Sunday, takes as long as a Tuesday has.',
    publisher: 'Copper Pot Kitchen',
    course: 'Main Dishes',
    cuisine: 'French',
    techniques: ['Pan Frying', 'Roasting'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 30,
    servings: 4,
    pictures: ['pork-apples'],
    text: `
      - 1 1/2 lb pork tenderloin
      - 1 tsp salt
      - 1 tbsp olive oil
      - 2 apples, in wedges
      - 2 onions, in wedges
      - 1 tbsp butter
      - 1 tbsp mustard
      - 1/2 cup apple juice
      - 1 tsp thyme
      Heat the oven to 400 °F. Season the [pork tenderloin] with the [salt] and brown it on all sides in the [olive oil], in a pan that can go into the oven.
      Lift it out. Brown the [apples] and the [onions] in the [butter] for 5 minutes.
      Spread the [mustard] on the meat, set it on the apples, and add the [apple juice] and the [thyme]. Roast it for 15 minutes, until it has 145 °F inside.
      Let it rest for 5 minutes before you slice it.
    `,
  }),
  recipe({
    title: 'Sausage and White Bean Stew',
    description: 'A pot that makes a cold evening shorter.',
    publisher: 'Hearthside Letters',
    course: 'Main Dishes',
    cuisine: 'Italian',
    techniques: ['Stewing'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 30,
    servings: 4,
    pictures: ['sausage-beans'],
    text: `
      - 4 Italian sausages
      - 1 tbsp olive oil
      - 1 onion, diced
      - 2 carrots, diced
      - 3 cloves garlic, sliced
      - 1 tbsp tomato paste
      - 2 cans white beans, drained
      - 1 1/2 cups chicken broth
      - 1 sprig rosemary
      - 4 cups kale, torn
      Brown the [sausages] in the [olive oil] on all sides and lift them out.
      Soften the [onion] and the [carrots] in the same pot for 6 minutes. Stir in the [garlic] and the [tomato paste] for 1 minute.
      Add the [white beans], the [chicken broth], the [rosemary] and the sausages, cut into thick slices. Simmer for 15 minutes.
      Stir in the [kale] and give it 3 minutes to wilt.
    `,
  }),
  recipe({
    title: 'Chickpea and Sweet Potato Curry',
    description: 'Everything in one pot, nothing from an animal, and plenty for tomorrow.',
    publisher: 'Marigold Lane',
    course: 'Main Dishes',
    cuisine: 'Indian',
    techniques: ['Simmering'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 30,
    servings: 4,
    pictures: ['chickpea-curry'],
    text: `
      - 1 tbsp coconut oil
      - 1 onion, diced
      - 3 cloves garlic, minced
      - 1 tbsp ginger, grated
      - 2 tbsp curry powder
      - 2 sweet potatoes, in cubes
      - 1 can chickpeas, drained
      - 1 can coconut milk
      - 1 tsp salt
      - 4 cups spinach
      - 1 lime
      Heat the [coconut oil] and cook the [onion] in it for 6 minutes. Stir in the [garlic], the [ginger] and the [curry powder] for 1 minute.
      Add the [sweet potatoes], the [chickpeas], the [coconut milk], the [salt] and 1 cup of water. Simmer for 20 minutes, until the sweet potatoes are soft.
      Stir in the [spinach] until it wilts and season with the juice of the [lime].
    `,
  }),
  recipe({
    title: 'Spaghetti Bolognese for the Whole Family',
    description: 'With more carrots than anybody will notice.',
    publisher: 'Nonna’s Notebook',
    course: 'Main Dishes',
    cuisine: 'Italian',
    techniques: ['Simmering', 'Boiling'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 50,
    servings: 6,
    pictures: ['bolognese'],
    text: `
      - 2 tbsp olive oil
      - 1 onion, finely diced
      - 3 carrots, finely grated
      - 2 stalks celery, finely diced
      - 1 lb ground beef
      - 2 tbsp tomato paste
      - 1 can crushed tomatoes, 28 ounces = canned tomatoes
      - 1/2 cup milk
      - 1 tsp salt
      - 1 lb spaghetti
      - 1/2 cup parmesan, grated
      Heat the [olive oil] and soften the [onion], the [carrots] and the [celery] in it for 10 minutes.
      Turn up the heat, add the [ground beef] and let it brown before you break it up. Stir in the [tomato paste].
      Add the [tomatoes], the [milk] and the [salt], and simmer for 30 minutes with the lid ajar.
      Boil the [spaghetti], toss it with half of the sauce and serve the other half on top, with the [parmesan].
    `,
  }),
  recipe({
    title: 'Salmon Tray Bake with Potatoes and Green Beans',
    description: 'One tray, one timer, dinner.',
    publisher: 'Weeknight Club',
    course: 'Main Dishes',
    techniques: ['Roasting'],
    diets: ['Mediterranean', 'Whole 30'],
    prepMinutes: 10,
    cookMinutes: 35,
    servings: 4,
    pictures: ['salmon-traybake'],
    text: `
      - 1 1/2 lb small potatoes, halved
      - 3 tbsp olive oil
      - 1 tsp salt
      - 3 cups green beans
      - 4 salmon fillets = salmon
      - 1 lemon
      - 2 cloves garlic, grated
      - 4 sprigs dill
      Heat the oven to 425 °F. Toss the [potatoes] with half of the [olive oil] and half of the [salt] on a tray, and roast them for 20 minutes.
      Push them aside and add the [green beans]. Lay the [salmon] on them, and brush it with the other oil and salt, the [garlic] and the juice of half of the [lemon].
      Roast for 12 minutes. Finish with the [dill] and the other half of the lemon, in wedges.
    `,
  }),
  recipe({
    title: 'Garlic Shrimp with Cauliflower Rice',
    description: 'Ten minutes at the stove, and no rice was missed.',
    publisher: 'Fork & Fern',
    course: 'Main Dishes',
    cuisine: 'Spanish',
    techniques: ['Sautéing'],
    diets: ['Keto', 'Low Carb'],
    prepMinutes: 15,
    cookMinutes: 10,
    servings: 2,
    pictures: ['garlic-shrimp'],
    text: `
      - 4 cups cauliflower, finely chopped
      - 3 tbsp butter
      - 1/2 tsp salt
      - 12 oz shrimp, peeled
      - 4 cloves garlic, sliced
      - 1 pinch red pepper flakes
      - 2 tbsp lemon juice = lemons
      - 1 handful parsley
      Cook the [cauliflower] in 1 tablespoon of the [butter] with half of the [salt] for 5 minutes, until it is tender but not soft. Keep it warm.
      Melt the other butter in a second pan and let the [garlic] and the [red pepper flakes] sizzle in it for 1 minute.
      Add the [shrimp] with the other salt and cook them for 2 minutes on each side. Stir in the [lemon juice] and the [parsley], and pour everything over the cauliflower.
    `,
  }),
  recipe({
    title: 'Loaded Sweet Potato',
    description: 'Dinner for one that needs a microwave, a fork and a can.',
    publisher: 'Little Plate Diary',
    course: 'Main Dishes',
    cuisine: 'Mexican',
    techniques: ['Baking'],
    diets: [],
    prepMinutes: 5,
    cookMinutes: 10,
    servings: 1,
    pictures: ['loaded-sweet-potato'],
    text: `
      - 1 large sweet potato
      - 1/2 can black beans, rinsed
      - 1/4 cup salsa
      - 1/2 avocado, diced
      - 1 tbsp lime juice = limes
      - 1 pinch salt
      - 1 tbsp pumpkin seeds
      Prick the [sweet potato] all over and cook it in the microwave for 7 to 9 minutes, turning it once. In the oven it takes 50 minutes at 400 °F.
      Warm the [black beans] with the [salsa].
      Cut the potato open, loosen the inside with a fork and season it with the [salt]. Fill it with the beans and the [avocado], and add the [lime juice] and the [pumpkin seeds].
    `,
  }),
  recipe({
    title: 'Lemon Chicken with Orzo',
    description: 'The pasta cooks in the juices of the chicken. You will scrape the pan.',
    publisher: 'Olive Court',
    course: 'Main Dishes',
    cuisine: 'Greek',
    techniques: ['Baking', 'Simmering'],
    diets: ['Mediterranean'],
    prepMinutes: 10,
    cookMinutes: 40,
    servings: 4,
    pictures: ['chicken-orzo'],
    text: `
      - 8 chicken thighs
      - 1 tsp salt
      - 1 tsp oregano
      - 1 tbsp olive oil
      - 1 onion, diced
      - 1 1/2 cups orzo
      - 3 cups chicken broth
      - 1 lemon
      - 4 cups spinach
      - 1/2 cup feta, crumbled
      Heat the oven to 400 °F. Season the [chicken thighs] with the [salt] and the [oregano], and brown them in the [olive oil] for 5 minutes on each side. Lift them out.
      Soften the [onion] in the same pan and stir in the [orzo] for 1 minute. Add the [chicken broth] and the zest and juice of the [lemon].
      Set the chicken on top and bake it for 20 minutes. Stir the [spinach] into the orzo and finish with the [feta].
    `,
  }),
  recipe({
    title: 'Lamb Koftas with Cucumber Yogurt',
    description: 'Spiced, quick, and as good from a pan as from a grill.',
    publisher: 'Ember Road',
    course: 'Main Dishes',
    cuisine: 'Mediterranean',
    techniques: ['Grilling'],
    diets: ['Low Carb'],
    prepMinutes: 20,
    cookMinutes: 10,
    servings: 4,
    pictures: ['lamb-kofta'],
    text: `
      - 1 1/2 lb ground lamb
      - 1 small onion, grated
      - 2 cloves garlic, grated
      - 2 tsp cumin
      - 1 tsp ground coriander
      - 1 tsp salt
      - 1 handful parsley, chopped
      - 1 cucumber, grated
      - 1 cup plain yogurt
      - 1 handful mint, chopped
      Knead the [ground lamb] with the [onion], half of the [garlic], the [cumin], the [coriander], the [salt] and the [parsley]. Shape 12 small sausages and press them onto skewers.
      Squeeze the [cucumber] dry and stir it into the [yogurt] with the [mint] and the rest of the garlic.
      Grill the koftas over high heat for 8 to 10 minutes and turn them often. Serve them with the yogurt.
    `,
  }),
  recipe({
    title: 'Eggplant Parmesan',
    description: 'Baked, not fried, and so good that you plan for leftovers.',
    publisher: 'Nonna’s Notebook',
    course: 'Main Dishes',
    cuisine: 'Italian',
    techniques: ['Roasting', 'Baking'],
    diets: [],
    prepMinutes: 20,
    cookMinutes: 55,
    servings: 4,
    pictures: ['eggplant-parmesan'],
    text: `
      - 2 eggplants, in thick slices
      - 4 tbsp olive oil
      - 1 tsp salt
      - 3 cups marinara sauce
      - 8 oz mozzarella, sliced
      - 3/4 cup parmesan, grated
      - 1/2 cup breadcrumbs
      - 1 handful basil
      Heat the oven to 425 °F. Brush the [eggplants] with the [olive oil], sprinkle them with the [salt] and roast them for 25 minutes, until they are brown and soft.
      Spread a little of the [marinara sauce] in a dish. Layer the eggplants, the sauce, the [mozzarella], the [basil] and the [parmesan] twice, and end with the cheese.
      Scatter the [breadcrumbs] on top and bake for 25 to 30 minutes. Let it stand for 10 minutes, or it runs.
    `,
  }),
  recipe({
    title: 'Turkey Lettuce Wraps',
    description: 'Dinner that is eaten with the hands. Have napkins ready.',
    publisher: 'Lantern Street',
    course: 'Main Dishes',
    cuisine: 'Asian',
    techniques: ['Stir Frying'],
    diets: ['Low Carb'],
    prepMinutes: 10,
    cookMinutes: 10,
    servings: 4,
    pictures: ['lettuce-wraps'],
    text: `
      - 1 tbsp sesame oil
      - 1 1/2 lb ground turkey
      - 3 cloves garlic, minced
      - 1 tbsp ginger, grated
      - 2 carrots, finely diced
      - 1 cup mushrooms, finely diced
      - 3 tbsp soy sauce
      - 1 tbsp lime juice = limes
      - 2 green onions, sliced
      - 1 head lettuce
      - 1/4 cup peanuts, chopped
      Heat the [sesame oil] in a wide pan and brown the [ground turkey] in it for 5 minutes.
      Add the [garlic], the [ginger], the [carrots] and the [mushrooms], and fry everything for 3 minutes. Stir in the [soy sauce] and the [lime juice].
      Separate the leaves of the [lettuce], fill them at the table and sprinkle them with the [green onions] and the [peanuts].
    `,
  }),
  recipe({
    title: 'Crispy Tofu with Peanut Sauce and Broccoli',
    description: 'For everybody who says that tofu tastes of nothing.',
    publisher: 'Lantern Street',
    course: 'Main Dishes',
    cuisine: 'Thai',
    techniques: ['Baking', 'Mixing'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 25,
    servings: 4,
    pictures: ['peanut-tofu'],
    text: `
      - 1 package firm tofu
      - 2 tbsp cornstarch
      - 3 tbsp soy sauce
      - 1 tbsp vegetable oil
      - 1 lb broccoli, in florets
      - 1 1/4 cups rice
      - 1/3 cup peanut butter
      - 2 tbsp lime juice = limes
      - 1 tbsp maple syrup
      - 1 tsp hot sauce
      Heat the oven to 425 °F. Press the [tofu] dry and cube it. Turn it in 1 tablespoon of the [soy sauce], the [cornstarch] and the [vegetable oil], and bake it for 15 minutes.
      Put the [rice] on. Add the [broccoli] to the tray and bake everything for another 10 minutes.
      Stir the [peanut butter] with the other soy sauce, the [lime juice], the [maple syrup], the [hot sauce] and 1/4 cup of hot water until it is smooth. Pour it over the tofu and serve it with the rice.
    `,
  }),
  recipe({
    title: 'Creamy Penne with Peas and Ham',
    description: 'Green, pink and gone in ten minutes. The children’s vote was clear.',
    publisher: 'Magnolia Porch',
    course: 'Main Dishes',
    cuisine: 'Italian',
    techniques: ['Boiling', 'Simmering'],
    diets: [],
    prepMinutes: 5,
    cookMinutes: 15,
    servings: 4,
    pictures: ['penne-peas'],
    text: `
      - 12 oz penne
      - 2 cups peas
      - 1 tbsp butter
      - 6 slices ham, in strips
      - 3/4 cup cream
      - 1/2 cup parmesan, grated
      - 1 pinch nutmeg
      Boil the [penne] in salted water. Add the [peas] for the last 2 minutes, and keep a cup of the water when you drain them.
      Meanwhile melt the [butter] and warm the [ham] in it. Add the [cream] and let it simmer for 3 minutes.
      Stir in the [parmesan] and the [nutmeg], then the pasta and the peas. Loosen the sauce with some of the water.
    `,
  }),
];
