import type { IncomingMessage, ServerResponse } from 'node:http';
import { serveBarcodes } from './barcodePage.ts';
import { type Site, serveSite } from './site.ts';
import { walmart, walmartStatic } from './walmart.ts';

/** By the part of the address that follows `/sites/`. */
const SITES: Record<string, Site> = { walmart, walmart_static: walmartStatic };

/**
 * Retailers' web sites for trying things out: one signs in there as at the real ones, and their pages
 * and answers have the shapes that the application reads.
 */
export function serveStandIn(name: string, request: IncomingMessage, response: ServerResponse) {
  if (name === 'barcodes') return serveBarcodes(response);
  const site = Object.hasOwn(SITES, name) ? SITES[name] : undefined;
  if (!site) return response.writeHead(404).end();
  return serveSite(name, site, request, response);
}
