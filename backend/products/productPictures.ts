import { editedList } from '../core/changes/editedList.ts';
import { addRow, changeRow, column, one, run } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import type { User } from '../core/graphql/context.ts';
import { refuse } from '../core/refusals/errors.ts';
import { checkNumberOfPictures } from '../core/web/pictureQuota.ts';
import { uploadedPath } from '../core/web/storedPictures.ts';
import { leaveToOthers } from './ownCopies.ts';
import { checkHousehold, isOfHousehold } from './productChanges.ts';
import type { Product, ProductImage } from './tables.ts';

const LABEL = 'nutrition_label';
/** The photo of the label comes after all other photos of the product. */
const LABEL_POSITION = 1000;

const arrived = (user: User, address: string | null) =>
  uploadedPath(user, address) ?? refuse('This picture was not uploaded');

/**
 * Whoever sees a product without a picture is offered to photograph it, and may then correct these
 * photos. Only their own household sees them.
 */
const mayPhotograph = (user: User, { id, largeImageFile }: Product) =>
  !largeImageFile ||
  one`SELECT 1 FROM productImages WHERE productId = ${id} AND userId = ${user.id}` !== undefined;

const ofHousehold = ({ householdId }: User) =>
  sql`(userId IS NULL OR userId IN (SELECT id FROM users WHERE householdId = ${householdId}))`;

type Pictures = {
  imageUrls?: readonly (string | null)[] | null;
  shownImageUrls?: readonly string[] | null;
  nutritionImageUrl?: string | null;
};

/** Changes the user's own photos of a product. Those of others stay. */
function changePhotos(user: User, product: Product, { imageUrls, shownImageUrls }: Pictures) {
  const own = sql`
    FROM productImages
    WHERE productId = ${product.id} AND userId = ${user.id} AND perspective IS NULL`;
  const before = column<string>`SELECT imageFile ${own} ORDER BY position`;
  const photos = editedList(before, {
    chosen: (imageUrls ?? []).map(address => arrived(user, address)),
    shown: shownImageUrls?.map(address => uploadedPath(user, address) ?? address),
  });
  checkNumberOfPictures(photos);
  run`DELETE ${own}`;
  const isOfProduct = isOfHousehold(user, product);
  for (const [position, imageFile] of photos.entries()) {
    const photo = { productId: product.id, userId: user.id, position, imageFile, isOfProduct };
    addRow('productImages', photo);
  }

  if (!isOfProduct) return;
  const showsOwn = before.some(file => file === product.largeImageFile);
  if (!showsOwn && product.largeImageFile && product.publishedById !== user.id) return;
  const ofOthers = one<ProductImage>`
    SELECT * FROM productImages
    WHERE productId = ${product.id} AND perspective IS NULL AND ${ofHousehold(user)}
    ORDER BY position`;
  changeRow('products', product.id, { largeImageFile: photos[0] ?? ofOthers?.imageFile ?? null });
}

/** Replaces the photo of the nutrition label, or removes it if the address is empty. */
function replaceLabel(user: User, product: Product, address: string) {
  const known = one<ProductImage>`
    SELECT * FROM productImages
    WHERE productId = ${product.id} AND perspective = ${LABEL} AND ${ofHousehold(user)}`;
  if (known && ![known.userId, product.publishedById].includes(user.id))
    refuse('Only the person who added this label can change it');
  const imageFile = address && arrived(user, address);
  if (known) run`DELETE FROM productImages WHERE id = ${known.id}`;
  if (!imageFile) return;
  addRow('productImages', {
    productId: product.id,
    userId: user.id,
    position: LABEL_POSITION,
    imageFile,
    perspective: LABEL,
    isOfProduct: isOfHousehold(user, product),
  });
}

export function savePictures(user: User, shown: Product, pictures: Pictures) {
  const { imageUrls, nutritionImageUrl } = pictures;
  if (!mayPhotograph(user, shown)) checkHousehold(user, shown);
  const id = isOfHousehold(user, shown) ? leaveToOthers(shown.id) : shown.id;
  const product = { ...shown, id };
  if (imageUrls) changePhotos(user, product, pictures);
  if (nutritionImageUrl != null) replaceLabel(user, product, nutritionImageUrl);
}
