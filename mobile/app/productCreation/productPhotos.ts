/**
 * The perspective by which the photo of the nutrition label is recognised among a product's photos.
 */
export const NUTRITION_LABEL = 'nutrition_label';

/** Photos that aren't uploaded yet have a local address. */
export const isUploaded = (url: string) => /^https?:/.test(url);
