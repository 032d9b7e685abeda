import type { LastingPicture } from './lastingPicture.types';
import { resizePicture } from './resizePicture';

const textOf = (blob: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });

/** A chosen file has an address that ends with the page, so the picture becomes its own address. */
export const lastingPicture: LastingPicture = async (picture, maxWidth, maxHeight) => {
  if (!picture.startsWith('blob:')) return picture;
  const copy = await resizePicture(picture, maxWidth, maxHeight);
  const answer = await fetch(copy);
  URL.revokeObjectURL(copy);
  return textOf(await answer.blob());
};
