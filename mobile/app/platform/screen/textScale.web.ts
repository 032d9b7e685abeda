/** How much larger the user wants to read than usual, chosen in the browser or on the phone. */
export const textScale =
  Number.parseFloat(getComputedStyle(document.documentElement).fontSize) / 16;
