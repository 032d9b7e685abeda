import type { IncomingMessage, ServerResponse } from 'node:http';
import { brandsOf, RETAILERS, type RetailerName } from '../stores/retailerList.ts';
import { albertsons } from './albertsons.ts';
import { amazon } from './amazon.ts';
import { serveBarcodes } from './barcodePage.ts';
import { plainShop, withCart } from './cartPages.ts';
import { costco } from './costco.ts';
import { giantEagle } from './giantEagle.ts';
import { heb } from './heb.ts';
import { instacart } from './instacart.ts';
import { kroger } from './kroger.ts';
import { samsClub } from './samsClub.ts';
import { type Site, serveSite, siteName } from './site.ts';
import { target } from './target.ts';
import { walmart, walmartStatic } from './walmart.ts';

const SITES: Record<RetailerName, Site> = {
  Walmart: walmart,
  Kroger: kroger,
  Target: target,
  Meijer: plainShop('Meijer'),
  Albertsons: albertsons,
  'Food Lion': plainShop('Food Lion'),
  'H-E-B': heb,
  Costco: costco,
  'Giant Eagle': giantEagle,
  Instacart: instacart,
  Amazon: amazon,
  "Sam's Club": samsClub,
};

/**
 * The sites by the part of the address that follows `/sites/`. All brands of a
 * retailer have the same one.
 */
const byPath = new Map<string, Site>([
  ...RETAILERS.flatMap(retailer =>
    brandsOf(retailer).map(brand => [siteName(brand), SITES[retailer.name]] as const),
  ),
  ['walmart_static', walmartStatic],
]);

export const hasStandIn = (storeName: string) => byPath.has(siteName(storeName));

/**
 * Serves web sites that replace those of the retailers, so that imports and carts can be tried.
 * Users sign in as on the real sites, and the pages and answers have the same form.
 */
export function serveStandIn(name: string, request: IncomingMessage, response: ServerResponse) {
  if (name === 'barcodes') return serveBarcodes(response);
  const site = byPath.get(name);
  if (!site) return response.writeHead(404).end();
  return serveSite(name, withCart(name, site), request, response);
}
