/** Packages and books print names in capitals, and here only words begin with one. */
export const inSmallLetters = (text: string) =>
  text === text.toUpperCase()
    ? text.toLowerCase().replace(/(?<![\p{L}’'])\p{L}/gu, letter => letter.toUpperCase())
    : text;
