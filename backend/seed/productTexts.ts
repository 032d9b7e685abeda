/** The products that most kitchens have, which are listed under "Common". */
// biome-ignore format: a list of words
export const COMMON = [
  'milk', 'eggs', 'butter', 'bread', 'cheddar', 'yogurt', 'chicken breast', 'ground beef', 'apples',
  'bananas', 'lemons', 'tomatoes', 'potatoes', 'carrots', 'onions', 'garlic', 'spinach', 'rice',
  'spaghetti', 'flour', 'sugar', 'salt', 'black pepper', 'olive oil', 'honey', 'peanut butter',
  'canned tomatoes', 'black beans', 'coffee', 'orange juice',
];

type Texts = { description: string; ingredients: string };

/** What packages say about some of the products. */
export const PACKAGE_TEXTS: Record<string, Texts> = {
  'Whole Milk': {
    description: 'From cows that graze from spring to autumn.|Pasteurized and homogenized.',
    ingredients: 'Milk, vitamin D3',
  },
  'Plain Greek Yogurt': {
    description: 'Strained three times, thick enough to stand a spoon in.',
    ingredients: 'Cultured pasteurized milk, cream',
  },
  'Whole Wheat Bread': {
    description: 'Baked with whole grain flour, a little honey and nothing artificial.',
    ingredients: 'Whole wheat flour, water, honey, yeast, sunflower oil, contains <2% salt',
  },
  'Marinara Sauce': {
    description: 'Slow-cooked tomatoes with basil and garlic.|Makes dinner for four.',
    ingredients: 'Tomatoes, olive oil, onions, garlic, basil, salt, oregano',
  },
  'Margherita Frozen Pizza': {
    description: 'Stone-baked, with mozzarella and basil.|Ready in 12 minutes.',
    ingredients: 'Wheat flour, tomatoes, mozzarella, water, olive oil, basil, yeast, salt',
  },
  'Reduced Fat Milk': {
    description: 'Two percent fat, all of the calcium.',
    ingredients: 'Reduced fat milk, vitamin A palmitate, vitamin D3',
  },
  'Free Range Eggs': {
    description: 'A dozen large brown eggs from hens that go outside every day.',
    ingredients: 'Eggs',
  },
  'Sharp Cheddar': {
    description: 'Aged nine months for a crumbly bite.|Melts well on toast.',
    ingredients: 'Cultured pasteurized milk, salt, enzymes',
  },
  'Unsalted Butter': {
    description: 'Churned slowly from sweet cream, in four sticks.',
    ingredients: 'Pasteurized cream',
  },
  'Fresh Mozzarella': {
    description: 'Soft and milky, made the day it is packed.',
    ingredients: 'Pasteurized milk, vinegar, enzymes, salt',
  },
  'Baby Spinach': {
    description: 'Washed three times, ready for the bowl or the pan.',
    ingredients: 'Baby spinach',
  },
  'Fresh Strawberries': {
    description: 'Picked ripe. Best within three days; they freeze well.',
    ingredients: 'Strawberries',
  },
  'Organic Bananas': {
    description: 'Green tips when they arrive, ripe after two days on the counter.',
    ingredients: 'Organic bananas',
  },
  'Atlantic Salmon Fillet': {
    description: 'Skin on, boned by hand.|Cooks in 12 minutes at 400 °F.',
    ingredients: 'Salmon (fish)',
  },
  'Boneless Chicken Breast': {
    description: 'Trimmed, air-chilled and packed in pairs.',
    ingredients: 'Chicken breast',
  },
  'Grass Fed Ground Beef': {
    description: '85% lean, from cattle that never leave the pasture.',
    ingredients: 'Beef',
  },
  'Sourdough Bread': {
    description: 'Raised for a day and baked on stone.',
    ingredients: 'Wheat flour, water, sourdough culture, salt',
  },
  Spaghetti: {
    description: 'Bronze-cut, so that sauce holds on to it.|9 to 11 minutes.',
    ingredients: 'Durum wheat semolina, niacin, iron, thiamin, riboflavin, folic acid',
  },
  'Jasmine Rice': {
    description:
      'Long grains with a light scent of flowers.|One cup of rice, one and a half of water, 15 minutes.',
    ingredients: 'Jasmine rice',
  },
  'Extra Virgin Olive Oil': {
    description: 'First cold pressing of Arbequina olives.|Keep it away from light.',
    ingredients: 'Extra virgin olive oil',
  },
  'Creamy Peanut Butter': {
    description: 'Nothing but roasted peanuts and a pinch of salt. Stir before use.',
    ingredients: 'Roasted peanuts, salt',
  },
  'Medium Roast Coffee': {
    description: 'Whole beans with notes of cocoa and orange.',
    ingredients: 'Arabica coffee',
  },
  'Fresh Orange Juice': {
    description: 'Squeezed, not from concentrate.|Shake well.',
    ingredients: 'Orange juice',
  },
  'Sea Salt Potato Chips': {
    description: 'Cooked in small kettles until they curl.',
    ingredients: 'Potatoes, sunflower oil, sea salt',
  },
  'Vanilla Ice Cream': {
    description: 'With real vanilla seeds.',
    ingredients: 'Cream, milk, sugar, egg yolks, vanilla beans',
  },
};
