/*
 * Holds the dessert recipes as data, run through recipe one by one as the module loads and
 * exported as a single array in the order written. Each entry pairs fields that describe the dish
 * with a text block in which dashed ingredients come before the steps that use them. The steps
 * point back to those ingredients with square brackets, so the two must be edited together. Only
 * the carrot cake splits its text under headings, since its cake and its frosting are made
 * separately.
 */
import { recipe } from './notation.ts';

/**
 * Waiting counts as restMinutes, not as preparation: the cookies chill for 1 hour, so 60, and with
 * 20 and 12 minutes they take 92 in all. Tiramisu has 0 cooking minutes but 360 of rest, for its 6
 * hours in the refrigerator. Where a step gives a range, cookMinutes is one figure within it, such
 * as 55 for the banana bread's 50 to 60. Lemon juice is listed with = lemons, which ties it to the
 * fruit. The carrot cake lists its walnuts once, under the cake, and the frosting mentions the
 * last of them without brackets.
 */
export const desserts = [
  recipe({
    title: 'Brown Butter Chocolate Chip Cookies',
    description:
      'Crisp at the rim, soft in the middle, with puddles of chocolate. The dough is worth the wait.',
    publisher: 'The Sunday Table',
    course: 'Desserts',
    cuisine: 'American',
    techniques: ['Baking', 'Mixing'],
    diets: [],
    prepMinutes: 20,
    cookMinutes: 12,
    restMinutes: 60,
    servings: 18,
    pictures: ['chocolate-chip-cookies', 'chocolate-chip-cookies-dough'],
    tips: {
      about: 'chocolate chips',
      answers: {
        'How do I know that the cookies are done?':
          'They look underdone when they are ready, and finish baking on the hot sheet.',
      },
    },
    text: `
      - 1 cup butter
      - 1 cup brown sugar
      - 1/2 cup sugar
      - 2 eggs
      - 2 tsp vanilla extract
      - 2 1/4 cups flour
      - 1 tsp baking soda
      - 1 tsp salt
      - 1 1/2 cups chocolate chips
      Melt the [butter] in a light-colored pan and let it foam until it smells of hazelnuts and has brown specks, about 6 minutes. Pour it into a bowl and let it cool for 15 minutes.
      Beat in the [brown sugar] and the [sugar], then the [eggs] and the [vanilla].
      Stir in the [flour], [baking soda] and [salt] until just mixed, and fold in the [chocolate chips]. Chill the dough for 1 hour.
      Heat the oven to 350 °F. Set 18 balls on two lined sheets, with plenty of room between them, and bake for 11 to 12 minutes. The middle should still look soft.
    `,
  }),
  recipe({
    title: 'Classic Tiramisu',
    description: 'Coffee, cream and a night in the refrigerator. No oven, no excuses.',
    publisher: 'Nonna’s Notebook',
    course: 'Desserts',
    cuisine: 'Italian',
    techniques: ['Mixing', 'Assembling'],
    diets: [],
    prepMinutes: 25,
    cookMinutes: 0,
    restMinutes: 360,
    servings: 8,
    pictures: ['tiramisu'],
    text: `
      - 4 eggs, very fresh
      - 1/2 cup sugar
      - 16 oz mascarpone
      - 1 1/2 cups strong coffee, cold
      - 24 ladyfingers
      - 3 tbsp cocoa powder
      - 1 pinch salt
      Separate the [eggs]. Beat the yolks with the [sugar] for 5 minutes, until they are thick and nearly white, and fold in the [mascarpone].
      Beat the whites with the [salt] to soft peaks and fold them into the cream in three portions.
      Dip the [ladyfingers] into the [coffee] for one second each and line a dish with half of them. Cover them with half of the cream. Repeat.
      Chill for at least 6 hours. Dust thickly with the [cocoa powder] just before serving.
    `,
  }),
  recipe({
    title: 'Flourless Chocolate Cake',
    description: 'Four ingredients, no flour, a crust that cracks like thin ice.',
    publisher: 'Petit Marché',
    course: 'Desserts',
    cuisine: 'French',
    techniques: ['Baking'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 30,
    servings: 10,
    pictures: ['chocolate-cake'],
    text: `
      - 8 oz dark chocolate, chopped
      - 3/4 cup butter
      - 6 eggs
      - 3/4 cup sugar
      - 1/2 tsp salt
      - 1 cup raspberries, to serve
      - 1 tbsp powdered sugar, to serve
      Heat the oven to 350 °F and line a 9-inch springform pan with paper.
      Melt the [chocolate] with the [butter] over warm water.
      Beat the [eggs] with the [sugar] and the [salt] for 6 minutes, until they have tripled. Fold in the chocolate gently, until no streaks are left.
      Bake for 28 to 30 minutes. The cake rises, cracks and sinks again as it cools: that is how it should be.
      Serve with the [powdered sugar] and the [raspberries].
    `,
  }),
  recipe({
    title: 'One-Bowl Banana Bread',
    description: 'For bananas that nobody wants to eat any more. The blacker, the better.',
    publisher: 'Hearthside Letters',
    course: 'Desserts',
    cuisine: 'American',
    techniques: ['Baking', 'Mixing'],
    diets: [],
    prepMinutes: 10,
    cookMinutes: 55,
    servings: 10,
    pictures: ['banana-bread'],
    text: `
      - 4 very ripe bananas
      - 1/2 cup butter, melted
      - 3/4 cup brown sugar
      - 2 eggs
      - 1 tsp vanilla extract
      - 1 tsp baking soda
      - 1/2 tsp salt
      - 1 1/2 cups flour
      - 1/2 cup walnuts, chopped
      Heat the oven to 350 °F and butter a loaf pan.
      Mash 3 of the [bananas] in a large bowl. Stir in the [butter], then the [brown sugar], [eggs] and [vanilla].
      Sprinkle the [baking soda] and the [salt] over it. Fold in the [flour] and the [walnuts], and stop when the last flour disappears.
      Pour the batter into the pan and lay the last banana, halved lengthwise, on top. Bake for 50 to 60 minutes, until a skewer comes out clean.
    `,
  }),
  recipe({
    title: 'Apple Galette',
    description: 'A pie for people who are afraid of pies: no pan, no lid, no rules.',
    publisher: 'Copper Pot Kitchen',
    course: 'Desserts',
    cuisine: 'French',
    techniques: ['Baking'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 35,
    servings: 6,
    pictures: ['apple-galette'],
    text: `
      - 1 puff pastry sheet, thawed = puff pastry
      - 4 apples, thinly sliced
      - 1/4 cup sugar
      - 1 tsp cinnamon
      - 1 tbsp lemon juice = lemons
      - 2 tbsp butter, in flakes
      - 1 egg, beaten
      - 2 tbsp apricot jam, warm
      Heat the oven to 400 °F. Roll the [puff pastry] out to a circle of 12 inches on a sheet of paper.
      Toss the [apples] with the [sugar], [cinnamon] and [lemon juice]. Fan them out on the pastry and leave a border of 2 inches.
      Fold the border over the fruit in loose pleats and brush it with the [egg]. Dot the apples with the [butter].
      Bake for 35 minutes, until the pastry is deep gold. Brush the apples with the [jam].
    `,
  }),
  recipe({
    title: 'Carrot Cake with Cream Cheese Frosting',
    description: 'Moist, full of spice and better on the second day, if it gets that far.',
    publisher: 'The Sunday Table',
    course: 'Desserts',
    cuisine: 'American',
    techniques: ['Baking', 'Mixing'],
    diets: [],
    prepMinutes: 30,
    cookMinutes: 35,
    restMinutes: 60,
    servings: 12,
    pictures: ['carrot-cake'],
    text: `
      # For the cake
      - 2 cups flour
      - 2 tsp baking powder
      - 2 tsp cinnamon
      - 1/2 tsp nutmeg
      - 1 tsp salt
      - 4 eggs
      - 1 1/4 cups brown sugar
      - 1 cup vegetable oil
      - 4 carrots, finely grated
      - 1 cup walnuts, chopped
      Heat the oven to 350 °F and line two 8-inch pans.
      Whisk the [flour] with the [baking powder], [cinnamon], [nutmeg] and [salt]. Beat the [eggs], [brown sugar] and [vegetable oil] for 2 minutes.
      Fold the flour into the eggs, then the [carrots] and most of the [walnuts]. Bake for 32 to 35 minutes and let the cakes cool completely.
      # For the frosting
      - 12 oz cream cheese, cold
      - 1/2 cup butter, soft
      - 2 cups powdered sugar
      - 1 tsp vanilla extract
      Beat the [butter] with the [powdered sugar] until fluffy. Add the [cream cheese] and the [vanilla] and beat for 1 minute, no longer, or it turns runny.
      Spread a third between the layers and the rest over the cake. Decorate with the last of the walnuts.
    `,
  }),
  recipe({
    title: 'Mango Coconut Chia Pudding',
    description: 'Dessert at night, breakfast in the morning.',
    publisher: 'Fork & Fern',
    course: 'Desserts',
    cuisine: 'Asian',
    techniques: ['Mixing'],
    diets: ['Paleo'],
    prepMinutes: 10,
    cookMinutes: 0,
    restMinutes: 180,
    servings: 4,
    pictures: ['chia-pudding'],
    text: `
      - 1 can coconut milk
      - 6 tbsp chia seeds
      - 2 tbsp maple syrup
      - 1 pinch salt
      - 2 ripe mangoes
      - 1 lime
      - 2 tbsp shredded coconut, toasted
      Whisk the [coconut milk] with 1/2 cup of water, the [chia seeds], [maple syrup] and [salt]. Whisk again after 10 minutes, then chill for 3 hours.
      Blend one [mango] with the juice of the [lime]. Dice the other.
      Layer pudding and puree in four glasses and finish with the diced mango and the [shredded coconut].
    `,
  }),
  recipe({
    title: 'Peach and Raspberry Crisp',
    description: 'Warm fruit under a buttery lid. Vanilla ice cream is not optional.',
    publisher: 'Magnolia Porch',
    course: 'Desserts',
    cuisine: 'Southern and Soul Food',
    techniques: ['Baking'],
    diets: [],
    prepMinutes: 15,
    cookMinutes: 35,
    servings: 6,
    pictures: ['peach-crisp'],
    text: `
      - 6 ripe peaches, in wedges
      - 1 1/2 cups raspberries
      - 2 tbsp sugar
      - 1 tbsp cornstarch
      - 1 cup oats
      - 3/4 cup flour
      - 1/2 cup brown sugar
      - 1/2 tsp cinnamon
      - 1/2 cup cold butter, in cubes
      - 2 cups vanilla ice cream
      Heat the oven to 375 °F. Toss the [peaches] and the [raspberries] with the [sugar] and the [cornstarch] in a baking dish.
      Rub the [oats], [flour], [brown sugar], [cinnamon] and [butter] together with your fingers until it clumps. Scatter it over the fruit.
      Bake for 35 minutes, until the juice bubbles up pink. Serve it warm with the [ice cream].
    `,
  }),
];
