import { ask, change } from '../core/testing/testing.ts';

/** Shares a product, and returns what its link tells the application. */
export async function share(token: string, id: string) {
  const { data } = await ask<{ link: string }>(
    token,
    `{ link: productDynamicLink(productId: ${id}) }`,
  );
  const { headers } = await fetch(data.link, { redirect: 'manual' });
  return new URL(headers.get('location') ?? '', data.link).searchParams;
}

/** Opens a shared product as the application does, or tries to open another one. */
export const openLink = (token: string, link: URLSearchParams, id = link.get('product_id')) =>
  change(token, `openSharedProduct(productId: ${id}, key: "${link.get('key')}") { success }`);
