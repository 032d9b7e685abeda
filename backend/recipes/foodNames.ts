/** Foods have plural names mostly ("onions"), and recipes write either. */
const formsOf = (phrase: string) => [
  phrase,
  `${phrase}s`,
  `${phrase}es`,
  phrase.replace(/y$/, 'ies'),
  phrase.replace(/f$/, 'ves'),
  phrase.replace(/s$/, ''),
  phrase.replace(/es$/, ''),
];

/** Every run of words, those that end later first, and of these the longest. */
function* phrasesOf(words: string[]) {
  for (let end = words.length; end > 0; end--) {
    for (let start = 0; start < end; start++) yield words.slice(start, end).join(' ');
  }
}

/** Longer texts are sentences; trying all of their phrases would take long. */
const MOST_WORDS = 12;

/** The food that some words name: "small yellow onion" is onions, "chicken breast halves" chicken breast. */
export function foodNamed(words: string, isFood: (name: string) => boolean) {
  const parts = words.toLowerCase().match(/[\p{L}\p{M}’'-]+/gu) ?? [];
  for (const phrase of phrasesOf(parts.slice(0, MOST_WORDS))) {
    const food = formsOf(phrase).find(isFood);
    if (food) return food;
  }
  return undefined;
}
