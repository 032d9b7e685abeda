/** The retailers whose orders the application reads on the device. */
export const IMPORTED_RETAILERS = [
  'Walmart',
  "Sam's Club",
  'Amazon',
  'Target',
  'Instacart',
  'Kroger',
  'Giant Eagle',
  'H-E-B',
  'Albertsons',
  'Costco',
] as const;
export type ImportedRetailer = (typeof IMPORTED_RETAILERS)[number];

/** Other brand names of a retailer, each with its own web site. */
export const BANNERS: Record<string, Record<string, string>> = {
  Kroger: {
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
  Albertsons: {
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
};

/** Returns all names under which a retailer's shops are known. */
export const bannersOf = (retailer: string) => [retailer, ...Object.keys(BANNERS[retailer] ?? {})];

/** Returns the retailer to which a brand name belongs. */
export const retailerOf = (storeName: string) =>
  Object.keys(BANNERS).find(retailer => storeName in BANNERS[retailer]) ?? storeName;

export const isImported = (retailer: string): retailer is ImportedRetailer =>
  (IMPORTED_RETAILERS as readonly string[]).includes(retailer);
