type Meal = 'Breakfast' | 'Lunch' | 'Dinner' | 'Snacks';

/** For each part of the day the recipes, by the name of their picture, and the days on which they are eaten. */
export type Week = Partial<Record<Meal, Record<string, number[]>>>;

type TemplatePlan = {
  name: string;
  description: string;
  people: number;
  diet?: string;
  week: Week;
};

// biome-ignore format: a part of the day is one line
export const PLANS: TemplatePlan[] = [
  {
    name: 'Seven Easy Dinners',
    description: 'Dinner is settled for the week, with nothing that takes longer than the news. Lunch is what is left.',
    people: 4,
    week: {
      Breakfast: { granola: [0, 2, 4], pancakes: [6] },
      Lunch: { minestrone: [1, 3] },
      Dinner: { fajitas: [0], 'spaghetti-pomodoro': [1], 'beef-broccoli': [2], chili: [3], 'fish-tacos': [4], pizza: [5], 'roast-chicken': [6] },
      Snacks: { hummus: [1, 2] },
    },
  },
  {
    name: 'A Little Greener',
    description: 'A week without meat that nobody will notice as one: melted cheese, crisp edges, and a soup that waits for you.',
    people: 2,
    diet: 'Vegetarian',
    week: {
      Breakfast: { 'overnight-oats': [0, 2], 'avocado-toast': [1, 4], shakshuka: [5, 6] },
      Lunch: { dal: [1, 2], 'greek-salad': [3, 4], 'tomato-soup': [0, 5] },
      Dinner: { 'stuffed-peppers': [0, 1], 'mushroom-risotto': [2, 3], 'fried-rice': [4], pizza: [5, 6] },
      Snacks: { 'crispy-chickpeas': [1, 3], 'watermelon-salad': [4, 6] },
    },
  },
  {
    name: 'Plants All Week',
    description: 'Beans, grains and a lot of colour. Cook twice as much as you need and the next lunch is done.',
    people: 2,
    diet: 'Vegan',
    week: {
      Breakfast: { granola: [0, 1, 2, 3, 4], 'tofu-scramble': [5], 'chia-pudding': [6] },
      Lunch: { 'quinoa-bowl': [0, 2], 'squash-soup': [1, 3], tabbouleh: [4, 5] },
      Dinner: { 'chana-masala': [0, 1], chili: [2, 3, 4], 'spaghetti-pomodoro': [5, 6] },
      Snacks: { 'date-bites': [0, 2, 4, 6], 'crispy-chickpeas': [1, 3, 5] },
    },
  },
  {
    name: 'By the Sea',
    description: 'Tomatoes, olive oil, lemon and fish, as on a holiday that went on a little longer.',
    people: 4,
    diet: 'Mediterranean',
    week: {
      Breakfast: { shakshuka: [0, 3, 6] },
      Lunch: { 'greek-salad': [0, 4], 'nicoise-salad': [1, 5], minestrone: [2, 3] },
      Dinner: { 'turkey-meatballs': [0, 3], 'spaghetti-pomodoro': [1, 5], mussels: [2], gazpacho: [4, 6] },
      Snacks: { hummus: [1, 2, 4], bruschetta: [5] },
    },
  },
  {
    name: 'Light on Carbs',
    description: 'Plenty on the plate, little of it bread. Most of these are ready in half an hour.',
    people: 2,
    diet: 'Low Carb',
    week: {
      Breakfast: { omelet: [0, 2, 4], 'tofu-scramble': [1, 5] },
      Lunch: { 'greek-salad': [0, 1, 3], guacamole: [4, 5] },
      Dinner: { 'miso-salmon': [0, 1], 'zucchini-noodles': [2], 'turkey-meatballs': [3, 4], 'steak-asparagus': [5] },
      Snacks: { 'green-beans': [2, 6] },
    },
  },
  {
    name: 'Table for One',
    description: 'Five things to cook, seven days to eat them. Nothing is left to wilt in the drawer.',
    people: 1,
    week: {
      Breakfast: { 'overnight-oats': [0, 1], omelet: [5], 'avocado-toast': [3, 6] },
      Lunch: { dal: [1, 2, 4, 5] },
      Dinner: { 'fried-rice': [0, 2], 'tikka-masala': [1, 3, 4, 6] },
      Snacks: { 'green-smoothie': [3, 4] },
    },
  },
];
