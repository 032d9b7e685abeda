import assert from 'node:assert/strict';
import { test } from 'node:test';
import sharp from 'sharp';
import { sql } from '../core/database/sql.ts';
import { ask, change, signIn } from '../core/testing/testing.ts';
import { unfitProducts } from '../foods/aboutFood.ts';

const nora = await signIn('Nora');

/** Photographs a package with these lines. */
const photo = (size: number, lines: string[]) => {
  const texts = lines.map(
    (line, row) =>
      `<text x="60" y="${140 + row * size * 1.6}" font-size="${size}" font-family="sans-serif">${line}</text>`,
  );
  return sharp(
    Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="1100" height="900">
      <rect width="1100" height="900" fill="#f4e7c5"/>${texts.join('')}</svg>`),
  )
    .jpeg()
    .toBuffer();
};

async function upload(picture: Buffer) {
  const { data } = await ask<{ getScanProductUploadUrlMutation: Record<string, string> }>(
    nora,
    'mutation { getScanProductUploadUrlMutation { uploadUrl imageUrl } }',
  );
  const { uploadUrl, imageUrl } = data.getScanProductUploadUrlMutation;
  await fetch(uploadUrl, { method: 'PUT', body: new Uint8Array(picture) });
  return imageUrl;
}

test('the ingredients on a package decide about allergens', async () => {
  const front = await upload(await photo(90, ['MORNING CRUNCH', 'NET WT 12 OZ']));
  const back = await upload(
    await photo(34, [
      'Ingredients: whole grain oats, sugar,',
      'honey, almonds, salt.',
      'Store in a cool, dry place.',
      '',
      'Serving size 2/3 cup (55g)',
      'Calories 230',
      'Total Fat 8g',
      'Total Carbohydrate 37g',
      'Protein 3g',
    ]),
  );
  const { data } = await ask<{
    createProductFromImages: {
      product: {
        id: string;
        ingredients: string;
        servingSize: number;
      };
    };
  }>(
    nora,
    `mutation ($front: String, $back: String) {
      createProductFromImages(frontImageUrl: $front, backImageUrl: $back) {
        product { id ingredients servingSize }
      }
    }`,
    { front, back },
  );
  const { id, ingredients, servingSize } = data.createProductFromImages.product;
  assert.equal(ingredients, 'whole grain oats, sugar, honey, almonds, salt.');
  assert.equal(servingSize, 55);
  const edit = `editProductDetails(
    productId: ${id}, productName: "Morning Crunch", weight: 1100, unit: "gram"
  ) { product { servings } }`;
  assert.deepEqual(await change(nora, edit), { product: { servings: 20 } });
  const isUnfit = (allergen: string) =>
    unfitProducts({ allergens: [allergen] }, sql`${id}`).asSubstitutes.length > 0;
  assert.deepEqual([isUnfit('Tree Nuts'), isUnfit('Milk')], [true, false]);
});

test('a package that a housemate has described meanwhile is their product, whether photographed or typed', async () => {
  const barcode = '200000000028';
  const sam = await signIn('Sam');
  const describe = async (user: string, name: string) => {
    const { data } = await ask<{ createProduct: { product: { id: string }; isNew: boolean } }>(
      user,
      `mutation { createProduct(productName: "${name}", barcodeScanUpc: "${barcode}") { product { id } isNew } }`,
    );
    return data.createProduct;
  };
  const { product, isNew } = await describe(sam, 'Crispbread');
  assert.equal(isNew, true);
  assert.deepEqual(await describe(nora, 'Rye Crisps'), { product, isNew: false });
  const { data } = await ask<{ createProductFromImages: object }>(
    nora,
    `mutation ($photo: String) {
      createProductFromImages(
        frontImageUrl: $photo, backImageUrl: $photo, barcodeScanUpc: "${barcode}", createPurchase: true
      ) { success product { id } }
    }`,
    { photo: await upload(await photo(90, ['MORNING CRUNCH'])) },
  );
  assert.deepEqual(data.createProductFromImages, { success: true, product });
  const { data: pantry } = await ask<{ purchaseByBarcodeUpc: object | null }>(
    nora,
    `{ purchaseByBarcodeUpc(barcodeUpc: "${barcode}") { product { id } } }`,
  );
  assert.deepEqual(pantry.purchaseByBarcodeUpc, { product });
});
