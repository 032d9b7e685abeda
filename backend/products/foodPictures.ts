/** "jalapeños" are in `jalapenos.webp`. */
export const fileNameOf = (food: string) =>
  food
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/[^a-z]+/g, '-');
