import { BANNERS } from './banners.ts';

export const FEATURES = [
  'canScrape',
  'imapiBroken',
  'shoppingCartEnabled',
  'importOnline',
  'importInstore',
  'locationsAvailable',
  'locationless',
  'nativeWebviewConnectEnabled',
  'nativeWebviewImportEnabled',
] as const;
type Feature = (typeof FEATURES)[number];

export type Retailer = { name: string; url: string; signInPath?: string; features: Feature[] };

const ordersAndReceipts: Feature[] = ['canScrape', 'importOnline', 'importInstore'];
const shopWithBranches: Feature[] = [...ordersAndReceipts, 'locationsAvailable'];
const supermarket: Feature[] = [...shopWithBranches, 'shoppingCartEnabled'];
const onlineShop: Feature[] = ['canScrape', 'importOnline', 'locationless'];

/** Add new retailers at the end, because the position is the id, which devices store. */
export const RETAILERS: Retailer[] = [
  {
    name: 'Walmart',
    url: 'https://www.walmart.com',
    signInPath: '/account/login',
    features: supermarket,
  },
  {
    name: 'Kroger',
    url: 'https://www.kroger.com',
    signInPath: '/signin',
    features: supermarket,
  },
  {
    name: 'Target',
    url: 'https://www.target.com',
    signInPath: '/login',
    features: supermarket,
  },
  { name: 'Meijer', url: 'https://www.meijer.com', features: supermarket },
  {
    name: 'Albertsons',
    url: 'https://www.albertsons.com',
    signInPath: '/account/sign-in.html',
    features: supermarket,
  },
  { name: 'Food Lion', url: 'https://www.foodlion.com', features: supermarket },
  {
    name: 'H-E-B',
    url: 'https://www.heb.com',
    signInPath: '/my-account/login',
    features: supermarket,
  },
  {
    name: 'Costco',
    url: 'https://www.costco.com',
    signInPath: '/LogonForm',
    features: shopWithBranches,
  },
  {
    name: 'Giant Eagle',
    url: 'https://shop.gianteagle.com',
    signInPath: '/login',
    features: ordersAndReceipts,
  },
  {
    name: 'Instacart',
    url: 'https://www.instacart.com',
    signInPath: '/login',
    features: onlineShop,
  },
  {
    name: 'Amazon',
    url: 'https://www.amazon.com',
    signInPath: '/ap/signin',
    features: onlineShop,
  },
  {
    name: "Sam's Club",
    url: 'https://www.samsclub.com',
    signInPath: '/login',
    features: ordersAndReceipts,
  },
  ...banners('Kroger', '/signin'),
  ...banners('Albertsons', '/account/sign-in.html'),
];

/**
 * Returns the retailer's other brand names as stores without carts, so that users can find them by
 * name.
 */
function banners(retailer: string, signInPath: string): Retailer[] {
  return Object.entries(BANNERS[retailer]).map(([name, domain]) => ({
    name,
    url: `https://www.${domain}`,
    signInPath,
    features: ordersAndReceipts,
  }));
}
