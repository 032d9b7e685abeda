type Meal = 'Breakfast' | 'Lunch' | 'Dinner' | 'Snacks';

/**
 * The recipes for each part of the day, by the name of their picture, with the days on which they
 * are eaten.
 */
export type Week = Partial<Record<Meal, Record<string, number[]>>>;

export type TemplatePlan = {
  name: string;
  description: string;
  /** The same meals are offered to households of each of these sizes. */
  people: number[];
  /** Seven by default. */
  days?: number;
  diet?: string;
  week: Week;
};

// biome-ignore format: a part of the day is one line
export const PLANS: TemplatePlan[] = [
  {
    name: 'Seven Easy Dinners',
    description: 'Dinner is settled for the week, with little that takes longer than the news. The rest of the day asks for even less.',
    people: [4, 6],
    week: {
      Breakfast: { porridge: [0, 2, 4], 'yogurt-bowl': [1, 3], 'french-toast': [5], pancakes: [6] },
      Lunch: { 'chicken-wraps': [0], 'pita-pockets': [1], minestrone: [2, 3], 'black-bean-soup': [4], quesadillas: [5], 'tomato-soup': [6] },
      Dinner: { fajitas: [0], 'spaghetti-pomodoro': [1], 'beef-broccoli': [2], chili: [3], cornbread: [3], 'fish-tacos': [4], pizza: [5], 'roast-chicken': [6] },
      Snacks: { 'banana-bread': [0, 4], hummus: [1], 'trail-mix': [2], 'apple-rings': [3] },
    },
  },
  {
    name: 'A Little Greener',
    description: 'A week without meat that nobody will notice as one: melted cheese, crisp edges, and a soup that waits for you.',
    people: [1, 2],
    diet: 'Vegetarian',
    week: {
      Breakfast: { 'overnight-oats': [0, 1], 'avocado-toast': [2, 3], 'yogurt-bowl': [4], shakshuka: [5, 6] },
      Lunch: { quesadillas: [0], dal: [1, 2], 'lentil-salad': [3, 4], 'tomato-soup': [5, 6] },
      Dinner: { 'stuffed-peppers': [0, 1], 'mushroom-risotto': [2, 3], 'fried-rice': [4], 'eggplant-parmesan': [5, 6] },
      Snacks: { 'apple-rings': [1, 2], hummus: [3, 4], 'banana-bread': [5, 6], 'parmesan-popcorn': [0, 5], 'watermelon-salad': [6] },
    },
  },
  {
    name: 'Plants All Week',
    description: 'Beans, grains and a lot of color. Each evening’s pot is big enough for a second one.',
    people: [1, 2],
    diet: 'Vegan',
    week: {
      Breakfast: { granola: [0, 1, 2, 3], 'tofu-scramble': [4, 5], 'smoothie-bowl': [6] },
      Lunch: { 'quinoa-bowl': [0, 1], 'squash-soup': [2, 3], 'couscous-salad': [4, 5], 'black-bean-soup': [6] },
      Dinner: { 'chana-masala': [0, 1], 'peanut-tofu': [2, 3], 'spaghetti-pomodoro': [4, 5], 'chickpea-curry': [6] },
      Snacks: { 'chia-pudding': [0, 1], 'date-bites': [0, 2, 4, 6], 'crispy-chickpeas': [1, 3, 5], bruschetta: [6] },
    },
  },
  {
    name: 'By the Sea',
    description: 'Tomatoes, olive oil, lemon and fish, as on a vacation that went on a little longer.',
    people: [4, 6],
    diet: 'Mediterranean',
    week: {
      Breakfast: { 'yogurt-bowl': [0, 2, 4], 'egg-muffins': [1, 5], shakshuka: [3, 6] },
      Lunch: { 'lentil-salad': [0], 'pita-pockets': [1], minestrone: [2, 3], 'nicoise-salad': [4], 'caprese-baguette': [5], 'greek-salad': [6] },
      Dinner: { 'chicken-orzo': [0], mussels: [1], 'turkey-meatballs': [2], 'spaghetti-pomodoro': [3], 'baked-cod': [4], tabbouleh: [2, 4], gazpacho: [5], 'couscous-salad': [5], 'tuna-bean-salad': [6] },
      Snacks: { hummus: [1, 2, 3], 'watermelon-salad': [0, 5], bruschetta: [4, 6], tabbouleh: [6] },
    },
  },
  {
    name: 'Light on Carbs',
    description: 'Plenty on the plate, little of it bread. Most of these are ready in half an hour.',
    people: [1, 2],
    diet: 'Low Carb',
    week: {
      Breakfast: { omelet: [0, 3, 6], 'tofu-scramble': [1, 4], 'egg-muffins': [2, 5] },
      Lunch: { 'greek-salad': [0, 1], 'cauliflower-soup': [2, 3], 'egg-salad': [4], 'lettuce-wraps': [5, 6] },
      Dinner: { 'miso-salmon': [0], 'lamb-kofta': [1, 2], 'zucchini-noodles': [3], 'turkey-meatballs': [4], 'steak-asparagus': [5], 'garlic-shrimp': [6], 'green-beans': [0, 2, 4, 6] },
      Snacks: { guacamole: [0, 1, 2], 'deviled-eggs': [3, 4], 'cucumber-bites': [4, 5, 6], 'kale-chips': [3] },
    },
  },
  {
    name: 'Table for One',
    description: 'Cook four times, eat well all week. What is left of one evening is the plan for another, and nothing wilts in the drawer.',
    people: [1],
    week: {
      Breakfast: { 'overnight-oats': [0, 1], porridge: [2, 4], 'avocado-toast': [3, 5], omelet: [6] },
      Lunch: { dal: [0, 2], 'tuna-bean-salad': [1], 'egg-salad': [3], 'chicken-wraps': [4, 5], 'tomato-soup': [6] },
      Dinner: { 'tikka-masala': [0, 3], 'fried-rice': [1], 'miso-ramen': [2, 5], 'loaded-sweet-potato': [4], 'salmon-traybake': [6] },
      Snacks: { 'trail-mix': [0, 1, 3, 5], 'apple-rings': [2, 4], 'date-bites': [6] },
    },
  },
  {
    name: 'Solo and Green',
    description: 'Vegetarian meals that come in ones and twos. No recipe here leaves you with half a pumpkin.',
    people: [1],
    diet: 'Vegetarian',
    week: {
      Breakfast: { 'yogurt-bowl': [0, 3], porridge: [1, 4], 'smoothie-bowl': [2], 'avocado-toast': [5, 6] },
      Lunch: { 'lentil-salad': [0, 1], 'black-bean-soup': [2, 4], 'egg-salad': [3], 'caprese-baguette': [5, 6] },
      Dinner: { 'mushroom-risotto': [0, 2], 'loaded-sweet-potato': [1], 'peanut-tofu': [3, 5], 'zucchini-noodles': [4], 'miso-ramen': [6] },
      Snacks: { hummus: [1, 2], 'trail-mix': [0, 3], 'banana-bread': [4, 5], 'mango-lassi': [6] },
    },
  },
  {
    name: 'What Children Eat',
    description: 'Nothing green hides in here without a warning. Seven dinners that have been tried on small critics.',
    people: [4, 6],
    week: {
      Breakfast: { 'baked-oatmeal': [0, 1], 'yogurt-bowl': [2, 4], porridge: [3], pancakes: [5], 'french-toast': [6] },
      Lunch: { 'pita-pockets': [0], 'chicken-wraps': [1], 'leek-soup': [2], quesadillas: [3], 'chicken-noodle-soup': [4], 'caprese-baguette': [5], 'tomato-soup': [6] },
      Dinner: { bolognese: [0], 'pork-apples': [1], 'smashed-potatoes': [1], 'mac-and-cheese': [2], 'cashew-chicken': [3], 'penne-peas': [4], 'smash-burger': [5], 'turkey-meatballs': [6], 'glazed-carrots': [6] },
      Snacks: { 'apple-rings': [0, 4], 'yogurt-bark': [1, 3], 'parmesan-popcorn': [6], 'chocolate-chip-cookies': [1, 6] },
    },
  },
  {
    name: 'A Full House',
    description: 'Big pots for six hungry people, and leftovers that are worth waiting for.',
    people: [6],
    week: {
      Breakfast: { 'baked-oatmeal': [0, 2], granola: [1, 3, 4], 'breakfast-burritos': [5], 'cinnamon-rolls': [6] },
      Lunch: { 'black-bean-soup': [0], 'couscous-salad': [1, 2], 'chicken-noodle-soup': [3], 'pita-pockets': [4], minestrone: [5], 'squash-soup': [6] },
      Dinner: { paella: [0], bolognese: [1], 'sausage-beans': [2], 'stuffed-peppers': [3], lasagna: [4], 'pulled-pork': [5], bourguignon: [6] },
      Snacks: { hummus: [0, 4], 'trail-mix': [2, 3], 'banana-bread': [1, 3], 'peach-crisp': [5] },
    },
  },
  {
    name: 'Half an Hour, Seven Times',
    description: 'For two people with full calendars: no dinner takes longer than thirty minutes, and lunch asks for even less.',
    people: [2],
    week: {
      Breakfast: { 'overnight-oats': [0, 2], 'avocado-toast': [1, 4], porridge: [3], 'salmon-bagels': [5], 'huevos-rancheros': [6] },
      Lunch: { 'tuna-bean-salad': [0], 'pita-pockets': [1, 2], 'caprese-baguette': [3], 'egg-salad': [4], 'chicken-wraps': [5], 'noodle-salad': [6] },
      Dinner: { 'cashew-chicken': [0], 'garlic-shrimp': [1], 'penne-peas': [2], 'beef-broccoli': [3], 'red-curry': [4], 'fried-rice': [5], 'miso-salmon': [6] },
      Snacks: { hummus: [1], 'trail-mix': [3, 4], 'apple-rings': [0, 5], 'mango-lassi': [2] },
    },
  },
  {
    name: 'Keto for Five Days',
    description: 'Hardly any carbohydrates, and not one sad salad.',
    people: [2],
    days: 5,
    diet: 'Keto',
    week: {
      Breakfast: { omelet: [0, 2, 3, 4], 'egg-muffins': [1] },
      Lunch: { 'cauliflower-soup': [0, 1], 'egg-salad': [2, 4], 'zucchini-noodles': [3] },
      Dinner: { 'garlic-shrimp': [0, 3], 'steak-asparagus': [1, 4], 'zucchini-noodles': [2], 'green-beans': [0, 2, 3] },
      Snacks: { 'cucumber-bites': [0, 2, 3], 'deviled-eggs': [1, 2, 3], 'kale-chips': [1, 3] },
    },
  },
  {
    name: 'Strong Plates',
    description: 'More than a hundred grams of protein a day, from fish, beans, eggs and chicken. For those who train, or just get hungry.',
    people: [2],
    week: {
      Breakfast: { 'yogurt-bowl': [0, 3], 'tofu-scramble': [1, 4], 'huevos-rancheros': [2], omelet: [5], 'egg-muffins': [6], 'green-smoothie': [6] },
      Lunch: { 'tuna-bean-salad': [0, 4], 'chicken-noodle-soup': [1, 2], 'caesar-salad': [3, 5], 'caprese-baguette': [6] },
      Dinner: { 'chicken-orzo': [0, 1], 'miso-salmon': [2], 'lettuce-wraps': [3], fajitas: [4], 'steak-asparagus': [5], 'cashew-chicken': [6] },
      Snacks: { 'yogurt-bark': [2, 3], 'crispy-chickpeas': [0, 2, 6], 'trail-mix': [1, 3], 'deviled-eggs': [4, 6] },
    },
  },
  {
    name: 'Good Food, Small Budget',
    description: 'Lentils, beans, oats and what a good spice shelf makes of them. Four people eat for little more than the price of one takeout meal a day.',
    people: [4],
    diet: 'Vegetarian',
    week: {
      Breakfast: { porridge: [0, 1, 3, 4], 'french-toast': [2], 'breakfast-burritos': [5], pancakes: [6] },
      Lunch: { 'black-bean-soup': [0], 'pita-pockets': [1], 'leek-soup': [2], 'couscous-salad': [3], dal: [4], 'quinoa-bowl': [5], minestrone: [6] },
      Dinner: { 'spaghetti-pomodoro': [0], 'chana-masala': [1], 'peanut-tofu': [2], chili: [3], quesadillas: [4], 'chickpea-curry': [5], 'fried-rice': [6] },
      Snacks: { cornbread: [0, 3], 'banana-bread': [1, 2], hummus: [1, 6], 'crispy-chickpeas': [3, 5] },
    },
  },
  {
    name: 'Around the World in Seven Dinners',
    description: 'From Seoul by way of Valencia to Bangkok, and you are home by ten.',
    people: [4, 6],
    week: {
      Breakfast: { granola: [0, 1, 2], 'smoothie-bowl': [3], 'yogurt-bowl': [4], 'huevos-rancheros': [5], shakshuka: [6] },
      Lunch: { 'noodle-salad': [0], tabbouleh: [1], 'pita-pockets': [1], gazpacho: [2], dal: [3], 'greek-salad': [4], 'onion-soup': [5], minestrone: [6] },
      Dinner: { bibimbap: [0], 'tikka-masala': [1], paella: [2], 'red-curry': [3], 'fish-tacos': [4], 'lamb-kofta': [5], 'pad-thai': [6] },
      Snacks: { hummus: [3, 4], 'mango-lassi': [1], 'masala-chai': [1, 5], guacamole: [2], 'street-corn': [2] },
    },
  },
  {
    name: 'When It Rains',
    description: 'Pots that bubble while the windows steam up. Best with thick socks.',
    people: [4, 6],
    week: {
      Breakfast: { porridge: [0, 2], 'baked-oatmeal': [1, 3], 'sweet-potato-hash': [4], 'cinnamon-rolls': [5], 'french-toast': [6] },
      Lunch: { 'leek-soup': [0], 'squash-soup': [1], 'black-bean-soup': [2], 'cauliflower-soup': [3], 'chicken-noodle-soup': [4], 'tomato-soup': [5], 'lentil-salad': [6] },
      Dinner: { 'sausage-beans': [0], 'chickpea-curry': [1], 'mushroom-risotto': [2], 'pork-apples': [3], 'smashed-potatoes': [3], 'onion-soup': [4], bourguignon: [5], lasagna: [6] },
      Snacks: { cornbread: [2, 4], 'masala-chai': [0, 3], 'apple-galette': [1, 4, 5], 'banana-bread': [0, 3] },
    },
  },
  {
    name: 'Too Hot to Cook',
    description: 'Cold soups, crisp salads and a few minutes at the grill. The oven stays off.',
    people: [2],
    week: {
      Breakfast: { 'smoothie-bowl': [0, 3], 'yogurt-bowl': [1, 5], 'overnight-oats': [2, 4], 'salmon-bagels': [6] },
      Lunch: { 'caprese-baguette': [0], 'couscous-salad': [1, 2], 'tuna-bean-salad': [3], 'greek-salad': [4], 'pita-pockets': [4], 'chicken-wraps': [5], 'nicoise-salad': [6] },
      Dinner: { gazpacho: [0], 'lamb-kofta': [0], 'noodle-salad': [1], 'fish-tacos': [2], 'lettuce-wraps': [3], 'street-corn': [3], 'caesar-salad': [4], 'garlic-shrimp': [5], guacamole: [5], 'smash-burger': [6] },
      Snacks: { 'watermelon-salad': [1, 3], 'yogurt-bark': [4, 5], 'mint-lemonade': [2, 6], 'chia-pudding': [1, 5] },
    },
  },
  {
    name: 'Mediterranean for Two',
    description: 'The way of eating that doctors and grandmothers agree on, in small pans.',
    people: [2],
    diet: 'Mediterranean',
    week: {
      Breakfast: { 'yogurt-bowl': [0, 1, 4], 'egg-muffins': [2, 3, 5], shakshuka: [6] },
      Lunch: { 'couscous-salad': [0, 1], 'caprese-baguette': [2], 'lentil-salad': [3, 4], 'pita-pockets': [5], 'tomato-soup': [6] },
      Dinner: { 'turkey-meatballs': [0, 3], 'nicoise-salad': [1], 'baked-cod': [2], 'spaghetti-pomodoro': [4], mussels: [5], 'chicken-orzo': [6] },
      Snacks: { hummus: [2, 3], 'watermelon-salad': [0, 4, 5], bruschetta: [1, 3, 6], tabbouleh: [0] },
    },
  },
  {
    name: 'The Whole Family Without Meat',
    description: 'Comfort food that happens to be vegetarian, with a pizza for when the week gets long.',
    people: [4, 6],
    diet: 'Vegetarian',
    week: {
      Breakfast: { 'baked-oatmeal': [0, 1], 'egg-muffins': [2, 3], 'yogurt-bowl': [4], pancakes: [5], 'avocado-toast': [6] },
      Lunch: { 'pita-pockets': [0], 'leek-soup': [1], 'quinoa-bowl': [2], 'caprese-baguette': [3], 'tomato-soup': [4], 'greek-salad': [5], 'black-bean-soup': [6] },
      Dinner: { 'mac-and-cheese': [0], 'stuffed-peppers': [1], 'spaghetti-pomodoro': [2], 'chana-masala': [3], pizza: [4], 'eggplant-parmesan': [5], 'mushroom-risotto': [6] },
      Snacks: { 'apple-rings': [1, 3], hummus: [2, 3], 'yogurt-bark': [0, 4], 'street-corn': [5], 'chocolate-chip-cookies': [1, 6] },
    },
  },
  {
    name: 'Vegan for Five Days',
    description: 'A first try for the whole family, or a habit for every week. Most of it is done before the rice is.',
    people: [4, 6],
    days: 5,
    diet: 'Vegan',
    week: {
      Breakfast: { 'overnight-oats': [0, 2], granola: [1, 3], 'smoothie-bowl': [4] },
      Lunch: { 'couscous-salad': [0], 'black-bean-soup': [1], 'quinoa-bowl': [2], 'squash-soup': [3], 'loaded-sweet-potato': [4] },
      Dinner: { 'peanut-tofu': [0], 'chickpea-curry': [1], 'spaghetti-pomodoro': [2], chili: [3], 'chana-masala': [4] },
      Snacks: { 'chia-pudding': [1, 3], 'date-bites': [0, 2, 4], 'crispy-chickpeas': [1, 4], bruschetta: [3], guacamole: [4] },
    },
  },
  {
    name: 'Whole 30, the First Week',
    description: 'No grains, no milk, no sugar, and still dinners to look forward to. The hardest days are the first ones, so these are good.',
    people: [2],
    diet: 'Whole 30',
    week: {
      Breakfast: { 'turkey-skillet': [0, 1, 4, 6], 'sweet-potato-hash': [2, 3, 5] },
      Lunch: { 'squash-soup': [0, 1], 'chicken-grape-salad': [2, 3], 'beef-zucchini': [4, 6], 'tomato-soup': [5] },
      Dinner: { 'salmon-traybake': [0], 'chicken-roots': [1], 'pork-cabbage': [2, 6], 'beef-zucchini': [3], 'baked-cod': [4], 'roast-chicken': [5] },
      Snacks: { guacamole: [0, 2, 4, 6], 'kale-chips': [1, 2, 3, 5] },
    },
  },
  {
    name: 'Paleo at Home',
    description: 'Meat, fish, vegetables, nuts and fruit, cooked simply and twice as much of it, so that lunch is there already.',
    people: [2],
    days: 5,
    diet: 'Paleo',
    week: {
      Breakfast: { 'turkey-skillet': [0, 2], 'chia-pudding': [1, 3], 'sweet-potato-hash': [4] },
      Lunch: { 'squash-soup': [0, 1], 'chicken-grape-salad': [2, 3], 'beef-zucchini': [4] },
      Dinner: { 'chicken-roots': [0], 'pork-cabbage': [1, 2], 'beef-zucchini': [3], 'baked-cod': [4] },
      Snacks: { 'date-bites': [0, 2, 4], 'deviled-eggs': [1, 4], guacamole: [1, 3], 'kale-chips': [2], 'green-smoothie': [4] },
    },
  },
  {
    name: 'Free of the Big Eight',
    description: 'No milk, eggs, wheat, soy, nuts, peanuts, fish or shellfish. Everybody at the table eats the same.',
    people: [4],
    days: 5,
    week: {
      Breakfast: { 'quinoa-porridge': [0, 2, 4], 'turkey-skillet': [1, 3] },
      Lunch: { 'black-bean-soup': [0], 'quinoa-bowl': [1], 'chicken-grape-salad': [2], 'tomato-soup': [3], 'loaded-sweet-potato': [4] },
      Dinner: { 'roast-chicken': [0], 'beef-zucchini': [1], chili: [2], 'chicken-roots': [3], 'pork-cabbage': [4] },
      Snacks: { guacamole: [2, 3], 'crispy-chickpeas': [1, 4], 'green-smoothie': [2, 3, 4] },
    },
  },
  {
    name: 'School Allows No Nuts',
    description: 'Neither does this week: no nuts, peanuts or coconut in any meal, so what is left of dinner can go into the lunch boxes.',
    people: [4, 6],
    week: {
      Breakfast: { 'apple-oatmeal': [0, 2, 4], 'egg-muffins': [1, 3], pancakes: [5], 'french-toast': [6] },
      Lunch: { 'chicken-wraps': [0], 'pita-pockets': [1], minestrone: [2], 'leek-soup': [3], quesadillas: [4], 'tomato-soup': [5], 'black-bean-soup': [6] },
      Dinner: { 'chicken-rice': [0], bolognese: [1], 'fish-tacos': [2], 'baked-potatoes': [3], pizza: [4], 'smash-burger': [5], 'roast-chicken': [6] },
      Snacks: { 'oat-bars': [0, 2, 4], hummus: [1, 3], 'parmesan-popcorn': [5] },
    },
  },
  {
    name: 'No Nuts, Nothing Missing',
    description: 'Small pans, big flavors, and not one nut, peanut or flake of coconut. Most dinners are cooked once and eaten twice.',
    people: [1, 2],
    week: {
      Breakfast: { 'apple-oatmeal': [0, 1, 4], 'avocado-toast': [2, 3], omelet: [5], shakshuka: [6] },
      Lunch: { 'tuna-bean-salad': [0], 'tomato-soup': [1, 2], 'chicken-wraps': [3, 4], 'greek-salad': [5], 'egg-salad': [6] },
      Dinner: { 'chicken-rice': [0, 1], 'lentil-bolognese': [2, 3], 'baked-cod': [4], 'tikka-masala': [5, 6] },
      Snacks: { 'oat-bars': [0, 1, 2, 4, 5], hummus: [2, 3, 5, 6], 'crispy-chickpeas': [4, 6], guacamole: [4] },
    },
  },
  {
    name: 'Green, and Free of Nuts',
    description: 'Vegetarian dinners that get their crunch from seeds and hot pans. No nuts, no peanuts, no coconut.',
    people: [1, 2],
    diet: 'Vegetarian',
    week: {
      Breakfast: { 'apple-oatmeal': [0, 2, 4], 'avocado-toast': [1, 3], 'huevos-rancheros': [5], shakshuka: [6] },
      Lunch: { 'black-bean-soup': [0, 1], 'greek-salad': [2], 'couscous-salad': [3, 4], 'leek-soup': [5, 6] },
      Dinner: { 'lentil-bolognese': [0, 1], 'baked-potatoes': [2], 'potato-pea-curry': [3, 4], 'fried-rice': [5], 'bean-tacos': [6] },
      Snacks: { 'oat-bars': [0, 1, 3], hummus: [2, 4], 'parmesan-popcorn': [2, 5], guacamole: [6] },
    },
  },
  {
    name: 'The Green Lunch Box',
    description: 'Seven vegetarian dinners for the whole table, and lunches that every classroom lets in: there are no nuts, peanuts or coconut in them.',
    people: [4, 6],
    diet: 'Vegetarian',
    week: {
      Breakfast: { 'apple-oatmeal': [0, 2, 4], 'baked-oatmeal': [1, 3], pancakes: [5], 'french-toast': [6] },
      Lunch: { 'pita-pockets': [0], 'quinoa-bowl': [1], minestrone: [2], 'couscous-salad': [3], 'black-bean-soup': [4], 'tomato-soup': [5], 'leek-soup': [6] },
      Dinner: { 'bean-tacos': [0], 'lentil-bolognese': [1], 'baked-potatoes': [2], 'mac-and-cheese': [3], 'potato-pea-curry': [4], pizza: [5], 'stuffed-peppers': [6] },
      Snacks: { 'oat-bars': [0, 2, 4], hummus: [0, 1], cornbread: [2, 6], 'parmesan-popcorn': [5] },
    },
  },
  {
    name: 'Five Evenings Without Meat or Nuts',
    description: 'From Monday to Friday, with the weekend left to you. Nobody has to read a label for nuts, peanuts or coconut.',
    people: [1, 2, 4],
    days: 5,
    diet: 'Vegetarian',
    week: {
      Breakfast: { 'quinoa-porridge': [0, 2], 'avocado-toast': [1, 3], pancakes: [4] },
      Lunch: { dal: [0, 1], quesadillas: [2], 'quinoa-bowl': [3, 4] },
      Dinner: { 'mushroom-risotto': [0], 'bean-tacos': [1], 'eggplant-parmesan': [2], 'lentil-bolognese': [3], 'stuffed-peppers': [4] },
      Snacks: { 'oat-bars': [0, 1, 3], hummus: [2, 4], 'mango-lassi': [1] },
    },
  },
  {
    name: 'Plants for Every Allergy',
    description: 'Vegan, and free of wheat, soy, nuts, peanuts and coconut as well. Beans, potatoes and spices don’t need them.',
    people: [1, 2, 4],
    days: 5,
    diet: 'Vegan',
    week: {
      Breakfast: { 'apple-oatmeal': [0, 2, 4], 'quinoa-porridge': [1, 3] },
      Lunch: { 'black-bean-soup': [0, 1], 'quinoa-bowl': [2, 3], 'loaded-sweet-potato': [4] },
      Dinner: { 'potato-pea-curry': [0, 1], 'bean-tacos': [2], chili: [3], 'chana-masala': [4] },
      Snacks: { 'oat-bars': [0, 1, 3, 4], guacamole: [2], 'crispy-chickpeas': [3, 4], 'green-smoothie': [1, 3] },
    },
  },
  {
    name: 'Few Carbs, No Allergens',
    description: 'Meat, vegetables and good olive oil: keto, and free of milk, eggs, wheat, soy, nuts, peanuts, fish and shellfish.',
    people: [1, 2, 4],
    days: 5,
    diet: 'Keto',
    week: {
      Breakfast: { 'turkey-mushrooms': [0, 2, 4], 'chicken-cups': [1, 3] },
      Lunch: { 'steak-salad': [0, 1], 'chicken-skewers': [2, 3], 'pork-beans': [4] },
      Dinner: { 'pork-beans': [0, 1], 'steak-salad': [2, 3], 'chicken-skewers': [4] },
      Snacks: { 'kale-chips': [0, 1, 2, 3, 4] },
    },
  },
  {
    name: 'A Southern Table for Everybody',
    description: 'Olive oil, lemon, beans and herbs, as around the Mediterranean, without milk, eggs, wheat, soy, nuts, peanuts, fish or shellfish.',
    people: [1, 2, 4],
    days: 5,
    diet: 'Mediterranean',
    week: {
      Breakfast: { 'apple-oatmeal': [0, 2, 4], 'quinoa-porridge': [1, 3] },
      Lunch: { 'quinoa-bowl': [0, 1], 'tomato-soup': [2], 'chicken-skewers': [3, 4] },
      Dinner: { 'chicken-skewers': [0, 1], 'roast-chicken': [2], 'chicken-rice': [3, 4] },
      Snacks: { 'crispy-chickpeas': [0, 1, 2, 3, 4], 'oat-bars': [1, 3] },
    },
  },
];
