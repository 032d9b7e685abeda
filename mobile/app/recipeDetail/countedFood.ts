/** The food itself, without what follows: "chicken breast" in "chicken breast with skin". */
const FOOD = /[a-z]+(?=$|,| \(| (?:with|without|or|and|for|of|in|from)\b)/i;

const ENDINGS = [
  [/([eo]a|hal)f$/i, '$1ves', /([eo]a|hal)ves$/i, '$1f'],
  [/([^aeiou])y$/i, '$1ies', /([^aeiou])ies$/i, '$1y'],
  [/(sh|ch|x|z|tomato|potato)$/i, '$1es', /(sh|ch|x|z|tomato|potato)es$/i, '$1'],
  [/([^s])$/i, '$1s', /([^su])s$/i, '$1'],
] as const;

/** Words that are the same for one and for several. */
const UNCHANGED = /(fish|shrimp|squid|asparagus|molasses|[aiu]s|ss)$/i;

function inNumber(word: string, isMany: boolean) {
  if (UNCHANGED.test(word)) return word;
  for (const [one, many, severalOf, single] of ENDINGS) {
    if (severalOf.test(word)) return isMany ? word : word.replace(severalOf, single);
    if (one.test(word) && isMany) return word.replace(one, many);
  }
  return word;
}

/** "2 eggs, beaten" becomes "1 egg, beaten" for half the servings, and "1 egg" becomes "2 eggs". */
export const countedFood = (count: number, food: string) =>
  food.replace(FOOD, word => inNumber(word, count > 1));
