import type { ServerResponse } from 'node:http';
import { acceptCode } from './authorizations.ts';

/**
 * The page to which retailers send a customer who has allowed the application to fill their cart.
 * Its address contains the code, and the state of the request.
 */
export const AUTHORIZED = '/authorized';

const page = (title: string, text: string) => `<!doctype html>
<html lang="en"><head><script>frameElement?.prepare?.(window)</script>
<meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>
</head><body><p>${text}</p></body></html>`;

/** The application reads the code from the address and opens the next page itself. */
export function serveAuthorized(query: URLSearchParams, response: ServerResponse) {
  const isAccepted = acceptCode(query.get('state') ?? '', query.get('code') ?? '');
  response
    .writeHead(isAccepted ? 200 : 400, {
      'content-type': 'text/html; charset=utf-8',
      'cache-control': 'no-store',
    })
    .end(
      isAccepted
        ? page('Thank you', 'Thank you. Your cart is on its way.')
        : page('Not allowed', 'This permission isn’t valid. Please go back and try again.'),
    );
}
