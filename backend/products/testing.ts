import assert from 'node:assert/strict';
import { ask, change } from '../core/testing/testing.ts';

export type Product = {
  id: string;
  productName: string;
  quantityInGramsOrMl: number | null;
  largeImageFile: string | null;
  defaultUnit: { name: string } | null;
  coreIngredient: { name: string } | null;
  category: { name: string; parent: { name: string } };
  productImages: { sourceUrl: string; perspective: string | null }[];
};

const PRODUCT = `id productName quantityInGramsOrMl largeImageFile defaultUnit { name }
  coreIngredient { name } category { name parent { name } } productImages { sourceUrl perspective }`;

export const productById = async (token: string, id: string) =>
  (await ask<{ product: Product | null }>(token, `{ product(id: ${id}) { ${PRODUCT} } }`)).data
    .product;

export async function create(token: string, details: string) {
  type Answer = { success: boolean; message: string | null; product: Product };
  const answer = await change<Answer>(
    token,
    `createProduct(${details}) { success message product { ${PRODUCT} } }`,
  );
  assert.equal(answer.message, null);
  return answer.product;
}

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
