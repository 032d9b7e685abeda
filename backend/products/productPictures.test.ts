import assert from 'node:assert/strict';
import { test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { addRow } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { address, change, signIn } from '../core/testing/testing.ts';
import { create, productById } from './testing.ts';

const [nora, sam, grace] = await Promise.all([signIn('Nora'), signIn('Sam'), signIn('Grace')]);

const PIXEL = Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk', 'base64');

async function upload(productId: string, token = nora) {
  const { uploadUrl, imageUrl } = await change<{ uploadUrl: string; imageUrl: string }>(
    token,
    `getProductPictureUploadUrl(productId: ${productId}, position: 0) { uploadUrl imageUrl }`,
  );
  await fetch(uploadUrl, { method: 'PUT', body: PIXEL });
  return imageUrl;
}

test('the first picture is the cover, the label is separate, and foreign addresses are refused', async () => {
  const { id } = await create(nora, 'productName: "Photographed Jam"');
  const [front, back, label] = [await upload(id), await upload(id), await upload(id)];
  assert.equal(new Set([front, back, label]).size, 3, 'a fresh address each time');
  const save = (what: string) =>
    change(nora, `editProduct(productId: ${id}, ${what}) { success message }`);

  await save(`nutritionImageUrl: "${label}"`);
  await save(`imageUrls: ["${front}", "${back}"]`);
  await save(`imageUrls: ["${back}", "${front}"]`);
  const product = await productById(nora, id);
  assert.equal(product?.largeImageFile, back);
  assert.equal(product?.productImages[2].sourceUrl, label, 'the label never precedes the cover');
  const removal = `editProduct(productId: ${id}, nutritionImageUrl: "") { success }`;
  assert.equal((await change(grace, removal)).success, false, 'the label is Nora’s');
  assert.deepEqual(
    product?.productImages.map(({ sourceUrl, perspective }) => [sourceUrl, perspective]).sort(),
    [
      [back, null],
      [front, null],
      [label, 'nutrition_label'],
    ].sort(),
  );
  assert.equal((await save('imageUrls: ["https://elsewhere.example/a.jpg"]')).success, false);
  await save('nutritionImageUrl: ""');
  assert.equal((await productById(nora, id))?.productImages.length, 2);
  assert.ok(back.startsWith(address));
});

test('photos that were added and removed on two devices are neither lost nor back again', async () => {
  const { id } = await create(nora, 'productName: "Twice Photographed Jam"');
  const [front, back, lid, spoon] = [
    await upload(id),
    await upload(id),
    await upload(id),
    await upload(id),
  ];
  const save = (photos: string[], shown: string[]) =>
    change(
      nora,
      `editProduct(productId: ${id}, imageUrls: ${JSON.stringify(photos)},
        shownImageUrls: ${JSON.stringify(shown)}) { success }`,
    );
  await save([front, back], []);
  await save([back, lid], [front, back]);
  await save([front, back, spoon], [front, back]);
  const product = await productById(nora, id);
  const photos = product?.productImages.map(({ sourceUrl }) => sourceUrl);
  assert.deepEqual(photos?.toSorted(), [back, lid, spoon].toSorted());
  assert.equal(product?.largeImageFile, back);
});

test('any product without a picture can be photographed, for one’s own household', async () => {
  const shared = await create(nora, 'productName: "Jam From a Link"');
  const { id: userId } = userByEmail('grace@larderix.example') as User;
  addRow('sharedProducts', { productId: Number(shared.id), userId });
  const food = addRow('products', { productName: 'Unseen Root' });
  for (const id of [shared.id, String(food)]) {
    const photo = await upload(id, grace);
    const { success } = await change(
      grace,
      `editProduct(productId: ${id}, imageUrls: ["${photo}"]) { success }`,
    );
    assert.equal(success, true);
    assert.equal((await productById(grace, id))?.largeImageFile, photo);
    assert.notEqual((await productById(nora, id))?.largeImageFile, photo);
  }
});

test('a user’s cover comes before the photos of other users', async () => {
  const { id } = await create(nora, 'productName: "Shared Jam"');
  const addPhoto = async (token: string) => {
    const photo = await upload(id, token);
    await change(token, `editProduct(productId: ${id}, imageUrls: ["${photo}"]) { success }`);
    return photo;
  };
  const others = await addPhoto(sam);
  const cover = await addPhoto(nora);
  const product = await productById(nora, id);
  assert.equal(product?.largeImageFile, cover);
  assert.deepEqual(
    product?.productImages.map(({ sourceUrl }) => sourceUrl),
    [cover, others],
  );
});
