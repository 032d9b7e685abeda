import { kitchenUnit, type RecipeUnit } from '../products/kitchenUnits.ts';

/** What one of it weighs in grams: a cup, a can, or simply one piece. */
type Measures = Partial<Record<RecipeUnit | 'piece', number>>;

/**
 * How kitchens measure each kind of food, the usual way first. A cup that isn't named weighs as much as
 * water; spoons follow from the cup.
 */
// biome-ignore format: what belongs together stands together
export const MEASURES: Record<string, Measures> = {
  // Fruits
  apples: { piece: 180, cup: 110 }, bananas: { piece: 118, cup: 150 }, oranges: { piece: 130, slice: 15 },
  lemons: { piece: 60, slice: 8 }, limes: { piece: 50, slice: 7 }, strawberries: { cup: 150, piece: 14 },
  blueberries: { cup: 148, handful: 40 }, raspberries: { cup: 123, handful: 35 }, grapes: { cup: 150 },
  peaches: { piece: 150, cup: 155 }, pears: { piece: 178 }, pineapple: { cup: 165, slice: 60 },
  mangoes: { piece: 200, cup: 165 }, kiwis: { piece: 70 }, avocados: { piece: 150, cup: 150 },
  cherries: { cup: 140 }, watermelon: { cup: 152 }, pomegranates: { piece: 150, cup: 174 },

  // Vegetables and herbs
  tomatoes: { piece: 123, cup: 150, slice: 20 }, carrots: { piece: 61, cup: 125 }, potatoes: { piece: 170, cup: 150 },
  'sweet potatoes': { piece: 150, cup: 133 }, onions: { piece: 150, cup: 160, slice: 12 },
  garlic: { clove: 4, piece: 45 }, broccoli: { cup: 90, piece: 300 }, 'bell peppers': { piece: 120, cup: 150 },
  cucumbers: { piece: 250, cup: 120, slice: 7 }, spinach: { cup: 30, handful: 30 }, lettuce: { cup: 45, piece: 400, slice: 10, handful: 20 },
  'salad greens': { cup: 30, handful: 25 }, mushrooms: { cup: 80, piece: 18 }, corn: { piece: 100, cup: 150 },
  eggplant: { piece: 450, cup: 82 }, peas: { cup: 140 }, ginger: { piece: 30, tablespoon: 6, slice: 3 },
  'chili peppers': { piece: 15 }, 'green onions': { piece: 15, bunch: 90, cup: 100 }, shallots: { piece: 30 },
  leeks: { piece: 150, cup: 89 }, celery: { stalk: 40, cup: 100 }, zucchini: { piece: 200, cup: 124 },
  cauliflower: { piece: 600, cup: 107 }, cabbage: { cup: 80, piece: 900 }, kale: { cup: 30, bunch: 200, handful: 25 },
  arugula: { cup: 20, handful: 20 }, asparagus: { bunch: 400, piece: 16 }, 'green beans': { cup: 110 },
  'butternut squash': { piece: 1000, cup: 140 }, beets: { piece: 110, cup: 136 }, radishes: { piece: 9, cup: 116 },
  'bean sprouts': { cup: 100, handful: 40 }, 'bok choy': { piece: 110, cup: 70 },
  basil: { handful: 10, cup: 24, bunch: 30, sprig: 2, piece: 0.5 }, parsley: { handful: 10, cup: 60, bunch: 60, sprig: 1 },
  cilantro: { handful: 10, cup: 20, bunch: 50, sprig: 1 }, mint: { handful: 10, cup: 25, bunch: 30, sprig: 2 },
  dill: { handful: 8, cup: 9, sprig: 1 }, chives: { bunch: 15, cup: 48 }, rosemary: { sprig: 3, cup: 27 },
  sage: { piece: 0.5, handful: 8 }, lemongrass: { stalk: 15 },

  // Dairy
  milk: { cup: 244 }, 'oat milk': { cup: 240 }, cream: { cup: 238 }, buttermilk: { cup: 245 },
  cheddar: { cup: 113, slice: 21 }, mozzarella: { cup: 112, slice: 28 }, parmesan: { cup: 90 }, feta: { cup: 150 },
  ricotta: { cup: 246 }, 'cream cheese': { cup: 232 }, 'goat cheese': { cup: 150 }, gruyere: { cup: 108 },
  halloumi: { slice: 28 }, mascarpone: { cup: 226 }, eggs: { piece: 50 }, butter: { tablespoon: 14, cup: 227, stick: 113 },
  yogurt: { cup: 245 }, 'sour cream': { cup: 230 },

  // Meat and fish
  'chicken breast': { pound: 454, piece: 200 }, 'chicken thighs': { pound: 454, piece: 110 },
  'ground turkey': { pound: 454 }, 'whole chicken': { piece: 1100 }, 'ground beef': { pound: 454 },
  steak: { ounce: 28.35, piece: 280 }, bacon: { slice: 28 }, ham: { slice: 28 }, 'beef chuck': { pound: 454 },
  'pork shoulder': { pound: 454 }, 'pork tenderloin': { pound: 454 }, 'ground pork': { pound: 454 },
  'ground lamb': { pound: 454 }, 'italian sausage': { pound: 454, piece: 90 }, chorizo: { ounce: 28.35 },
  salmon: { ounce: 28.35, piece: 170 }, shrimp: { pound: 454 }, tuna: { can: 112 }, cod: { pound: 454 },
  'smoked salmon': { slice: 20 }, mussels: { pound: 120 }, anchovies: { piece: 4 },

  // Bread and pastry
  bread: { slice: 40, cup: 45 }, bagels: { piece: 105 }, baguette: { piece: 250, slice: 15 }, tortillas: { piece: 49 },
  'corn tortillas': { piece: 24 }, 'pita bread': { piece: 60 }, 'burger buns': { piece: 55 }, breadcrumbs: { cup: 108 },
  croissants: { piece: 57 }, 'puff pastry': { package: 397, piece: 245 }, 'phyllo dough': { package: 454 },
  ladyfingers: { piece: 8, package: 200 },

  // Pasta, grains and cans
  spaghetti: { ounce: 28.35 }, penne: { ounce: 28.35, cup: 100 }, macaroni: { ounce: 28.35, cup: 113 }, orzo: { cup: 170 },
  'lasagna sheets': { piece: 19, ounce: 28.35 }, 'rice noodles': { ounce: 28.35 }, 'ramen noodles': { ounce: 28.35, package: 85 },
  rice: { cup: 185 }, quinoa: { cup: 170 }, oats: { cup: 90 }, 'risotto rice': { cup: 200 }, couscous: { cup: 173 },
  bulgur: { cup: 140 }, cornmeal: { cup: 157 }, 'black beans': { can: 255, cup: 172 }, chickpeas: { can: 255, cup: 164 },
  lentils: { cup: 192 }, 'red lentils': { cup: 192 }, 'kidney beans': { can: 255, cup: 177 }, 'white beans': { can: 255, cup: 179 },
  'canned tomatoes': { can: 794, cup: 245 }, 'coconut milk': { can: 400, cup: 226 }, 'tomato paste': { tablespoon: 16 },
  'pumpkin puree': { can: 425, cup: 245 }, 'vegetable broth': { cup: 240 }, 'chicken broth': { cup: 240 }, 'beef broth': { cup: 240 },
  olives: { cup: 135, piece: 4 }, capers: { tablespoon: 9 }, 'sun-dried tomatoes': { cup: 110, piece: 4 },
  pickles: { piece: 65, slice: 7 }, kimchi: { cup: 150 }, tofu: { package: 397, ounce: 28.35 },
  'marinara sauce': { cup: 257 }, pesto: { tablespoon: 16 },

  // Baking and spices
  flour: { cup: 125 }, sugar: { cup: 200 }, 'brown sugar': { cup: 213 }, 'powdered sugar': { cup: 120 },
  'baking powder': { teaspoon: 4 }, 'baking soda': { teaspoon: 4.6 }, yeast: { teaspoon: 3.1, package: 7 },
  'chocolate chips': { cup: 170 }, 'vanilla extract': { teaspoon: 4.2 }, 'cocoa powder': { cup: 86 }, cornstarch: { tablespoon: 8 },
  'almond flour': { cup: 96 }, 'shredded coconut': { cup: 80 }, 'chia seeds': { tablespoon: 12 }, 'sesame seeds': { tablespoon: 9 },
  salt: { teaspoon: 6, pinch: 0.4 }, 'black pepper': { teaspoon: 2.3, pinch: 0.2 }, cinnamon: { teaspoon: 2.6, piece: 3, stick: 3, pinch: 0.2 },
  cumin: { teaspoon: 2.1 }, paprika: { teaspoon: 2.3 }, oregano: { teaspoon: 1 }, 'chili powder': { teaspoon: 2.7 },
  'garlic powder': { teaspoon: 3.1 }, turmeric: { teaspoon: 3 }, 'bay leaves': { piece: 0.2 }, thyme: { teaspoon: 1, sprig: 1 },
  'curry powder': { teaspoon: 2 }, 'ground coriander': { teaspoon: 1.8 }, 'garam masala': { teaspoon: 2 }, cardamom: { teaspoon: 2, piece: 0.2 },
  nutmeg: { teaspoon: 2.2, pinch: 0.2 }, 'red pepper flakes': { teaspoon: 1.8, pinch: 0.2 }, 'star anise': { piece: 1 }, saffron: { pinch: 0.1 },

  // Sauces, oils and sweet things
  ketchup: { tablespoon: 17 }, mustard: { teaspoon: 5 }, mayonnaise: { tablespoon: 14 }, 'soy sauce': { tablespoon: 16 },
  salsa: { cup: 259 }, 'fish sauce': { tablespoon: 18 }, miso: { tablespoon: 17 }, tahini: { tablespoon: 15 }, gochujang: { tablespoon: 20 },
  'hot sauce': { teaspoon: 5 }, 'oyster sauce': { tablespoon: 18 }, 'curry paste': { tablespoon: 16 }, 'worcestershire sauce': { teaspoon: 5.7 },
  'olive oil': { tablespoon: 13.5 }, 'vegetable oil': { tablespoon: 13.6 }, 'sesame oil': { teaspoon: 4.5 }, 'coconut oil': { tablespoon: 13.6 },
  vinegar: { tablespoon: 15 }, 'balsamic vinegar': { tablespoon: 16 }, honey: { tablespoon: 21 }, 'peanut butter': { tablespoon: 16 },
  'maple syrup': { tablespoon: 20 }, jam: { tablespoon: 20 }, 

  // Nuts and snacks
  almonds: { cup: 143 }, walnuts: { cup: 100 }, pecans: { cup: 99 }, cashews: { cup: 137 }, peanuts: { cup: 146 }, pistachios: { cup: 123 },
  'pine nuts': { tablespoon: 9 }, 'pumpkin seeds': { cup: 129 }, dates: { piece: 8, cup: 147 }, raisins: { cup: 145 }, chocolate: { ounce: 28.35 },
  'potato chips': { handful: 15 }, 'ice cream': { cup: 132 },

  // Drinks
  'orange juice': { cup: 248 }, 'apple juice': { cup: 248 }, coffee: { cup: 237 }, tea: { teaspoon: 2 }, 'sparkling water': { cup: 237 },
  'ginger beer': { cup: 240 }, 'red wine': { cup: 236 }, 'white wine': { cup: 236 }, beer: { cup: 236 },
  tequila: { 'fluid ounce': 28 }, 'orange liqueur': { 'fluid ounce': 30 },
};

/** What a milliliter of it weighs; like water unless a spoon or a cup of it is known. */
export function gramsPerMilliliter(food: string) {
  for (const [unit, grams] of Object.entries(MEASURES[food] ?? {})) {
    const { type, gramsOrMl } = kitchenUnit(unit) ?? {};
    if (type === 'VOLUME' && gramsOrMl) return grams / gramsOrMl;
  }
  return 1;
}

/** "1 head lettuce" and "1 lettuce" are the same. */
const isWhole = (unit: RecipeUnit | null) => !unit || unit === 'head' || unit === 'ear';

/** What one unit of a food weighs, or one piece of it; nothing where that can't be known. */
export function gramsOf(food: string, unit: RecipeUnit | null) {
  const known = MEASURES[food]?.[isWhole(unit) ? 'piece' : unit];
  if (known) return known;
  const { type, gramsOrMl } = kitchenUnit(unit) ?? {};
  if (!gramsOrMl) return undefined;
  return type === 'MASS' ? gramsOrMl : gramsOrMl * gramsPerMilliliter(food);
}
