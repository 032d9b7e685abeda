/** The perspective that tells the photo of the nutrition label from those of the product. */
export const NUTRITION_LABEL = 'nutrition_label';

/** A photo that still lies on the phone has a local address. */
export const isUploaded = (url: string) => /^https?:/.test(url);
