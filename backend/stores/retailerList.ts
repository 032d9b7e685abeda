type Branches = {
  /** `oneIn: 5` puts a branch into every fifth ZIP code. */
  oneIn: number;
  /** Without them, there are branches in all states. */
  states?: string;
};

type Prices = {
  /** 0.94 means 6 % less than usual. */
  level: number;
  /** How many of a hundred products it doesn't sell. */
  missing: number;
};

type Cart = {
  /** By this, the application finds the screen that fills the cart. */
  type: string;
  /**
   * Who may fill it. "allowed partners" may only do so once the customer has allowed it on the
   * retailer's own page.
   */
  filledBy: 'everybody' | 'partners' | 'allowed partners';
};

/** What is null isn't known, or the retailer doesn't have it. */
export type Retailer = {
  name: string;
  url: string;
  /**
   * The path of the page on which customers sign in, so that the application can read their
   * orders on the device.
   */
  signInPath: string | null;
  /** Which purchases customers see in their account there. */
  purchases: 'online' | 'online and in shops';
  /** Other names of its shops, each with its own web site. */
  otherBrands?: Record<string, string>;
} & (
  | { branches: Branches; prices: Prices; cart: Cart | null }
  | { branches: null; prices: null; cart: null }
);

/**
 * All that is known about the retailers. When you add one at the end, the type check asks for the
 * code that belongs to it, and a test for its logo.
 */
const LIST = [
  {
    name: 'Walmart',
    url: 'https://www.walmart.com',
    signInPath: '/account/login',
    purchases: 'online and in shops',
    branches: { oneIn: 5 },
    prices: { level: 0.94, missing: 8 },
    cart: { type: 'WALMART', filledBy: 'everybody' },
  },
  {
    name: 'Kroger',
    url: 'https://www.kroger.com',
    signInPath: '/signin',
    purchases: 'online and in shops',
    branches: { oneIn: 5, states: 'AZ CO GA IL IN KY MI OH OR TN TX VA WA' },
    prices: { level: 1, missing: 4 },
    cart: { type: 'KROGER', filledBy: 'allowed partners' },
    otherBrands: {
      'Fred Meyer': 'fredmeyer.com',
      "Smith's": 'smithsfoodanddrug.com',
      "Fry's Food": 'frysfood.com',
      'Food 4 Less': 'food4less.com',
      Ralphs: 'ralphs.com',
      'King Soopers': 'kingsoopers.com',
      "Pick'n Save": 'picknsave.com',
      Dillons: 'dillons.com',
      "Mariano's": 'marianos.com',
      'City Market': 'citymarket.com',
      'QFC - Quality Food': 'qfc.com',
      'Metro Market': 'metromarket.net',
      Bakers: 'bakersplus.com',
      'Foods Co.': 'foodsco.net',
      'JayC Foods': 'jaycfoods.com',
      Gerbes: 'gerbes.com',
      'Harris Teeter': 'harristeeter.com',
      'Payless Super Market': 'pay-less.com',
    },
  },
  {
    name: 'Target',
    url: 'https://www.target.com',
    signInPath: '/login',
    purchases: 'online and in shops',
    branches: { oneIn: 3 },
    prices: { level: 1.07, missing: 14 },
    cart: { type: 'TARGET', filledBy: 'partners' },
  },
  {
    name: 'Meijer',
    url: 'https://www.meijer.com',
    signInPath: null,
    purchases: 'online and in shops',
    branches: { oneIn: 4, states: 'IL IN KY MI OH WI' },
    prices: { level: 0.97, missing: 6 },
    cart: { type: 'MEIJER', filledBy: 'partners' },
  },
  {
    name: 'Albertsons',
    url: 'https://www.albertsons.com',
    signInPath: '/account/sign-in.html',
    purchases: 'online and in shops',
    branches: { oneIn: 5, states: 'AZ CA CO ID MT NV OR TX UT WA WY' },
    prices: { level: 1.09, missing: 5 },
    cart: { type: 'ALBERTSONS', filledBy: 'partners' },
    otherBrands: {
      'Albertsons Market': 'albertsons.com',
      'Acme Markets': 'acmemarkets.com',
      "Andronico's Community Markets": 'andronicos.com',
      "Carr's Safeway": 'carrsqc.com',
      'Jewel-Osco': 'jewelosco.com',
      Pavilions: 'pavilions.com',
      Randalls: 'randalls.com',
      Safeway: 'safeway.com',
      "Shaw's": 'shaws.com',
      'Star Market': 'starmarket.com',
      'Tom Thumb': 'tomthumb.com',
      "Von's": 'vons.com',
    },
  },
  {
    name: 'Food Lion',
    url: 'https://www.foodlion.com',
    signInPath: null,
    purchases: 'online and in shops',
    branches: { oneIn: 4, states: 'DE GA KY MD NC PA SC TN VA WV' },
    prices: { level: 0.98, missing: 10 },
    cart: { type: 'FOODLION', filledBy: 'partners' },
  },
  {
    name: 'H-E-B',
    url: 'https://www.heb.com',
    signInPath: '/my-account/login',
    purchases: 'online and in shops',
    branches: { oneIn: 4, states: 'TX' },
    prices: { level: 0.96, missing: 4 },
    cart: { type: 'HEB', filledBy: 'partners' },
  },
  {
    name: 'Costco',
    url: 'https://www.costco.com',
    signInPath: '/LogonForm',
    purchases: 'online and in shops',
    branches: { oneIn: 12 },
    prices: { level: 0.9, missing: 45 },
    cart: null,
  },
  {
    name: 'Giant Eagle',
    url: 'https://shop.gianteagle.com',
    signInPath: '/login',
    purchases: 'online and in shops',
    branches: null,
    prices: null,
    cart: null,
  },
  {
    name: 'Instacart',
    url: 'https://www.instacart.com',
    signInPath: '/login',
    purchases: 'online',
    branches: null,
    prices: null,
    cart: null,
  },
  {
    name: 'Amazon',
    url: 'https://www.amazon.com',
    signInPath: '/ap/signin',
    purchases: 'online',
    branches: null,
    prices: null,
    cart: null,
  },
  {
    name: "Sam's Club",
    url: 'https://www.samsclub.com',
    signInPath: '/login',
    purchases: 'online and in shops',
    branches: null,
    prices: null,
    cart: null,
  },
] as const satisfies Retailer[];

export type RetailerName = (typeof LIST)[number]['name'];
/** The retailers whose orders the application reads on the device. */
export type ImportedRetailer = Extract<(typeof LIST)[number], { signInPath: string }>['name'];
/** The carts that the application can fill, now or later. */
export type CartType = NonNullable<(typeof LIST)[number]['cart']>['type'];

export const RETAILERS: readonly (Retailer & { name: RetailerName })[] = LIST;

/** Returns all names under which a retailer's shops are known. */
export const brandsOf = ({ name, otherBrands = {} }: Retailer) => [
  name,
  ...Object.keys(otherBrands),
];

/**
 * The retailers, followed by their other brands, so that users can find them by name. Those have
 * neither branches nor carts of their own.
 */
export const STORES: readonly Retailer[] = [
  ...RETAILERS,
  ...RETAILERS.flatMap(({ otherBrands = {}, signInPath, purchases }) =>
    Object.entries(otherBrands).map(([name, domain]) => ({
      name,
      url: `https://www.${domain}`,
      signInPath,
      purchases,
      branches: null,
      prices: null,
      cart: null,
    })),
  ),
];

const byName = new Map(STORES.map(store => [store.name, store]));

/** Returns what is known about the store with this name. */
export const aboutStore = (name: string) => byName.get(name);

const imported = new Map(
  RETAILERS.filter(({ signInPath }) => signInPath).flatMap(retailer =>
    brandsOf(retailer).map(brand => [brand, retailer.name as ImportedRetailer] as const),
  ),
);

/**
 * Returns the retailer to which a store belongs, if the application reads its orders on the device.
 */
export const importedRetailerOf = (storeName?: string | null) => imported.get(storeName ?? '');
