/** One spelling for words that cooks write in many ways. */
const SPELLINGS: [written: RegExp, word: string][] = [
  [/^chil(l?i|l?ie|l?y|e)s?$/, 'chili'],
  [/^yog(h|ho)urts?$/, 'yogurt'],
  [/^(donut|doughnut)s?$/, 'doughnut'],
  [/^(catsup|ketchup)s?$/, 'ketchup'],
  [/^whisk(e?y|ies|eys)$/, 'whiskey'],
];

/** These end like a plural, and are none. */
const SINGULAR =
  /(ss|us|is)$|^(molasses|couscous|swiss|brussels|lens|gas|schnapps|haricots|verts)$/;

const PLURALS: [ending: RegExp, singular: string][] = [
  [/ies?$/, 'y'],
  [/(ss|sh|ch|x|o)es$/, '$1'],
  [/(lea|loa|hal|kni|cal)ves$/, '$1f'],
  [/s$/, ''],
];

function singular(word: string) {
  const spelling = SPELLINGS.find(([written]) => written.test(word));
  if (spelling) return spelling[1];
  if (word.length < 3 || SINGULAR.test(word)) return word;
  const plural = PLURALS.find(([ending]) => ending.test(word));
  return plural ? word.replace(...plural) : word;
}

/** Lower case, without accents, apostrophes and signs such as ™. */
export const plainText = (text: string) =>
  text
    .replace(/[’'‘`´®™©]/g, '')
    .normalize('NFKD')
    .replace(/\p{M}/gu, '')
    .toLowerCase();

/** The words of a text, each in the singular: "Crème fraîche" is "creme fraiche", "Tomatoes" "tomato". */
export const wordsOf = (text: string) =>
  (plainText(text).match(/[\p{L}\p{N}]+/gu) ?? []).map(singular);

/** What stands behind one of these says how, for what or with what else, or names another food. */
export const CONNECTIVES: ReadonlySet<string> = new Set(
  `and or of from with without for in into on onto to at as like plus per such by about until if
   preferably ideally including instead thru n`.match(/\w+/g),
);
