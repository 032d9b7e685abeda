/** Packages and books print names in capitals, and here only words begin with one. */
export const inSmallLetters = (text: string) =>
  text === text.toUpperCase()
    ? text.toLowerCase().replace(/(?<![\p{L}’'])\p{L}/gu, letter => letter.toUpperCase())
    : text;

export const capitalize = (text: string) => text.slice(0, 1).toUpperCase() + text.slice(1);
