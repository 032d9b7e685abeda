/** A food, and the products of it that shops sell: "name, brand, size, price". */
type Kind = [name: string, picture: string, ...products: string[]];

/** Things that aren't food have no ingredient and don't expire. */
export type Thing = [name: string, picture: string, ...products: string[]];

export type Subcategory = { plan: string; kinds: Kind[] } | { things: Thing[] };

/** In the order in which people walk through a shop: what is frozen goes into the cart last. */
export const AISLES = [
  'Produce',
  'Bakery',
  'Meat & Seafood',
  'Dairy',
  'Pasta, Sauces, Grain',
  'Baking Goods',
  'Condiment & Toppings',
  'Snacks',
  'Beverages',
  'Adult Beverage',
  'Health & Beauty',
  'Paper & Plastics',
  'Cleaning Products',
  'Meal',
  'Other',
] as const;

export type Aisle = (typeof AISLES)[number];

// biome-ignore format: a kind of food is one line
export const CATALOG: Record<Aisle, Record<string, Subcategory>> = {
  Produce: {
    Fruits: {
      plan: 'Snacks',
      kinds: [
        ['apples', '1f34e', 'Gala Apples, Little Orchard, 3 pound, 4.49', 'Green Apples, Sunny Acre, 2 pound, 3.79'],
        ['bananas', '1f34c', 'Organic Bananas, Sunny Acre, 2 pound, 1.69'],
        ['oranges', '1f34a', 'Navel Oranges, Little Orchard, 4 pound, 5.29'],
        ['lemons', '1f34b', 'Organic Lemons, Little Orchard, 1 pound, 2.99'],
        ['strawberries', '1f353', 'Fresh Strawberries, Sunny Acre, 16 ounce, 3.99'],
        ['blueberries', '1fad0', 'Organic Blueberries, Sunny Acre, 11 ounce, 4.99'],
        ['grapes', '1f347', 'Red Seedless Grapes, Little Orchard, 2 pound, 5.49'],
        ['peaches', '1f351', 'Yellow Peaches, Little Orchard, 2 pound, 4.29'],
        ['pears', '1f350', 'Bartlett Pears, Little Orchard, 2 pound, 3.99'],
        ['pineapple', '1f34d', 'Golden Pineapple, Sunny Acre, 3 pound, 3.49'],
        ['mangoes', '1f96d', 'Ripe Mangoes, Sunny Acre, 2 pound, 4.79'],
        ['kiwis', '1f95d', 'Green Kiwis, Little Orchard, 1 pound, 2.99'],
        ['avocados', '1f951', 'Hass Avocados, Sunny Acre, 24 ounce, 4.99'],
        ['cherries', '1f352', 'Dark Sweet Cherries, Little Orchard, 1 pound, 5.99'],
        ['watermelon', '1f349', 'Seedless Watermelon, Sunny Acre, 12 pound, 6.99'],
        ['limes', '1f34b', 'Juicy Limes, Sunny Acre, 1 pound, 2.49'],
        ['raspberries', '1f353', 'Fresh Raspberries, Sunny Acre, 6 ounce, 3.99'],
        ['pomegranates', '1f34e', 'Ruby Pomegranates, Little Orchard, 1 pound, 2.99'],
      ],
    },
    Vegetables: {
      plan: 'Dinner',
      kinds: [
        ['tomatoes', '1f345', 'Vine Tomatoes, Sunny Acre, 1 pound, 2.99', 'Cherry Tomatoes, Little Orchard, 10 ounce, 3.49'],
        ['carrots', '1f955', 'Baby Carrots, Sunny Acre, 1 pound, 1.79'],
        ['potatoes', '1f954', 'Yukon Gold Potatoes, Hearth & Field, 5 pound, 4.99'],
        ['sweet potatoes', '1f360', 'Organic Sweet Potatoes, Hearth & Field, 3 pound, 4.29'],
        ['onions', '1f9c5', 'Yellow Onions, Hearth & Field, 3 pound, 2.99'],
        ['garlic', '1f9c4', 'Garlic Bulbs, Hearth & Field, 3 ounce, 1.29'],
        ['broccoli', '1f966', 'Broccoli Crowns, Sunny Acre, 1 pound, 2.49'],
        ['bell peppers', '1fad1', 'Tri-Color Bell Peppers, Sunny Acre, 1 pound, 3.99'],
        ['cucumbers', '1f952', 'Mini Cucumbers, Sunny Acre, 1 pound, 2.99'],
        ['spinach', '1f96c', 'Baby Spinach, Sunny Acre, 10 ounce, 3.49'],
        ['lettuce', '1f96c', 'Romaine Lettuce, Sunny Acre, 12 ounce, 2.99'],
        ['salad greens', '1f957', 'Spring Mix Salad Greens, Sunny Acre, 5 ounce, 3.29'],
        ['mushrooms', '1f344', 'Sliced White Mushrooms, Hearth & Field, 8 ounce, 2.29'],
        ['corn', '1f33d', 'Sweet Corn, Sunny Acre, 2 pound, 2.99'],
        ['eggplant', '1f346', 'Globe Eggplant, Sunny Acre, 1 pound, 1.99'],
        ['peas', '1fadb', 'Sugar Snap Peas, Sunny Acre, 8 ounce, 3.29'],
        ['ginger', '1fada', 'Fresh Ginger, Hearth & Field, 4 ounce, 1.19'],
        ['chili peppers', '1f336-fe0f', 'Red Chili Peppers, Hearth & Field, 4 ounce, 1.49'],
        ['green onions', '1f331', 'Green Onions, Sunny Acre, 4 ounce, 0.99'],
        ['shallots', '1f9c5', 'French Shallots, Hearth & Field, 8 ounce, 2.49'],
        ['leeks', '1f96c', 'Trimmed Leeks, Hearth & Field, 1 pound, 2.99'],
        ['celery', '1f96c', 'Celery Hearts, Sunny Acre, 16 ounce, 1.99'],
        ['zucchini', '1f952', 'Green Zucchini, Sunny Acre, 1 pound, 1.99'],
        ['cauliflower', '1f966', 'White Cauliflower, Sunny Acre, 2 pound, 3.49'],
        ['cabbage', '1f96c', 'Green Cabbage, Hearth & Field, 2 pound, 1.79'],
        ['kale', '1f96c', 'Curly Kale, Sunny Acre, 8 ounce, 1.99'],
        ['arugula', '1f343', 'Wild Arugula, Sunny Acre, 5 ounce, 2.99'],
        ['asparagus', '1f33f', 'Green Asparagus, Sunny Acre, 1 pound, 3.99'],
        ['green beans', '1fadb', 'French Green Beans, Sunny Acre, 12 ounce, 2.99'],
        ['butternut squash', '1f383', 'Butternut Squash, Hearth & Field, 3 pound, 3.99'],
        ['beets', '1f360', 'Red Beets, Hearth & Field, 1 pound, 2.49'],
        ['radishes', '1f331', 'Red Radishes, Sunny Acre, 8 ounce, 1.29'],
        ['bean sprouts', '1f331', 'Mung Bean Sprouts, Sunny Acre, 8 ounce, 1.79'],
        ['bok choy', '1f96c', 'Baby Bok Choy, Sunny Acre, 12 ounce, 2.49'],
      ],
    },
    'Fresh Herbs': {
      plan: 'Dinner',
      kinds: [
        ['basil', '1f33f', 'Fresh Basil, Little Orchard, 1 ounce, 2.49'],
        ['parsley', '1f33f', 'Italian Parsley, Little Orchard, 2 ounce, 1.49'],
        ['cilantro', '1f33f', 'Fresh Cilantro, Little Orchard, 2 ounce, 0.99'],
        ['mint', '1f33f', 'Fresh Mint, Little Orchard, 1 ounce, 1.99'],
        ['dill', '1f33f', 'Fresh Dill, Little Orchard, 1 ounce, 1.99'],
        ['chives', '1f331', 'Fresh Chives, Little Orchard, 1 ounce, 1.99'],
        ['rosemary', '1f33f', 'Fresh Rosemary, Little Orchard, 1 ounce, 1.99'],
        ['sage', '1f33f', 'Fresh Sage, Little Orchard, 1 ounce, 1.99'],
        ['lemongrass', '1f33e', 'Lemongrass Stalks, Little Orchard, 3 ounce, 2.29'],
      ],
    },
  },
  Dairy: {
    'Milk & Cream': {
      plan: 'Breakfast',
      kinds: [
        ['milk', '1f95b', 'Whole Milk, Meadow Lane, 64 fluid ounce, 3.29', 'Reduced Fat Milk, Meadow Lane, 128 fluid ounce, 4.49', 'Chocolate Milk, Blue Finch, 32 fluid ounce, 4.49'],
        ['oat milk', '1f95b', 'Barista Oat Milk, Golden Sheaf, 32 fluid ounce, 3.99'],
        ['cream', '1f95b', 'Heavy Whipping Cream, Meadow Lane, 16 fluid ounce, 3.79'],
        ['buttermilk', '1f95b', 'Cultured Buttermilk, Meadow Lane, 32 fluid ounce, 2.79'],
      ],
    },
    Cheese: {
      plan: 'Lunch',
      kinds: [
        ['cheddar', '1f9c0', 'Sharp Cheddar, Meadow Lane, 8 ounce, 3.99'],
        ['mozzarella', '1f9c0', 'Fresh Mozzarella, Nonna Pia, 8 ounce, 4.49'],
        ['parmesan', '1f9c0', 'Grated Parmesan, Nonna Pia, 6 ounce, 5.29'],
        ['feta', '1f9c0', 'Crumbled Feta, Meadow Lane, 6 ounce, 4.29'],
        ['ricotta', '1f9c0', 'Whole Milk Ricotta, Nonna Pia, 15 ounce, 4.49'],
        ['cream cheese', '1f9c0', 'Plain Cream Cheese, Meadow Lane, 8 ounce, 2.99'],
        ['goat cheese', '1f9c0', 'Fresh Goat Cheese, Meadow Lane, 4 ounce, 4.49'],
        ['gruyere', '1f9c0', 'Cave Aged Gruyere, Meadow Lane, 8 ounce, 8.99'],
        ['halloumi', '1f9c0', 'Grilling Halloumi, Meadow Lane, 8 ounce, 7.49'],
        ['mascarpone', '1f9c0', 'Soft Mascarpone, Nonna Pia, 8 ounce, 5.49'],
      ],
    },
    'Eggs & Butter': {
      plan: 'Breakfast',
      kinds: [
        ['eggs', '1f95a', 'Free Range Eggs, Hearth & Field, 24 ounce, 4.99'],
        ['butter', '1f9c8', 'Unsalted Butter, Meadow Lane, 16 ounce, 4.79'],
      ],
    },
    Yogurt: {
      plan: 'Breakfast',
      kinds: [
        ['yogurt', '1f963', 'Plain Greek Yogurt, Blue Finch, 32 ounce, 5.49', 'Strawberry Yogurt, Blue Finch, 6 ounce, 1.29'],
        ['sour cream', '1f963', 'Original Sour Cream, Meadow Lane, 16 ounce, 2.49'],
      ],
    },
  },
  'Meat & Seafood': {
    Poultry: {
      plan: 'Dinner',
      kinds: [
        ['chicken breast', '1f357', 'Boneless Chicken Breast, Hearth & Field, 24 ounce, 8.99'],
        ['ground turkey', '1f983', 'Lean Ground Turkey, Hearth & Field, 16 ounce, 5.99'],
        ['chicken thighs', '1f357', 'Skinless Chicken Thighs, Hearth & Field, 24 ounce, 6.99'],
        ['whole chicken', '1f357', 'Free Range Whole Chicken, Hearth & Field, 4 pound, 11.99'],
      ],
    },
    'Beef & Pork': {
      plan: 'Dinner',
      kinds: [
        ['ground beef', '1f969', 'Grass Fed Ground Beef, Copper Gate, 16 ounce, 7.49'],
        ['steak', '1f969', 'Ribeye Steak, Copper Gate, 12 ounce, 13.99'],
        ['bacon', '1f953', 'Smoked Bacon, Copper Gate, 12 ounce, 6.49'],
        ['ham', '1f356', 'Sliced Ham, Copper Gate, 9 ounce, 4.99'],
        ['beef chuck', '1f969', 'Beef Chuck Roast, Copper Gate, 2 pound, 15.99'],
        ['pork shoulder', '1f356', 'Boneless Pork Shoulder, Copper Gate, 4 pound, 13.99'],
        ['pork tenderloin', '1f356', 'Pork Tenderloin, Copper Gate, 1 pound, 6.99'],
        ['ground pork', '1f356', 'Fresh Ground Pork, Copper Gate, 16 ounce, 5.49'],
        ['ground lamb', '1f356', 'Pasture Ground Lamb, Copper Gate, 16 ounce, 9.99'],
        ['italian sausage', '1f32d', 'Sweet Italian Sausage, Copper Gate, 16 ounce, 5.99'],
        ['chorizo', '1f32d', 'Cured Chorizo, Copper Gate, 8 ounce, 6.99'],
      ],
    },
    Seafood: {
      plan: 'Dinner',
      kinds: [
        ['salmon', '1f41f', 'Atlantic Salmon Fillet, Harbor Bell, 12 ounce, 10.99'],
        ['shrimp', '1f990', 'Peeled Shrimp, Harbor Bell, 16 ounce, 9.99'],
        ['tuna', '1f96b', 'Canned Tuna, Harbor Bell, 5 ounce, 1.79'],
        ['cod', '1f41f', 'Wild Cod Fillet, Harbor Bell, 16 ounce, 11.99'],
        ['smoked salmon', '1f41f', 'Oak Smoked Salmon, Harbor Bell, 4 ounce, 7.99'],
        ['mussels', '1f9aa', 'Live Mussels, Harbor Bell, 2 pound, 8.99'],
        ['anchovies', '1f41f', 'Anchovies in Oil, Harbor Bell, 2 ounce, 3.49'],
      ],
    },
  },
  Bakery: {
    'Bread & Tortillas': {
      plan: 'Breakfast',
      kinds: [
        ['bread', '1f35e', 'Whole Wheat Bread, Golden Sheaf, 24 ounce, 3.49', 'Sourdough Bread, Golden Sheaf, 24 ounce, 4.99'],
        ['bagels', '1f96f', 'Everything Bagels, Golden Sheaf, 20 ounce, 3.99'],
        ['baguette', '1f956', 'French Baguette, Golden Sheaf, 10 ounce, 2.49'],
        ['tortillas', '1fad3', 'Flour Tortillas, Golden Sheaf, 17 ounce, 2.99'],
        ['corn tortillas', '1fad3', 'White Corn Tortillas, Golden Sheaf, 12 ounce, 2.49'],
        ['pita bread', '1fad3', 'Pocket Pita Bread, Golden Sheaf, 12 ounce, 2.99'],
        ['burger buns', '1f354', 'Brioche Burger Buns, Golden Sheaf, 12 ounce, 3.99'],
        ['breadcrumbs', '1f35e', 'Plain Breadcrumbs, Golden Sheaf, 15 ounce, 2.29'],
      ],
    },
    Pastries: {
      plan: 'Breakfast',
      kinds: [
        ['croissants', '1f950', 'Butter Croissants, Golden Sheaf, 10 ounce, 4.99'],
        ['puff pastry', '1f967', 'All Butter Puff Pastry, Golden Sheaf, 14 ounce, 5.49'],
        ['phyllo dough', '1f967', 'Thin Phyllo Dough, Golden Sheaf, 16 ounce, 4.49'],
        ['ladyfingers', '1f36a', 'Crisp Ladyfingers, Nonna Pia, 7 ounce, 3.99'],
      ],
    },
  },
  'Pasta, Sauces, Grain': {
    Pasta: {
      plan: 'Dinner',
      kinds: [
        ['spaghetti', '1f35d', 'Spaghetti, Nonna Pia, 16 ounce, 1.79'],
        ['penne', '1f35d', 'Whole Grain Penne, Nonna Pia, 16 ounce, 2.19'],
        ['macaroni', '1f35d', 'Elbow Macaroni, Nonna Pia, 16 ounce, 1.79'],
        ['orzo', '1f35d', 'Orzo, Nonna Pia, 16 ounce, 2.29'],
        ['lasagna sheets', '1f35d', 'Lasagna Sheets, Nonna Pia, 16 ounce, 2.99'],
        ['rice noodles', '1f35c', 'Flat Rice Noodles, Harbor Bell, 14 ounce, 2.99'],
        ['ramen noodles', '1f35c', 'Wheat Ramen Noodles, Harbor Bell, 10 ounce, 3.29'],
      ],
    },
    'Rice & Grains': {
      plan: 'Dinner',
      kinds: [
        ['rice', '1f35a', 'Jasmine Rice, Golden Sheaf, 32 ounce, 4.29', 'Brown Rice, Golden Sheaf, 32 ounce, 3.79'],
        ['quinoa', '1f35a', 'Tri-Color Quinoa, Golden Sheaf, 16 ounce, 5.49'],
        ['oats', '1f963', 'Rolled Oats, Golden Sheaf, 42 ounce, 4.49'],
        ['risotto rice', '1f35a', 'Arborio Risotto Rice, Nonna Pia, 16 ounce, 3.99'],
        ['couscous', '1f35a', 'Instant Couscous, Golden Sheaf, 10 ounce, 2.79'],
        ['bulgur', '1f35a', 'Fine Bulgur, Golden Sheaf, 16 ounce, 3.29'],
        ['cornmeal', '1f33d', 'Yellow Cornmeal, Golden Sheaf, 24 ounce, 2.79'],
      ],
    },
    'Beans & Canned Goods': {
      plan: 'Dinner',
      kinds: [
        ['black beans', '1fad8', 'Black Beans, Hearth & Field, 15 ounce, 1.19'],
        ['chickpeas', '1fad8', 'Organic Chickpeas, Hearth & Field, 15 ounce, 1.29'],
        ['lentils', '1fad8', 'Green Lentils, Hearth & Field, 16 ounce, 2.49'],
        ['canned tomatoes', '1f96b', 'Crushed Canned Tomatoes, Nonna Pia, 28 ounce, 2.29'],
        ['red lentils', '1fad8', 'Split Red Lentils, Hearth & Field, 16 ounce, 2.49'],
        ['kidney beans', '1fad8', 'Dark Red Kidney Beans, Hearth & Field, 15 ounce, 1.19'],
        ['white beans', '1fad8', 'Cannellini White Beans, Hearth & Field, 15 ounce, 1.29'],
        ['coconut milk', '1f965', 'Full Fat Coconut Milk, Harbor Bell, 14 fluid ounce, 2.49'],
        ['tomato paste', '1f96b', 'Tomato Paste, Nonna Pia, 6 ounce, 0.99'],
        ['pumpkin puree', '1f383', 'Pumpkin Puree, Hearth & Field, 15 ounce, 2.19'],
        ['vegetable broth', '1f372', 'Garden Vegetable Broth, Hearth & Field, 32 fluid ounce, 2.79'],
        ['chicken broth', '1f372', 'Low Sodium Chicken Broth, Hearth & Field, 32 fluid ounce, 2.99'],
        ['beef broth', '1f372', 'Simmered Beef Broth, Hearth & Field, 32 fluid ounce, 3.29'],
        ['olives', '1fad2', 'Pitted Kalamata Olives, Nonna Pia, 9 ounce, 4.49'],
        ['capers', '1fad9', 'Little Capers, Nonna Pia, 3 ounce, 2.99'],
        ['sun-dried tomatoes', '1f345', 'Sun-Dried Tomatoes in Oil, Nonna Pia, 8 ounce, 4.99'],
        ['pickles', '1f952', 'Crunchy Dill Pickles, Copper Gate, 24 fluid ounce, 3.79'],
        ['kimchi', '1f336-fe0f', 'Napa Kimchi, Harbor Bell, 14 ounce, 6.49'],
        ['tofu', '1f9ca', 'Extra Firm Tofu, Harbor Bell, 14 ounce, 2.49'],
      ],
    },
    'Pasta Sauces': {
      plan: 'Dinner',
      kinds: [
        ['marinara sauce', '1f96b', 'Marinara Sauce, Nonna Pia, 24 ounce, 4.99'],
        ['pesto', '1fad9', 'Basil Pesto, Nonna Pia, 7 ounce, 4.79'],
      ],
    },
  },
  'Baking Goods': {
    Baking: {
      plan: 'Breakfast',
      kinds: [
        ['flour', '1f33e', 'All Purpose Flour, Golden Sheaf, 5 pound, 3.49'],
        ['sugar', '1f9c2', 'Cane Sugar, Golden Sheaf, 4 pound, 3.29'],
        ['baking powder', '1f9c2', 'Baking Powder, Golden Sheaf, 8 ounce, 2.19'],
        ['chocolate chips', '1f36b', 'Dark Chocolate Chips, Blue Finch, 10 ounce, 3.99'],
        ['brown sugar', '1f36f', 'Light Brown Sugar, Golden Sheaf, 2 pound, 2.79'],
        ['powdered sugar', '1f9c2', 'Powdered Sugar, Golden Sheaf, 2 pound, 2.79'],
        ['baking soda', '1f9c2', 'Baking Soda, Golden Sheaf, 16 ounce, 1.19'],
        ['yeast', '1f9c2', 'Instant Dry Yeast, Golden Sheaf, 4 ounce, 4.99'],
        ['vanilla extract', '1f33c', 'Pure Vanilla Extract, Blue Finch, 2 fluid ounce, 7.99'],
        ['cocoa powder', '1f36b', 'Dutch Cocoa Powder, Blue Finch, 8 ounce, 4.99'],
        ['cornstarch', '1f33d', 'Cornstarch, Golden Sheaf, 16 ounce, 1.99'],
        ['almond flour', '1f330', 'Blanched Almond Flour, Golden Sheaf, 16 ounce, 8.99'],
        ['shredded coconut', '1f965', 'Unsweetened Shredded Coconut, Golden Sheaf, 8 ounce, 3.49'],
        ['chia seeds', '1f331', 'Black Chia Seeds, Golden Sheaf, 12 ounce, 5.99'],
        ['sesame seeds', '1f33e', 'White Sesame Seeds, Copper Gate, 4 ounce, 2.99'],
      ],
    },
    Spices: {
      plan: 'Dinner',
      kinds: [
        ['salt', '1f9c2', 'Sea Salt, Copper Gate, 26 ounce, 2.29'],
        ['black pepper', '1f9c2', 'Ground Black Pepper, Copper Gate, 3 ounce, 3.99'],
        ['cinnamon', '1fab5', 'Ground Cinnamon, Copper Gate, 2 ounce, 2.99'],
        ['cumin', '1f331', 'Ground Cumin, Copper Gate, 2 ounce, 2.99'],
        ['paprika', '1f336-fe0f', 'Smoked Paprika, Copper Gate, 2 ounce, 3.49'],
        ['oregano', '1f33f', 'Dried Oregano, Copper Gate, 1 ounce, 2.49'],
        ['chili powder', '1f336-fe0f', 'Chili Powder, Copper Gate, 2 ounce, 2.79'],
        ['garlic powder', '1f9c4', 'Garlic Powder, Copper Gate, 3 ounce, 2.79'],
        ['turmeric', '1f33c', 'Ground Turmeric, Copper Gate, 2 ounce, 3.29'],
        ['bay leaves', '1f343', 'Bay Leaves, Copper Gate, 1 ounce, 2.99'],
        ['thyme', '1f33f', 'Dried Thyme, Copper Gate, 1 ounce, 2.49'],
        ['curry powder', '1f35b', 'Curry Powder, Copper Gate, 2 ounce, 2.99'],
        ['ground coriander', '1f331', 'Ground Coriander, Copper Gate, 2 ounce, 2.99'],
        ['garam masala', '1f35b', 'Garam Masala, Copper Gate, 2 ounce, 3.99'],
        ['cardamom', '1f331', 'Ground Cardamom, Copper Gate, 2 ounce, 5.99'],
        ['nutmeg', '1f330', 'Ground Nutmeg, Copper Gate, 2 ounce, 3.99'],
        ['red pepper flakes', '1f336-fe0f', 'Crushed Red Pepper Flakes, Copper Gate, 2 ounce, 2.49'],
        ['star anise', '1f33c', 'Whole Star Anise, Copper Gate, 1 ounce, 3.99'],
        ['saffron', '1f33c', 'Saffron Threads, Copper Gate, 0.04 ounce, 9.99'],
      ],
    },
  },
  'Condiment & Toppings': {
    Condiments: {
      plan: 'Lunch',
      kinds: [
        ['ketchup', '1f96b', 'Tomato Ketchup, Sunny Acre, 20 ounce, 2.79'],
        ['mustard', '1f32d', 'Dijon Mustard, Copper Gate, 9 ounce, 2.99'],
        ['mayonnaise', '1fad9', 'Classic Mayonnaise, Meadow Lane, 30 ounce, 4.99'],
        ['soy sauce', '1f376', 'Less Sodium Soy Sauce, Harbor Bell, 10 fluid ounce, 2.99'],
        ['salsa', '1f336-fe0f', 'Medium Salsa, Sunny Acre, 16 ounce, 3.29'],
        ['fish sauce', '1f376', 'First Press Fish Sauce, Harbor Bell, 7 fluid ounce, 3.99'],
        ['miso', '1fad9', 'White Miso, Harbor Bell, 13 ounce, 5.99'],
        ['tahini', '1fad9', 'Stone Ground Tahini, Nonna Pia, 16 ounce, 6.99'],
        ['gochujang', '1f336-fe0f', 'Gochujang Chili Paste, Harbor Bell, 17 ounce, 5.99'],
        ['hot sauce', '1f336-fe0f', 'Garlic Hot Sauce, Harbor Bell, 17 fluid ounce, 4.49'],
        ['oyster sauce', '1f376', 'Oyster Sauce, Harbor Bell, 9 fluid ounce, 3.49'],
        ['curry paste', '1f35b', 'Red Curry Paste, Harbor Bell, 4 ounce, 3.29'],
        ['worcestershire sauce', '1f376', 'Worcestershire Sauce, Copper Gate, 10 fluid ounce, 2.99'],
      ],
    },
    'Oils & Vinegars': {
      plan: 'Dinner',
      kinds: [
        ['olive oil', '1fad2', 'Extra Virgin Olive Oil, Nonna Pia, 17 fluid ounce, 9.99'],
        ['vegetable oil', '1f33b', 'Vegetable Oil, Golden Sheaf, 48 fluid ounce, 4.49'],
        ['vinegar', '1fad9', 'Apple Cider Vinegar, Little Orchard, 16 fluid ounce, 2.99'],
        ['balsamic vinegar', '1fad9', 'Balsamic Vinegar, Nonna Pia, 17 fluid ounce, 5.99'],
        ['sesame oil', '1f33e', 'Toasted Sesame Oil, Harbor Bell, 8 fluid ounce, 4.99'],
        ['coconut oil', '1f965', 'Virgin Coconut Oil, Golden Sheaf, 14 fluid ounce, 7.49'],
      ],
    },
    'Spreads & Syrups': {
      plan: 'Breakfast',
      kinds: [
        ['honey', '1f36f', 'Wildflower Honey, Blue Finch, 12 ounce, 5.99'],
        ['peanut butter', '1f95c', 'Creamy Peanut Butter, Blue Finch, 16 ounce, 3.49'],
        ['maple syrup', '1f341', 'Pure Maple Syrup, Blue Finch, 8 fluid ounce, 7.99'],
        ['jam', '1f353', 'Strawberry Jam, Little Orchard, 13 ounce, 3.99'],
      ],
    },
  },
  Snacks: {
    'Salty Snacks': {
      plan: 'Snacks',
      kinds: [
        ['potato chips', '1f35f', 'Sea Salt Potato Chips, Copper Gate, 8 ounce, 3.99'],
        ['popcorn', '1f37f', 'Butter Popcorn, Blue Finch, 5 ounce, 3.49'],
        ['pretzels', '1f968', 'Twisted Pretzels, Golden Sheaf, 12 ounce, 2.99'],
        ['crackers', '1f358', 'Rice Crackers, Harbor Bell, 4 ounce, 2.79'],
      ],
    },
    'Nuts & Sweets': {
      plan: 'Snacks',
      kinds: [
        ['almonds', '1f330', 'Roasted Almonds, Little Orchard, 16 ounce, 7.99'],
        ['walnuts', '1f330', 'Halved Walnuts, Little Orchard, 8 ounce, 5.99'],
        ['pecans', '1f330', 'Pecan Halves, Little Orchard, 8 ounce, 7.49'],
        ['cashews', '1f95c', 'Whole Cashews, Little Orchard, 8 ounce, 5.99'],
        ['peanuts', '1f95c', 'Roasted Peanuts, Little Orchard, 16 ounce, 3.99'],
        ['pistachios', '1f95c', 'Shelled Pistachios, Little Orchard, 6 ounce, 7.99'],
        ['pine nuts', '1f330', 'Pine Nuts, Little Orchard, 4 ounce, 8.99'],
        ['pumpkin seeds', '1f383', 'Green Pumpkin Seeds, Little Orchard, 8 ounce, 4.49'],
        ['dates', '1f330', 'Pitted Dates, Little Orchard, 12 ounce, 5.49'],
        ['raisins', '1f347', 'Golden Raisins, Little Orchard, 12 ounce, 3.29'],
        ['chocolate', '1f36b', 'Dark Chocolate, Blue Finch, 4 ounce, 2.99'],
        ['cookies', '1f36a', 'Oatmeal Cookies, Golden Sheaf, 12 ounce, 3.99'],
      ],
    },
  },
  Meal: {
    'Frozen Meals': {
      plan: 'Dinner',
      kinds: [
        ['frozen pizza', '1f355', 'Margherita Frozen Pizza, Nonna Pia, 14 ounce, 5.99'],
        ['frozen dumplings', '1f95f', 'Vegetable Frozen Dumplings, Harbor Bell, 16 ounce, 6.49'],
        ['ice cream', '1f368', 'Vanilla Ice Cream, Meadow Lane, 48 ounce, 5.49'],
      ],
    },
    'Prepared Meals': {
      plan: 'Lunch',
      kinds: [
        ['soup', '1f372', 'Chicken Noodle Soup, Copper Gate, 19 ounce, 2.99', 'Tomato Soup, Copper Gate, 19 ounce, 2.79'],
        ['burritos', '1f32f', 'Bean & Cheese Burritos, Sunny Acre, 12 ounce, 4.49'],
      ],
    },
  },
  Beverages: {
    Juices: {
      plan: 'Breakfast',
      kinds: [
        ['orange juice', '1f9c3', 'Fresh Orange Juice, Sunny Acre, 52 fluid ounce, 4.29'],
        ['apple juice', '1f9c3', 'Pressed Apple Juice, Little Orchard, 64 fluid ounce, 3.49'],
      ],
    },
    'Coffee & Tea': {
      plan: 'Breakfast',
      kinds: [
        ['coffee', '2615', 'Medium Roast Coffee, Blue Finch, 12 ounce, 8.99'],
        ['tea', '1f375', 'Green Tea, Blue Finch, 2 ounce, 3.99'],
      ],
    },
    'Water & Soda': {
      plan: 'Lunch',
      kinds: [
        ['sparkling water', '1f964', 'Lime Sparkling Water, Blue Finch, 96 fluid ounce, 4.99'],
        ['cola', '1f964', 'Craft Cola, Copper Gate, 12 fluid ounce, 1.29'],
        ['ginger beer', '1f964', 'Fiery Ginger Beer, Copper Gate, 28 fluid ounce, 5.49'],
      ],
    },
  },
  'Adult Beverage': {
    'Wine & Beer': {
      plan: 'Dinner',
      kinds: [
        ['red wine', '1f377', 'Merlot Red Wine, Copper Gate, 25 fluid ounce, 11.99'],
        ['beer', '1f37a', 'Amber Beer, Copper Gate, 72 fluid ounce, 9.99'],
        ['white wine', '1f942', 'Dry White Wine, Copper Gate, 25 fluid ounce, 10.99'],
        ['tequila', '1f378', 'Silver Tequila, Copper Gate, 25 fluid ounce, 24.99'],
        ['orange liqueur', '1f34a', 'Orange Liqueur, Copper Gate, 25 fluid ounce, 21.99'],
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
  Other: {
    // Used for products whose category isn't known.
    'Other Groceries': { plan: 'Dinner', kinds: [] },
    'Pets & Household': { things: [] },
  },
};
