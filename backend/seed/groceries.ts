/** Per 100 g. */
type Nutrition = [
  calories: number,
  fat: number,
  carbohydrates: number,
  sugar: number,
  protein: number,
  sodium: number,
];

/** A kind of food, how many days it keeps, and what shops sell of it: "name, brand, size, price". */
type Kind = [
  name: string,
  picture: string,
  days: [warning: number, expired: number],
  nutrition: Nutrition,
  ...products: string[],
];

/** Things that aren't food have no ingredient and don't expire. */
export type Thing = [name: string, picture: string, ...products: string[]];

export type Subcategory = { plan: string; serving: number; kinds: Kind[] } | { things: Thing[] };

// biome-ignore format: a kind of food is one line
export const CATALOG: Record<string, Record<string, Subcategory>> = {
  Produce: {
    Fruits: {
      plan: 'Snacks',
      serving: 150,
      kinds: [
        ['apples', '1f34e', [21, 30], [52, 0.2, 14, 10, 0.3, 1], 'Gala Apples, Little Orchard, 3 pound, 4.49', 'Green Apples, Sunny Acre, 2 pound, 3.79'],
        ['bananas', '1f34c', [3, 5], [89, 0.3, 23, 12, 1.1, 1], 'Organic Bananas, Sunny Acre, 2 pound, 1.69'],
        ['oranges', '1f34a', [14, 21], [47, 0.1, 12, 9, 0.9, 0], 'Navel Oranges, Little Orchard, 4 pound, 5.29'],
        ['lemons', '1f34b', [14, 21], [29, 0.3, 9, 2.5, 1.1, 2], 'Organic Lemons, Little Orchard, 1 pound, 2.99'],
        ['strawberries', '1f353', [3, 5], [32, 0.3, 8, 4.9, 0.7, 1], 'Fresh Strawberries, Sunny Acre, 16 ounce, 3.99'],
        ['blueberries', '1fad0', [5, 7], [57, 0.3, 14, 10, 0.7, 1], 'Organic Blueberries, Sunny Acre, 11 ounce, 4.99'],
        ['grapes', '1f347', [5, 7], [69, 0.2, 18, 15, 0.7, 2], 'Red Seedless Grapes, Little Orchard, 2 pound, 5.49'],
        ['peaches', '1f351', [3, 5], [39, 0.3, 10, 8, 0.9, 0], 'Yellow Peaches, Little Orchard, 2 pound, 4.29'],
        ['pears', '1f350', [5, 7], [57, 0.1, 15, 10, 0.4, 1], 'Bartlett Pears, Little Orchard, 2 pound, 3.99'],
        ['pineapple', '1f34d', [3, 5], [50, 0.1, 13, 10, 0.5, 1], 'Golden Pineapple, Sunny Acre, 3 pound, 3.49'],
        ['mangoes', '1f96d', [4, 6], [60, 0.4, 15, 14, 0.8, 1], 'Ripe Mangoes, Sunny Acre, 2 pound, 4.79'],
        ['kiwis', '1f95d', [7, 10], [61, 0.5, 15, 9, 1.1, 3], 'Green Kiwis, Little Orchard, 1 pound, 2.99'],
        ['avocados', '1f951', [3, 5], [160, 15, 9, 0.7, 2, 7], 'Hass Avocados, Sunny Acre, 24 ounce, 4.99'],
        ['cherries', '1f352', [4, 6], [63, 0.2, 16, 13, 1.1, 0], 'Dark Sweet Cherries, Little Orchard, 1 pound, 5.99'],
        ['watermelon', '1f349', [7, 10], [30, 0.2, 8, 6, 0.6, 1], 'Seedless Watermelon, Sunny Acre, 12 pound, 6.99'],
        ['limes', '1f34b', [14, 21], [30, 0.2, 11, 1.7, 0.7, 2], 'Juicy Limes, Sunny Acre, 1 pound, 2.49'],
        ['raspberries', '1f353', [2, 3], [52, 0.7, 12, 4.4, 1.2, 1], 'Fresh Raspberries, Sunny Acre, 6 ounce, 3.99'],
        ['pomegranates', '1f34e', [21, 30], [83, 1.2, 19, 14, 1.7, 3], 'Ruby Pomegranates, Little Orchard, 1 pound, 2.99'],
      ],
    },
    Vegetables: {
      plan: 'Dinner',
      serving: 85,
      kinds: [
        ['tomatoes', '1f345', [5, 7], [18, 0.2, 3.9, 2.6, 0.9, 5], 'Vine Tomatoes, Sunny Acre, 1 pound, 2.99', 'Cherry Tomatoes, Little Orchard, 10 ounce, 3.49'],
        ['carrots', '1f955', [21, 30], [41, 0.2, 10, 4.7, 0.9, 69], 'Baby Carrots, Sunny Acre, 1 pound, 1.79'],
        ['potatoes', '1f954', [30, 45], [77, 0.1, 17, 0.8, 2, 6], 'Yukon Gold Potatoes, Hearth & Field, 5 pound, 4.99'],
        ['sweet potatoes', '1f360', [21, 30], [86, 0.1, 20, 4.2, 1.6, 55], 'Organic Sweet Potatoes, Hearth & Field, 3 pound, 4.29'],
        ['onions', '1f9c5', [30, 45], [40, 0.1, 9, 4.2, 1.1, 4], 'Yellow Onions, Hearth & Field, 3 pound, 2.99'],
        ['garlic', '1f9c4', [60, 90], [149, 0.5, 33, 1, 6.4, 17], 'Garlic Bulbs, Hearth & Field, 3 ounce, 1.29'],
        ['broccoli', '1f966', [4, 6], [34, 0.4, 7, 1.7, 2.8, 33], 'Broccoli Crowns, Sunny Acre, 1 pound, 2.49'],
        ['bell peppers', '1fad1', [7, 10], [26, 0.3, 6, 4.2, 1, 4], 'Tri-Color Bell Peppers, Sunny Acre, 1 pound, 3.99'],
        ['cucumbers', '1f952', [5, 7], [15, 0.1, 3.6, 1.7, 0.7, 2], 'Mini Cucumbers, Sunny Acre, 1 pound, 2.99'],
        ['spinach', '1f96c', [3, 5], [23, 0.4, 3.6, 0.4, 2.9, 79], 'Baby Spinach, Sunny Acre, 10 ounce, 3.49'],
        ['lettuce', '1f96c', [5, 7], [15, 0.2, 2.9, 0.8, 1.4, 28], 'Romaine Lettuce, Sunny Acre, 12 ounce, 2.99'],
        ['salad greens', '1f957', [3, 5], [17, 0.2, 3.3, 1.2, 1.5, 30], 'Spring Mix Salad Greens, Sunny Acre, 5 ounce, 3.29'],
        ['mushrooms', '1f344', [4, 6], [22, 0.3, 3.3, 2, 3.1, 5], 'Sliced White Mushrooms, Hearth & Field, 8 ounce, 2.29'],
        ['corn', '1f33d', [3, 5], [86, 1.4, 19, 6, 3.3, 15], 'Sweet Corn, Sunny Acre, 2 pound, 2.99'],
        ['eggplant', '1f346', [5, 7], [25, 0.2, 6, 3.5, 1, 2], 'Globe Eggplant, Sunny Acre, 1 pound, 1.99'],
        ['peas', '1fadb', [4, 6], [81, 0.4, 14, 6, 5, 5], 'Sugar Snap Peas, Sunny Acre, 8 ounce, 3.29'],
        ['ginger', '1fada', [21, 30], [80, 0.8, 18, 1.7, 1.8, 13], 'Fresh Ginger, Hearth & Field, 4 ounce, 1.19'],
        ['chili peppers', '1f336-fe0f', [7, 10], [40, 0.4, 9, 5, 1.9, 9], 'Red Chili Peppers, Hearth & Field, 4 ounce, 1.49'],
        ['green onions', '1f331', [5, 7], [32, 0.2, 7.3, 2.3, 1.8, 16], 'Green Onions, Sunny Acre, 4 ounce, 0.99'],
        ['shallots', '1f9c5', [21, 30], [72, 0.1, 17, 7.9, 2.5, 12], 'French Shallots, Hearth & Field, 8 ounce, 2.49'],
        ['leeks', '1f96c', [7, 10], [61, 0.3, 14, 3.9, 1.5, 20], 'Trimmed Leeks, Hearth & Field, 1 pound, 2.99'],
        ['celery', '1f96c', [10, 14], [14, 0.2, 3, 1.3, 0.7, 80], 'Celery Hearts, Sunny Acre, 16 ounce, 1.99'],
        ['zucchini', '1f952', [5, 7], [17, 0.3, 3.1, 2.5, 1.2, 8], 'Green Zucchini, Sunny Acre, 1 pound, 1.99'],
        ['cauliflower', '1f966', [5, 7], [25, 0.3, 5, 1.9, 1.9, 30], 'White Cauliflower, Sunny Acre, 2 pound, 3.49'],
        ['cabbage', '1f96c', [14, 21], [25, 0.1, 5.8, 3.2, 1.3, 18], 'Green Cabbage, Hearth & Field, 2 pound, 1.79'],
        ['kale', '1f96c', [4, 6], [35, 1.5, 4.4, 0.8, 2.9, 53], 'Curly Kale, Sunny Acre, 8 ounce, 1.99'],
        ['arugula', '1f343', [2, 4], [25, 0.7, 3.7, 2.1, 2.6, 27], 'Wild Arugula, Sunny Acre, 5 ounce, 2.99'],
        ['asparagus', '1f33f', [3, 4], [20, 0.1, 3.9, 1.9, 2.2, 2], 'Green Asparagus, Sunny Acre, 1 pound, 3.99'],
        ['green beans', '1fadb', [4, 6], [31, 0.2, 7, 3.3, 1.8, 6], 'French Green Beans, Sunny Acre, 12 ounce, 2.99'],
        ['butternut squash', '1f383', [30, 60], [45, 0.1, 12, 2.2, 1, 4], 'Butternut Squash, Hearth & Field, 3 pound, 3.99'],
        ['beets', '1f360', [14, 21], [43, 0.2, 10, 6.8, 1.6, 78], 'Red Beets, Hearth & Field, 1 pound, 2.49'],
        ['radishes', '1f331', [7, 10], [16, 0.1, 3.4, 1.9, 0.7, 39], 'Red Radishes, Sunny Acre, 8 ounce, 1.29'],
        ['bean sprouts', '1f331', [2, 3], [30, 0.2, 5.9, 4.1, 3, 6], 'Mung Bean Sprouts, Sunny Acre, 8 ounce, 1.79'],
        ['bok choy', '1f96c', [3, 5], [13, 0.2, 2.2, 1.2, 1.5, 65], 'Baby Bok Choy, Sunny Acre, 12 ounce, 2.49'],
      ],
    },
    'Fresh Herbs': {
      plan: 'Dinner',
      serving: 5,
      kinds: [
        ['basil', '1f33f', [4, 6], [23, 0.6, 2.7, 0.3, 3.2, 4], 'Fresh Basil, Little Orchard, 1 ounce, 2.49'],
        ['parsley', '1f33f', [5, 7], [36, 0.8, 6, 0.9, 3, 56], 'Italian Parsley, Little Orchard, 2 ounce, 1.49'],
        ['cilantro', '1f33f', [4, 6], [23, 0.5, 3.7, 0.9, 2.1, 46], 'Fresh Cilantro, Little Orchard, 2 ounce, 0.99'],
        ['mint', '1f33f', [5, 7], [44, 0.7, 8.4, 0, 3.3, 30], 'Fresh Mint, Little Orchard, 1 ounce, 1.99'],
        ['dill', '1f33f', [4, 6], [43, 1.1, 7, 0, 3.5, 61], 'Fresh Dill, Little Orchard, 1 ounce, 1.99'],
        ['chives', '1f331', [5, 7], [30, 0.7, 4.4, 1.9, 3.3, 3], 'Fresh Chives, Little Orchard, 1 ounce, 1.99'],
        ['rosemary', '1f33f', [10, 14], [131, 5.9, 21, 0, 3.3, 26], 'Fresh Rosemary, Little Orchard, 1 ounce, 1.99'],
        ['sage', '1f33f', [7, 10], [315, 13, 61, 1.7, 11, 11], 'Fresh Sage, Little Orchard, 1 ounce, 1.99'],
        ['lemongrass', '1f33e', [14, 21], [99, 0.5, 25, 0, 1.8, 6], 'Lemongrass Stalks, Little Orchard, 3 ounce, 2.29'],
      ],
    },
  },
  Dairy: {
    'Milk & Cream': {
      plan: 'Breakfast',
      serving: 240,
      kinds: [
        ['milk', '1f95b', [5, 7], [61, 3.3, 4.8, 5, 3.2, 43], 'Whole Milk, Meadow Lane, 64 fluid ounce, 3.29', 'Reduced Fat Milk, Meadow Lane, 128 fluid ounce, 4.49', 'Chocolate Milk, Blue Finch, 32 fluid ounce, 4.49'],
        ['oat milk', '1f95b', [7, 10], [48, 1.5, 7, 3, 1, 42], 'Barista Oat Milk, Golden Sheaf, 32 fluid ounce, 3.99'],
        ['cream', '1f95b', [7, 10], [340, 36, 2.8, 2.9, 2.1, 27], 'Heavy Whipping Cream, Meadow Lane, 16 fluid ounce, 3.79'],
        ['buttermilk', '1f95b', [10, 14], [40, 0.9, 4.8, 4.8, 3.3, 105], 'Cultured Buttermilk, Meadow Lane, 32 fluid ounce, 2.79'],
      ],
    },
    Cheese: {
      plan: 'Lunch',
      serving: 28,
      kinds: [
        ['cheddar', '1f9c0', [28, 40], [403, 33, 1.3, 0.5, 25, 621], 'Sharp Cheddar, Meadow Lane, 8 ounce, 3.99'],
        ['mozzarella', '1f9c0', [14, 21], [280, 17, 3.1, 1, 28, 627], 'Fresh Mozzarella, Nonna Pia, 8 ounce, 4.49'],
        ['parmesan', '1f9c0', [60, 90], [431, 29, 4.1, 0.9, 38, 1529], 'Grated Parmesan, Nonna Pia, 6 ounce, 5.29'],
        ['feta', '1f9c0', [14, 21], [264, 21, 4.1, 4.1, 14, 917], 'Crumbled Feta, Meadow Lane, 6 ounce, 4.29'],
        ['ricotta', '1f9c0', [5, 7], [174, 13, 3, 0.3, 11, 84], 'Whole Milk Ricotta, Nonna Pia, 15 ounce, 4.49'],
        ['cream cheese', '1f9c0', [14, 21], [350, 34, 5.5, 3.8, 6.2, 314], 'Plain Cream Cheese, Meadow Lane, 8 ounce, 2.99'],
        ['goat cheese', '1f9c0', [14, 21], [264, 21, 0, 0, 19, 459], 'Fresh Goat Cheese, Meadow Lane, 4 ounce, 4.49'],
        ['gruyere', '1f9c0', [28, 40], [413, 32, 0.4, 0.4, 30, 714], 'Cave Aged Gruyere, Meadow Lane, 8 ounce, 8.99'],
        ['halloumi', '1f9c0', [60, 90], [321, 25, 2.6, 2.6, 22, 1080], 'Grilling Halloumi, Meadow Lane, 8 ounce, 7.49'],
        ['mascarpone', '1f9c0', [10, 14], [429, 44, 4.8, 4.8, 4.8, 57], 'Soft Mascarpone, Nonna Pia, 8 ounce, 5.49'],
      ],
    },
    'Eggs & Butter': {
      plan: 'Breakfast',
      serving: 50,
      kinds: [
        ['eggs', '1f95a', [21, 28], [143, 10, 0.7, 0.4, 13, 142], 'Free Range Eggs, Hearth & Field, 24 ounce, 4.99'],
        ['butter', '1f9c8', [45, 60], [717, 81, 0.1, 0.1, 0.9, 11], 'Unsalted Butter, Meadow Lane, 16 ounce, 4.79'],
      ],
    },
    Yogurt: {
      plan: 'Breakfast',
      serving: 170,
      kinds: [
        ['yogurt', '1f963', [10, 14], [61, 3.3, 4.7, 4.7, 3.5, 46], 'Plain Greek Yogurt, Blue Finch, 32 ounce, 5.49', 'Strawberry Yogurt, Blue Finch, 6 ounce, 1.29'],
        ['sour cream', '1f963', [10, 14], [198, 19, 4.6, 3.5, 2.4, 31], 'Original Sour Cream, Meadow Lane, 16 ounce, 2.49'],
      ],
    },
  },
  'Meat & Seafood': {
    Poultry: {
      plan: 'Dinner',
      serving: 112,
      kinds: [
        ['chicken breast', '1f357', [1, 2], [120, 2.6, 0, 0, 23, 45], 'Boneless Chicken Breast, Hearth & Field, 24 ounce, 8.99'],
        ['ground turkey', '1f983', [1, 2], [148, 8, 0, 0, 20, 58], 'Lean Ground Turkey, Hearth & Field, 16 ounce, 5.99'],
        ['chicken thighs', '1f357', [1, 2], [121, 4.1, 0, 0, 20, 95], 'Skinless Chicken Thighs, Hearth & Field, 24 ounce, 6.99'],
        ['whole chicken', '1f357', [1, 2], [215, 15, 0, 0, 19, 70], 'Free Range Whole Chicken, Hearth & Field, 4 pound, 11.99'],
      ],
    },
    'Beef & Pork': {
      plan: 'Dinner',
      serving: 112,
      kinds: [
        ['ground beef', '1f969', [1, 2], [254, 20, 0, 0, 17, 66], 'Grass Fed Ground Beef, Copper Gate, 16 ounce, 7.49'],
        ['steak', '1f969', [2, 4], [217, 12, 0, 0, 26, 54], 'Ribeye Steak, Copper Gate, 12 ounce, 13.99'],
        ['bacon', '1f953', [7, 10], [417, 40, 1.4, 1, 13, 662], 'Smoked Bacon, Copper Gate, 12 ounce, 6.49'],
        ['ham', '1f356', [4, 6], [145, 6, 1.5, 1, 21, 1203], 'Sliced Ham, Copper Gate, 9 ounce, 4.99'],
        ['beef chuck', '1f969', [2, 3], [185, 11, 0, 0, 20, 70], 'Beef Chuck Roast, Copper Gate, 2 pound, 15.99'],
        ['pork shoulder', '1f356', [2, 3], [186, 12, 0, 0, 17, 65], 'Boneless Pork Shoulder, Copper Gate, 4 pound, 13.99'],
        ['pork tenderloin', '1f356', [2, 3], [109, 2.2, 0, 0, 21, 53], 'Pork Tenderloin, Copper Gate, 1 pound, 6.99'],
        ['ground pork', '1f356', [1, 2], [263, 21, 0, 0, 17, 56], 'Fresh Ground Pork, Copper Gate, 16 ounce, 5.49'],
        ['ground lamb', '1f356', [1, 2], [282, 23, 0, 0, 17, 59], 'Pasture Ground Lamb, Copper Gate, 16 ounce, 9.99'],
        ['italian sausage', '1f32d', [2, 3], [304, 26, 0.9, 0.2, 16, 731], 'Sweet Italian Sausage, Copper Gate, 16 ounce, 5.99'],
        ['chorizo', '1f32d', [30, 45], [455, 38, 1.9, 0, 24, 1235], 'Cured Chorizo, Copper Gate, 8 ounce, 6.99'],
      ],
    },
    Seafood: {
      plan: 'Dinner',
      serving: 112,
      kinds: [
        ['salmon', '1f41f', [1, 2], [208, 13, 0, 0, 20, 59], 'Atlantic Salmon Fillet, Harbor Bell, 12 ounce, 10.99'],
        ['shrimp', '1f990', [1, 2], [85, 0.5, 0, 0, 20, 119], 'Peeled Shrimp, Harbor Bell, 16 ounce, 9.99'],
        ['tuna', '1f96b', [900, 1095], [116, 0.8, 0, 0, 26, 247], 'Canned Tuna, Harbor Bell, 5 ounce, 1.79'],
        ['cod', '1f41f', [1, 2], [82, 0.7, 0, 0, 18, 54], 'Wild Cod Fillet, Harbor Bell, 16 ounce, 11.99'],
        ['smoked salmon', '1f41f', [10, 14], [117, 4.3, 0, 0, 18, 672], 'Oak Smoked Salmon, Harbor Bell, 4 ounce, 7.99'],
        ['mussels', '1f9aa', [1, 2], [86, 2.2, 3.7, 0, 12, 286], 'Live Mussels, Harbor Bell, 2 pound, 8.99'],
        ['anchovies', '1f41f', [365, 545], [210, 9.7, 0, 0, 29, 3668], 'Anchovies in Oil, Harbor Bell, 2 ounce, 3.49'],
      ],
    },
  },
  Bakery: {
    'Bread & Tortillas': {
      plan: 'Breakfast',
      serving: 45,
      kinds: [
        ['bread', '1f35e', [4, 6], [265, 3.2, 49, 5, 9, 491], 'Whole Wheat Bread, Golden Sheaf, 24 ounce, 3.49', 'Sourdough Bread, Golden Sheaf, 24 ounce, 4.99'],
        ['bagels', '1f96f', [4, 6], [250, 1.5, 49, 5, 10, 439], 'Everything Bagels, Golden Sheaf, 20 ounce, 3.99'],
        ['baguette', '1f956', [1, 2], [272, 2.4, 56, 4.6, 11, 602], 'French Baguette, Golden Sheaf, 10 ounce, 2.49'],
        ['tortillas', '1fad3', [10, 14], [312, 8, 52, 3, 8, 736], 'Flour Tortillas, Golden Sheaf, 17 ounce, 2.99'],
        ['corn tortillas', '1fad3', [14, 21], [218, 2.9, 45, 0.9, 5.7, 45], 'White Corn Tortillas, Golden Sheaf, 12 ounce, 2.49'],
        ['pita bread', '1fad3', [5, 7], [275, 1.2, 56, 1.3, 9.1, 536], 'Pocket Pita Bread, Golden Sheaf, 12 ounce, 2.99'],
        ['burger buns', '1f354', [5, 7], [279, 3.9, 50, 6.4, 9.8, 479], 'Brioche Burger Buns, Golden Sheaf, 12 ounce, 3.99'],
        ['breadcrumbs', '1f35e', [180, 270], [395, 5.3, 72, 6.2, 13, 732], 'Plain Breadcrumbs, Golden Sheaf, 15 ounce, 2.29'],
      ],
    },
    Pastries: {
      plan: 'Breakfast',
      serving: 60,
      kinds: [
        ['croissants', '1f950', [2, 3], [406, 21, 46, 11, 8, 467], 'Butter Croissants, Golden Sheaf, 10 ounce, 4.99'],
        ['puff pastry', '1f967', [240, 300], [551, 38, 45, 0.8, 7.3, 249], 'All Butter Puff Pastry, Golden Sheaf, 14 ounce, 5.49'],
        ['phyllo dough', '1f967', [240, 300], [299, 6, 53, 0.2, 7.1, 483], 'Thin Phyllo Dough, Golden Sheaf, 16 ounce, 4.49'],
        ['ladyfingers', '1f36a', [90, 120], [365, 9.1, 60, 28, 11, 147], 'Crisp Ladyfingers, Nonna Pia, 7 ounce, 3.99'],
      ],
    },
  },
  'Pasta, Sauces, Grain': {
    Pasta: {
      plan: 'Dinner',
      serving: 56,
      kinds: [
        ['spaghetti', '1f35d', [500, 730], [371, 1.5, 75, 2.7, 13, 6], 'Spaghetti, Nonna Pia, 16 ounce, 1.79'],
        ['penne', '1f35d', [500, 730], [371, 1.5, 75, 2.7, 13, 6], 'Whole Grain Penne, Nonna Pia, 16 ounce, 2.19'],
        ['macaroni', '1f35d', [500, 730], [371, 1.5, 75, 2.7, 13, 6], 'Elbow Macaroni, Nonna Pia, 16 ounce, 1.79'],
        ['orzo', '1f35d', [500, 730], [371, 1.5, 75, 2.7, 13, 6], 'Orzo, Nonna Pia, 16 ounce, 2.29'],
        ['lasagna sheets', '1f35d', [500, 730], [371, 1.5, 75, 2.7, 13, 6], 'Lasagna Sheets, Nonna Pia, 16 ounce, 2.99'],
        ['rice noodles', '1f35c', [500, 730], [364, 0.6, 80, 0.1, 6, 182], 'Flat Rice Noodles, Harbor Bell, 14 ounce, 2.99'],
        ['ramen noodles', '1f35c', [300, 365], [356, 2, 71, 2, 13, 420], 'Wheat Ramen Noodles, Harbor Bell, 10 ounce, 3.29'],
      ],
    },
    'Rice & Grains': {
      plan: 'Dinner',
      serving: 45,
      kinds: [
        ['rice', '1f35a', [500, 730], [365, 0.7, 80, 0.1, 7, 5], 'Jasmine Rice, Golden Sheaf, 32 ounce, 4.29', 'Brown Rice, Golden Sheaf, 32 ounce, 3.79'],
        ['quinoa', '1f35a', [500, 730], [368, 6, 64, 0, 14, 5], 'Tri-Color Quinoa, Golden Sheaf, 16 ounce, 5.49'],
        ['oats', '1f963', [270, 365], [379, 6.5, 68, 1, 13, 6], 'Rolled Oats, Golden Sheaf, 42 ounce, 4.49'],
        ['risotto rice', '1f35a', [500, 730], [349, 0.6, 77, 0.2, 7, 5], 'Arborio Risotto Rice, Nonna Pia, 16 ounce, 3.99'],
        ['couscous', '1f35a', [500, 730], [376, 0.6, 77, 0, 13, 10], 'Instant Couscous, Golden Sheaf, 10 ounce, 2.79'],
        ['bulgur', '1f35a', [500, 730], [342, 1.3, 76, 0.4, 12, 17], 'Fine Bulgur, Golden Sheaf, 16 ounce, 3.29'],
        ['cornmeal', '1f33d', [270, 365], [362, 3.6, 77, 0.6, 8.1, 35], 'Yellow Cornmeal, Golden Sheaf, 24 ounce, 2.79'],
      ],
    },
    'Beans & Canned Goods': {
      plan: 'Dinner',
      serving: 130,
      kinds: [
        ['black beans', '1fad8', [900, 1095], [91, 0.3, 17, 0.3, 6, 384], 'Black Beans, Hearth & Field, 15 ounce, 1.19'],
        ['chickpeas', '1fad8', [900, 1095], [88, 1.4, 14, 2.4, 5, 246], 'Organic Chickpeas, Hearth & Field, 15 ounce, 1.29'],
        ['lentils', '1fad8', [500, 730], [352, 1, 63, 2, 25, 6], 'Green Lentils, Hearth & Field, 16 ounce, 2.49'],
        ['canned tomatoes', '1f96b', [500, 730], [21, 0.1, 4.8, 3, 1, 186], 'Crushed Canned Tomatoes, Nonna Pia, 28 ounce, 2.29'],
        ['red lentils', '1fad8', [500, 730], [358, 2.2, 63, 0, 24, 7], 'Split Red Lentils, Hearth & Field, 16 ounce, 2.49'],
        ['kidney beans', '1fad8', [900, 1095], [84, 0.4, 15, 2, 5.2, 238], 'Dark Red Kidney Beans, Hearth & Field, 15 ounce, 1.19'],
        ['white beans', '1fad8', [900, 1095], [96, 0.4, 18, 0.3, 6.1, 240], 'Cannellini White Beans, Hearth & Field, 15 ounce, 1.29'],
        ['coconut milk', '1f965', [700, 1095], [197, 21, 2.8, 2.2, 2, 13], 'Full Fat Coconut Milk, Harbor Bell, 14 fluid ounce, 2.49'],
        ['tomato paste', '1f96b', [500, 730], [82, 0.5, 19, 12, 4.3, 59], 'Tomato Paste, Nonna Pia, 6 ounce, 0.99'],
        ['pumpkin puree', '1f383', [700, 1095], [34, 0.3, 8, 3.3, 1.1, 5], 'Pumpkin Puree, Hearth & Field, 15 ounce, 2.19'],
        ['vegetable broth', '1f372', [270, 365], [5, 0.1, 0.9, 0.5, 0.2, 235], 'Garden Vegetable Broth, Hearth & Field, 32 fluid ounce, 2.79'],
        ['chicken broth', '1f372', [270, 365], [6, 0.2, 0.4, 0.3, 0.6, 240], 'Low Sodium Chicken Broth, Hearth & Field, 32 fluid ounce, 2.99'],
        ['beef broth', '1f372', [270, 365], [7, 0.1, 0.1, 0, 1.1, 240], 'Simmered Beef Broth, Hearth & Field, 32 fluid ounce, 3.29'],
        ['olives', '1fad2', [300, 365], [115, 11, 6, 0, 0.8, 735], 'Pitted Kalamata Olives, Nonna Pia, 9 ounce, 4.49'],
        ['capers', '1fad9', [300, 365], [23, 0.9, 4.9, 0.4, 2.4, 2348], 'Little Capers, Nonna Pia, 3 ounce, 2.99'],
        ['sun-dried tomatoes', '1f345', [270, 365], [213, 14, 23, 0, 5.1, 266], 'Sun-Dried Tomatoes in Oil, Nonna Pia, 8 ounce, 4.99'],
        ['pickles', '1f952', [300, 365], [12, 0.3, 2.4, 1.1, 0.5, 809], 'Crunchy Dill Pickles, Copper Gate, 24 fluid ounce, 3.79'],
        ['kimchi', '1f336-fe0f', [60, 90], [15, 0.5, 2.4, 1.1, 1.1, 498], 'Napa Kimchi, Harbor Bell, 14 ounce, 6.49'],
        ['tofu', '1f9ca', [14, 21], [144, 9, 2.8, 0.6, 17, 14], 'Extra Firm Tofu, Harbor Bell, 14 ounce, 2.49'],
      ],
    },
    'Pasta Sauces': {
      plan: 'Dinner',
      serving: 125,
      kinds: [
        ['marinara sauce', '1f96b', [270, 365], [51, 1.5, 8, 5.5, 1.4, 380], 'Marinara Sauce, Nonna Pia, 24 ounce, 4.99'],
        ['pesto', '1fad9', [20, 30], [418, 42, 6, 2, 5, 720], 'Basil Pesto, Nonna Pia, 7 ounce, 4.79'],
      ],
    },
  },
  'Baking Goods': {
    Baking: {
      plan: 'Breakfast',
      serving: 30,
      kinds: [
        ['flour', '1f33e', [240, 365], [364, 1, 76, 0.3, 10, 2], 'All Purpose Flour, Golden Sheaf, 5 pound, 3.49'],
        ['sugar', '1f9c2', [700, 1095], [387, 0, 100, 100, 0, 1], 'Cane Sugar, Golden Sheaf, 4 pound, 3.29'],
        ['baking powder', '1f9c2', [300, 365], [53, 0, 28, 0, 0, 10600], 'Baking Powder, Golden Sheaf, 8 ounce, 2.19'],
        ['chocolate chips', '1f36b', [300, 365], [479, 30, 63, 54, 4.2, 11], 'Dark Chocolate Chips, Blue Finch, 10 ounce, 3.99'],
        ['brown sugar', '1f36f', [540, 730], [380, 0, 98, 97, 0.1, 28], 'Light Brown Sugar, Golden Sheaf, 2 pound, 2.79'],
        ['powdered sugar', '1f9c2', [700, 1095], [389, 0, 100, 98, 0, 2], 'Powdered Sugar, Golden Sheaf, 2 pound, 2.79'],
        ['baking soda', '1f9c2', [540, 730], [0, 0, 0, 0, 0, 27360], 'Baking Soda, Golden Sheaf, 16 ounce, 1.19'],
        ['yeast', '1f9c2', [365, 730], [325, 7.6, 41, 0, 40, 51], 'Instant Dry Yeast, Golden Sheaf, 4 ounce, 4.99'],
        ['vanilla extract', '1f33c', [1400, 1825], [288, 0.1, 13, 13, 0.1, 9], 'Pure Vanilla Extract, Blue Finch, 2 fluid ounce, 7.99'],
        ['cocoa powder', '1f36b', [540, 730], [228, 14, 58, 1.8, 20, 21], 'Dutch Cocoa Powder, Blue Finch, 8 ounce, 4.99'],
        ['cornstarch', '1f33d', [540, 730], [381, 0.1, 91, 0, 0.3, 9], 'Cornstarch, Golden Sheaf, 16 ounce, 1.99'],
        ['almond flour', '1f330', [180, 270], [571, 50, 21, 4.4, 21, 1], 'Blanched Almond Flour, Golden Sheaf, 16 ounce, 8.99'],
        ['shredded coconut', '1f965', [240, 365], [660, 65, 24, 7.4, 6.9, 37], 'Unsweetened Shredded Coconut, Golden Sheaf, 8 ounce, 3.49'],
        ['chia seeds', '1f331', [540, 730], [486, 31, 42, 0, 17, 16], 'Black Chia Seeds, Golden Sheaf, 12 ounce, 5.99'],
        ['sesame seeds', '1f33e', [270, 365], [573, 50, 23, 0.3, 18, 11], 'White Sesame Seeds, Copper Gate, 4 ounce, 2.99'],
      ],
    },
    Spices: {
      plan: 'Dinner',
      serving: 2,
      kinds: [
        ['salt', '1f9c2', [1800, 2190], [0, 0, 0, 0, 0, 38758], 'Sea Salt, Copper Gate, 26 ounce, 2.29'],
        ['black pepper', '1f9c2', [900, 1095], [251, 3.3, 64, 0.6, 10, 20], 'Ground Black Pepper, Copper Gate, 3 ounce, 3.99'],
        ['cinnamon', '1fab5', [900, 1095], [247, 1.2, 81, 2.2, 4, 10], 'Ground Cinnamon, Copper Gate, 2 ounce, 2.99'],
        ['cumin', '1f331', [900, 1095], [375, 22, 44, 2.3, 18, 168], 'Ground Cumin, Copper Gate, 2 ounce, 2.99'],
        ['paprika', '1f336-fe0f', [900, 1095], [282, 13, 54, 10, 14, 68], 'Smoked Paprika, Copper Gate, 2 ounce, 3.49'],
        ['oregano', '1f33f', [900, 1095], [265, 4.3, 69, 4.1, 9, 25], 'Dried Oregano, Copper Gate, 1 ounce, 2.49'],
        ['chili powder', '1f336-fe0f', [900, 1095], [282, 14, 50, 7, 13, 1640], 'Chili Powder, Copper Gate, 2 ounce, 2.79'],
        ['garlic powder', '1f9c4', [900, 1095], [331, 0.7, 73, 2.4, 17, 60], 'Garlic Powder, Copper Gate, 3 ounce, 2.79'],
        ['turmeric', '1f33c', [900, 1095], [312, 3.3, 67, 3.2, 10, 27], 'Ground Turmeric, Copper Gate, 2 ounce, 3.29'],
        ['bay leaves', '1f343', [900, 1095], [313, 8.4, 75, 0, 8, 23], 'Bay Leaves, Copper Gate, 1 ounce, 2.99'],
        ['thyme', '1f33f', [900, 1095], [276, 7.4, 64, 1.7, 9, 55], 'Dried Thyme, Copper Gate, 1 ounce, 2.49'],
        ['curry powder', '1f35b', [900, 1095], [325, 14, 56, 2.8, 14, 52], 'Curry Powder, Copper Gate, 2 ounce, 2.99'],
        ['ground coriander', '1f331', [900, 1095], [298, 18, 55, 0, 12, 35], 'Ground Coriander, Copper Gate, 2 ounce, 2.99'],
        ['garam masala', '1f35b', [900, 1095], [379, 15, 55, 2.6, 16, 97], 'Garam Masala, Copper Gate, 2 ounce, 3.99'],
        ['cardamom', '1f331', [900, 1095], [311, 6.7, 68, 0, 11, 18], 'Ground Cardamom, Copper Gate, 2 ounce, 5.99'],
        ['nutmeg', '1f330', [900, 1095], [525, 36, 49, 3, 6, 16], 'Ground Nutmeg, Copper Gate, 2 ounce, 3.99'],
        ['red pepper flakes', '1f336-fe0f', [900, 1095], [318, 17, 57, 10, 12, 30], 'Crushed Red Pepper Flakes, Copper Gate, 2 ounce, 2.49'],
        ['star anise', '1f33c', [900, 1095], [337, 16, 50, 0, 18, 16], 'Whole Star Anise, Copper Gate, 1 ounce, 3.99'],
        ['saffron', '1f33c', [900, 1095], [310, 5.9, 65, 0, 11, 148], 'Saffron Threads, Copper Gate, 0.04 ounce, 9.99'],
      ],
    },
  },
  'Condiment & Toppings': {
    Condiments: {
      plan: 'Lunch',
      serving: 15,
      kinds: [
        ['ketchup', '1f96b', [150, 180], [101, 0.1, 27, 21, 1, 907], 'Tomato Ketchup, Sunny Acre, 20 ounce, 2.79'],
        ['mustard', '1f32d', [270, 365], [60, 3.3, 6, 0.9, 3.7, 1104], 'Dijon Mustard, Copper Gate, 9 ounce, 2.99'],
        ['mayonnaise', '1fad9', [60, 90], [680, 75, 0.6, 0.6, 1, 635], 'Classic Mayonnaise, Meadow Lane, 30 ounce, 4.99'],
        ['soy sauce', '1f376', [700, 1095], [53, 0.6, 4.9, 0.4, 8, 5493], 'Less Sodium Soy Sauce, Harbor Bell, 10 fluid ounce, 2.99'],
        ['salsa', '1f336-fe0f', [10, 14], [29, 0.2, 6, 4, 1.5, 711], 'Medium Salsa, Sunny Acre, 16 ounce, 3.29'],
        ['fish sauce', '1f376', [700, 1095], [35, 0, 3.6, 3.6, 5.1, 7851], 'First Press Fish Sauce, Harbor Bell, 7 fluid ounce, 3.99'],
        ['miso', '1fad9', [270, 365], [198, 6, 25, 6.2, 13, 3728], 'White Miso, Harbor Bell, 13 ounce, 5.99'],
        ['tahini', '1fad9', [180, 270], [595, 54, 21, 0.5, 17, 115], 'Stone Ground Tahini, Nonna Pia, 16 ounce, 6.99'],
        ['gochujang', '1f336-fe0f', [365, 545], [213, 1.5, 46, 25, 4.5, 2700], 'Gochujang Chili Paste, Harbor Bell, 17 ounce, 5.99'],
        ['hot sauce', '1f336-fe0f', [700, 1095], [93, 0.9, 19, 15, 1.9, 2124], 'Garlic Hot Sauce, Harbor Bell, 17 fluid ounce, 4.49'],
        ['oyster sauce', '1f376', [365, 545], [51, 0.3, 11, 0, 1.4, 2733], 'Oyster Sauce, Harbor Bell, 9 fluid ounce, 3.49'],
        ['curry paste', '1f35b', [180, 270], [106, 4, 14, 8, 2.4, 3500], 'Red Curry Paste, Harbor Bell, 4 ounce, 3.29'],
        ['worcestershire sauce', '1f376', [900, 1095], [78, 0, 19, 10, 0, 980], 'Worcestershire Sauce, Copper Gate, 10 fluid ounce, 2.99'],
      ],
    },
    'Oils & Vinegars': {
      plan: 'Dinner',
      serving: 15,
      kinds: [
        ['olive oil', '1fad2', [400, 545], [884, 100, 0, 0, 0, 2], 'Extra Virgin Olive Oil, Nonna Pia, 17 fluid ounce, 9.99'],
        ['vegetable oil', '1f33b', [400, 545], [884, 100, 0, 0, 0, 0], 'Vegetable Oil, Golden Sheaf, 48 fluid ounce, 4.49'],
        ['vinegar', '1fad9', [900, 1095], [18, 0, 0, 0, 0, 2], 'Apple Cider Vinegar, Little Orchard, 16 fluid ounce, 2.99'],
        ['balsamic vinegar', '1fad9', [900, 1095], [88, 0, 17, 15, 0.5, 23], 'Balsamic Vinegar, Nonna Pia, 17 fluid ounce, 5.99'],
        ['sesame oil', '1f33e', [365, 545], [884, 100, 0, 0, 0, 0], 'Toasted Sesame Oil, Harbor Bell, 8 fluid ounce, 4.99'],
        ['coconut oil', '1f965', [540, 730], [892, 99, 0, 0, 0, 0], 'Virgin Coconut Oil, Golden Sheaf, 14 fluid ounce, 7.49'],
      ],
    },
    'Spreads & Syrups': {
      plan: 'Breakfast',
      serving: 32,
      kinds: [
        ['honey', '1f36f', [900, 1095], [304, 0, 82, 82, 0.3, 4], 'Wildflower Honey, Blue Finch, 12 ounce, 5.99'],
        ['peanut butter', '1f95c', [120, 180], [588, 50, 20, 9, 25, 426], 'Creamy Peanut Butter, Blue Finch, 16 ounce, 3.49'],
        ['maple syrup', '1f341', [270, 365], [260, 0.1, 67, 60, 0, 12], 'Pure Maple Syrup, Blue Finch, 8 fluid ounce, 7.99'],
        ['jam', '1f353', [150, 180], [278, 0.1, 69, 49, 0.4, 32], 'Strawberry Jam, Little Orchard, 13 ounce, 3.99'],
      ],
    },
  },
  Snacks: {
    'Salty Snacks': {
      plan: 'Snacks',
      serving: 28,
      kinds: [
        ['potato chips', '1f35f', [45, 60], [536, 35, 53, 0.3, 7, 525], 'Sea Salt Potato Chips, Copper Gate, 8 ounce, 3.99'],
        ['popcorn', '1f37f', [60, 90], [387, 4.5, 78, 0.9, 13, 8], 'Butter Popcorn, Blue Finch, 5 ounce, 3.49'],
        ['pretzels', '1f968', [90, 120], [380, 2.6, 80, 2.8, 10, 1240], 'Twisted Pretzels, Golden Sheaf, 12 ounce, 2.99'],
        ['crackers', '1f358', [90, 120], [484, 23, 62, 7, 8, 900], 'Rice Crackers, Harbor Bell, 4 ounce, 2.79'],
      ],
    },
    'Nuts & Sweets': {
      plan: 'Snacks',
      serving: 30,
      kinds: [
        ['almonds', '1f330', [240, 365], [579, 50, 22, 4.4, 21, 1], 'Roasted Almonds, Little Orchard, 16 ounce, 7.99'],
        ['walnuts', '1f330', [180, 270], [654, 65, 14, 2.6, 15, 2], 'Halved Walnuts, Little Orchard, 8 ounce, 5.99'],
        ['pecans', '1f330', [180, 270], [691, 72, 14, 4, 9.2, 0], 'Pecan Halves, Little Orchard, 8 ounce, 7.49'],
        ['cashews', '1f95c', [180, 270], [553, 44, 30, 5.9, 18, 12], 'Whole Cashews, Little Orchard, 8 ounce, 5.99'],
        ['peanuts', '1f95c', [180, 270], [585, 50, 21, 4.2, 24, 6], 'Roasted Peanuts, Little Orchard, 16 ounce, 3.99'],
        ['pistachios', '1f95c', [180, 270], [560, 45, 28, 7.7, 20, 1], 'Shelled Pistachios, Little Orchard, 6 ounce, 7.99'],
        ['pine nuts', '1f330', [120, 180], [673, 68, 13, 3.6, 14, 2], 'Pine Nuts, Little Orchard, 4 ounce, 8.99'],
        ['pumpkin seeds', '1f383', [180, 270], [559, 49, 11, 1.4, 30, 7], 'Green Pumpkin Seeds, Little Orchard, 8 ounce, 4.49'],
        ['dates', '1f330', [180, 270], [282, 0.4, 75, 63, 2.5, 2], 'Pitted Dates, Little Orchard, 12 ounce, 5.49'],
        ['raisins', '1f347', [180, 270], [299, 0.5, 79, 59, 3.1, 11], 'Golden Raisins, Little Orchard, 12 ounce, 3.29'],
        ['chocolate', '1f36b', [240, 365], [546, 31, 61, 48, 5, 24], 'Dark Chocolate, Blue Finch, 4 ounce, 2.99'],
        ['cookies', '1f36a', [30, 45], [488, 24, 64, 33, 5, 344], 'Oatmeal Cookies, Golden Sheaf, 12 ounce, 3.99'],
      ],
    },
  },
  Meal: {
    'Frozen Meals': {
      plan: 'Dinner',
      serving: 200,
      kinds: [
        ['frozen pizza', '1f355', [300, 365], [268, 11, 31, 3.6, 11, 590], 'Margherita Frozen Pizza, Nonna Pia, 14 ounce, 5.99'],
        ['frozen dumplings', '1f95f', [240, 300], [190, 6, 26, 2, 8, 480], 'Vegetable Frozen Dumplings, Harbor Bell, 16 ounce, 6.49'],
        ['ice cream', '1f368', [150, 180], [207, 11, 24, 21, 3.5, 80], 'Vanilla Ice Cream, Meadow Lane, 48 ounce, 5.49'],
      ],
    },
    'Prepared Meals': {
      plan: 'Lunch',
      serving: 245,
      kinds: [
        ['soup', '1f372', [500, 730], [36, 1.2, 5, 1, 1.6, 343], 'Chicken Noodle Soup, Copper Gate, 19 ounce, 2.99', 'Tomato Soup, Copper Gate, 19 ounce, 2.79'],
        ['burritos', '1f32f', [3, 5], [206, 7, 27, 1.5, 8, 480], 'Bean & Cheese Burritos, Sunny Acre, 12 ounce, 4.49'],
      ],
    },
  },
  Beverages: {
    Juices: {
      plan: 'Breakfast',
      serving: 240,
      kinds: [
        ['orange juice', '1f9c3', [7, 10], [45, 0.2, 10, 8, 0.7, 1], 'Fresh Orange Juice, Sunny Acre, 52 fluid ounce, 4.29'],
        ['apple juice', '1f9c3', [7, 10], [46, 0.1, 11, 10, 0.1, 4], 'Pressed Apple Juice, Little Orchard, 64 fluid ounce, 3.49'],
      ],
    },
    'Coffee & Tea': {
      plan: 'Breakfast',
      serving: 10,
      kinds: [
        ['coffee', '2615', [150, 180], [2, 0, 0, 0, 0.3, 5], 'Medium Roast Coffee, Blue Finch, 12 ounce, 8.99'],
        ['tea', '1f375', [500, 730], [1, 0, 0.3, 0, 0, 3], 'Green Tea, Blue Finch, 2 ounce, 3.99'],
      ],
    },
    'Water & Soda': {
      plan: 'Lunch',
      serving: 355,
      kinds: [
        ['sparkling water', '1f964', [300, 365], [0, 0, 0, 0, 0, 2], 'Lime Sparkling Water, Blue Finch, 96 fluid ounce, 4.99'],
        ['cola', '1f964', [240, 270], [42, 0, 11, 11, 0, 4], 'Craft Cola, Copper Gate, 72 fluid ounce, 5.49'],
        ['ginger beer', '1f964', [240, 270], [35, 0, 9, 9, 0, 4], 'Fiery Ginger Beer, Copper Gate, 28 fluid ounce, 5.49'],
      ],
    },
  },
  'Adult Beverage': {
    'Wine & Beer': {
      plan: 'Dinner',
      serving: 150,
      kinds: [
        ['red wine', '1f377', [900, 1095], [85, 0, 2.6, 0.6, 0.1, 4], 'Merlot Red Wine, Copper Gate, 25 fluid ounce, 11.99'],
        ['beer', '1f37a', [150, 180], [43, 0, 3.6, 0, 0.5, 4], 'Amber Beer, Copper Gate, 72 fluid ounce, 9.99'],
        ['white wine', '1f942', [900, 1095], [82, 0, 2.6, 1, 0.1, 5], 'Dry White Wine, Copper Gate, 25 fluid ounce, 10.99'],
        ['tequila', '1f378', [1800, 2190], [231, 0, 0, 0, 0, 1], 'Silver Tequila, Copper Gate, 25 fluid ounce, 24.99'],
        ['orange liqueur', '1f34a', [1800, 2190], [320, 0, 32, 32, 0, 3], 'Orange Liqueur, Copper Gate, 25 fluid ounce, 21.99'],
      ],
    },
  },
  'Paper & Plastics': {
    'Household Paper': {
      things: [
        ['Paper Towels', '1f9fb', 'Double Roll Paper Towels, Clearbrook, , 7.99'],
        ['Toilet Paper', '1f9fb', 'Soft Toilet Paper, Clearbrook, , 9.99'],
      ],
    },
  },
  'Health & Beauty': {
    'Personal Care': {
      things: [
        ['Toothpaste', '1faa5', 'Fresh Mint Toothpaste, Clearbrook, 4 ounce, 3.49'],
        ['Shampoo', '1f9f4', 'Daily Shampoo, Clearbrook, 12 fluid ounce, 5.99'],
        ['Hand Soap', '1f9fc', 'Lavender Hand Soap, Clearbrook, 8 fluid ounce, 2.99'],
      ],
    },
    'Health Care': {
      things: [
        ['Allergy Relief', '1f48a', 'Allergy Relief Tablets, Clearbrook, , 17.99'],
        ['Sunscreen', '1f9f4', 'Mineral Sunscreen, Clearbrook, 6 fluid ounce, 12.49'],
      ],
    },
  },
  'Cleaning Products': {
    'Household Cleaners': {
      things: [
        ['Dish Soap', '1f9fd', 'Lemon Dish Soap, Clearbrook, 16 fluid ounce, 2.99'],
        ['Laundry Detergent', '1f9fa', 'Free & Clear Laundry Detergent, Clearbrook, 92 fluid ounce, 11.99'],
      ],
    },
  },
  // For what nobody has classified yet.
  Other: { 'Other Groceries': { plan: 'Dinner', serving: 100, kinds: [] } },
};

/** Most kitchens have these: the tile "Common" lists them. */
// biome-ignore format: a list of words
export const COMMON = [
  'milk', 'eggs', 'butter', 'bread', 'cheddar', 'yogurt', 'chicken breast', 'ground beef', 'apples',
  'bananas', 'lemons', 'tomatoes', 'potatoes', 'carrots', 'onions', 'garlic', 'spinach', 'rice',
  'spaghetti', 'flour', 'sugar', 'salt', 'black pepper', 'olive oil', 'honey', 'peanut butter',
  'canned tomatoes', 'black beans', 'coffee', 'orange juice',
];

/** Either may take the other's place, the higher the level the more freely. */
export const SUBSTITUTES: [one: string, other: string, level: number][] = [
  ['spaghetti', 'penne', 2],
  ['sour cream', 'yogurt', 2],
  ['honey', 'maple syrup', 2],
  ['olive oil', 'vegetable oil', 2],
  ['lettuce', 'salad greens', 2],
  ['black beans', 'chickpeas', 2],
  ['tomatoes', 'canned tomatoes', 2],
  ['garlic', 'garlic powder', 2],
  ['milk', 'oat milk', 3],
  ['cheddar', 'mozzarella', 3],
  ['spinach', 'lettuce', 3],
  ['rice', 'quinoa', 3],
  ['chicken breast', 'ground turkey', 3],
  ['ground beef', 'ground turkey', 3],
  ['potatoes', 'sweet potatoes', 3],
  ['butter', 'olive oil', 4],
  ['sugar', 'honey', 4],
  ['parmesan', 'feta', 4],
  ['lemons', 'vinegar', 4],
];

type Words = { description: string; ingredients: string };

export const WORDS: Record<string, Words> = {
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
