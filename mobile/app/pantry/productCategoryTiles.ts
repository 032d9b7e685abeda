type Tile = { label: string; category: string; imagePath: string };

/**
 * The product categories that users can browse. `category` is the name by which the back end
 * filters.
 */
export const PRODUCT_CATEGORY_TILES: readonly Tile[] = [
  { label: 'Common', category: 'common', imagePath: 'assets/pantry-green.png' },
  { label: 'Produce', category: 'Produce', imagePath: 'assets/vegetables.jpg' },
  { label: 'Dairy', category: 'Dairy', imagePath: 'assets/dairy.jpg' },
  { label: 'Meat & Seafood', category: 'Meat & Seafood', imagePath: 'assets/meat.jpg' },
  {
    label: 'Pasta, Sauces, Grain',
    category: 'Pasta, Sauces, Grain',
    imagePath: 'assets/pasta.jpg',
  },
  {
    label: 'Condiments',
    category: 'Condiment & Toppings',
    imagePath: 'assets/condiments.jpg',
  },
  { label: 'Spices & Baking Goods', category: 'Baking Goods', imagePath: 'assets/bread.jpg' },
  { label: 'Snacks', category: 'Snacks', imagePath: 'assets/snacks.jpg' },
  { label: 'Beverages', category: 'Beverages', imagePath: 'assets/beverages.jpg' },
  {
    label: 'Adult Beverage',
    category: 'Adult Beverage',
    imagePath: 'assets/adult+beverage.jpg',
  },
];
