import type { ServerResponse } from 'node:http';

/**
 * The page to which retailers send a customer who has allowed the application to fill their cart.
 * Its address contains the code.
 */
export const AUTHORIZED = '/authorized';

/** The application reads the code from the address and opens the next page itself. */
export const serveAuthorized = (response: ServerResponse) =>
  response
    .writeHead(200, { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-store' })
    .end(`<!doctype html>
<html lang="en"><head><script>frameElement?.prepare?.(window)</script>
<meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Thank you</title>
</head><body><p>Thank you. Your cart is on its way.</p></body></html>`);
