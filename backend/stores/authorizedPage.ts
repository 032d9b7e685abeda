import type { ServerResponse } from 'node:http';

/** Where retailers send a customer who has let the application fill their cart; the address has the code. */
export const AUTHORIZED = '/authorized';

/** The application takes the code from the address, and opens the next page itself. */
export const serveAuthorized = (response: ServerResponse) =>
  response
    .writeHead(200, { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-store' })
    .end(`<!doctype html>
<html lang="en"><head><script>frameElement?.prepare?.(window)</script>
<meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Thank you</title>
</head><body><p>Thank you. Your cart is on its way.</p></body></html>`);
