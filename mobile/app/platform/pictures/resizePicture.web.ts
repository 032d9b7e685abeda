import type { ResizePicture } from './resizePicture.types';

/** The quality of the copy, between 0 and 1. Small print on receipts must stay legible. */
const QUALITY = 0.95;

// `expo-image-manipulator` would save the whole photo as PNG in between, which takes seconds.
export const resizePicture: ResizePicture = async (picture, maxWidth, maxHeight) => {
  const photo = new Image();
  photo.src = picture;
  await photo.decode();
  const scale = Math.min(1, maxWidth / photo.width, maxHeight / photo.height);
  const canvas = new OffscreenCanvas(
    Math.max(1, Math.round(photo.width * scale)),
    Math.max(1, Math.round(photo.height * scale)),
  );
  const context = canvas.getContext('2d');
  if (!context) throw new Error('The browser can’t draw the picture');
  context.imageSmoothingQuality = 'high';
  // JPEG has no transparency: without this, transparent parts would become black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(photo, 0, 0, canvas.width, canvas.height);
  return URL.createObjectURL(await canvas.convertToBlob({ type: 'image/jpeg', quality: QUALITY }));
};
