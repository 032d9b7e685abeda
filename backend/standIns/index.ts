import type { IncomingMessage, ServerResponse } from 'node:http';
import { bannersOf } from '../stores/banners.ts';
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

/** The sites by the part of the address that follows `/sites/`. */
const SITES: Record<string, Site> = {
  walmart,
  walmart_static: walmartStatic,
  sam_s_club: samsClub,
  amazon,
  target,
  instacart,
  h_e_b: heb,
  giant_eagle: giantEagle,
  costco,
  ...sitesOf('Kroger', kroger),
  ...sitesOf('Albertsons', albertsons),
  meijer: plainShop('meijer', 'Meijer'),
  food_lion: plainShop('food_lion', 'Food Lion'),
};

/** Returns the same site for each brand name of a retailer. */
function sitesOf(retailer: string, site: Site) {
  return Object.fromEntries(bannersOf(retailer).map(name => [siteName(name), site]));
}

export const hasStandIn = (retailer: string) => Object.hasOwn(SITES, siteName(retailer));

/**
 * Serves web sites that replace those of the retailers, so that imports and carts can be tried.
 * Users sign in as on the real sites, and the pages and answers have the same form.
 */
export function serveStandIn(name: string, request: IncomingMessage, response: ServerResponse) {
  if (name === 'barcodes') return serveBarcodes(response);
  const site = Object.hasOwn(SITES, name) ? SITES[name] : undefined;
  if (!site) return response.writeHead(404).end();
  return serveSite(name, withCart(name, site), request, response);
}
