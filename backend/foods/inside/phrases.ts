import { LONGEST_NAME, NAMES_TO_JOIN } from './catalog.ts';
import { withPlainClaims } from './claims.ts';
import { foodsNamedIn } from './foodAtPhraseEnd.ts';
import { isHarmlessInFront } from './harmlessWords.ts';
import { wordsMeantIn } from './spelling.ts';
import {
  CONNECTIVES,
  hasForeignLetters,
  nameOf,
  plainText,
  wordsOf,
  writtenWordsOf,
} from './words.ts';

export type Phrase = {
  words: string[];
  /** What separates this phrase from the next one: a connective, or "," for any punctuation. */
  next: string;
};

/** Splits a text into what stands outside its brackets and what stands inside. */
function splitAtBrackets(text: string) {
  let depth = 0;
  let outside = '';
  let inside = '';
  for (const part of text.split(/([()[\]])/)) {
    if (part === '(' || part === '[') depth++;
    else if (part === ')' || part === ']') depth = Math.max(0, depth - 1);
    else if (depth === 0) outside += `${part} `;
    else inside += `${part}, `;
  }
  return { outside, inside };
}

/** Expressions that don't tell which food is meant. */
const WITHOUT_MEANING = [
  /\b(bone|skin|shell|rind|tail|head|stem|fat|tops?)s?[- ](in|on|off)\b/g,
  // "Shrimp with heads and shells"
  /\bwith (the )?(heads?|shells?|tails?)( (and|or|&) (heads?|shells?|tails?))*\b/g,
  // "Fruit on the Bottom", "Tuna in Water", "Bun Length Franks", "Pistachios No Shells"
  /\b(on|at|off) the (bottom|side|go|vine|bone)\b/g,
  /\bripen at home\b/g,
  /\bjust add \w+/g,
  /\bwafer[- ]thin\b/g,
  /\b(easy|quick|slow)[- ]cook\b/g,
  /\b(neutral|mild|light)[- ](flavou?red|tasting)\b/g,
  /\bhigh[- ](heat|smoke[- ]point)\b/g,
  /\b(one|any) of (the following|these)\b/g,
  // "Any cheese you like", "whatever vegetables you have on hand"
  /\b(that )?(you|we) (would |can )?(like|love|want|have|prefer|choose|drink)( (on|at) hand| left)?\b/g,
  /\b(that )?(is|are) (in|left in|on hand in) (the|your) (fridge|freezer|garden|pantry|house)\b/g,
  // "Cottage Cheese 4% Small Curd" is no yogurt.
  /\b(small|large|dry) curd\b/g,
  /\bin( spring)?[- ](water|shell)\b/g,
  /\b((bun|burrito|taco|fajita|snack|fun|family|party|king)[- ](size|length)|cracker cuts?|no (bones|pits|seeds|shells?|skin))\b/g,
  // "Ready-to-eat", "steam-in-bag"
  /\b\w+-(in|on|to|for|at)-(?!the-cob)\w+(-\w+)?\b/g,
  /\bready to (?!bake)\w+/g,
  // "No salt added", "50% less sugar & salt", "pulp free"
  /\b(no|zero|less|low|lower|reduced)[- ](added[- ])?(sugar|salt|sodium|pulp|msg)s?( & (sugar|salt)| or (sugar|salt))?([- ]added)?\b/g,
  /\b(sugar|salt|pulp|msg|fat|caffeine)[- ]free\b/g,
  /\bfull[- ]fat\b/g,
  /\bno (artificial \w+|(high fructose )?corn syrup|preservatives|nitrates?|antibiotics|hormones)/g,
  // "Less than 2% of whey" is whey.
  /\bless than \d+ ?%( of)?/g,
  // "Kale, ribs removed", "jalapeños, seeds and ribs discarded"
  /\b(ribs?|seeds?|stems?)( (and|or|&) (ribs?|seeds?|stems?))* (removed|discarded|trimmed|scraped|separated)\b/g,
  // "Butter the size of an egg", "noodles (pad thai width)"
  /\bthe size of an? \w+/g,
  /\b(\w+ ){1,2}(width|thickness)\b/g,
  // "80/20", "2-", "x6", but not "V8"
  /(?<![a-wyz])\d[\d.,/-]* ?%?/g,
];

/** "Soft cheese. Brie works best." But "tbsp. Salt" */
const withSeparateSentences = (text: string) =>
  text.replace(/(?<=\p{Ll}{5}|\))\.\s+(?=\p{Lu})/gu, ', ');

const withoutMeaning = (text: string) =>
  WITHOUT_MEANING.reduce((rest, written) => rest.replace(written, ' '), text);

/** Joins names that contain a connective into one word, such as "cream of tartar". */
function joinNames(words: string[]) {
  const joined: string[] = [];
  for (let start = 0; start < words.length; start++) {
    const nameTo = (end: number) => nameOf(words.slice(start, end)).join('');
    let end = Math.min(words.length, start + LONGEST_NAME);
    while (end > start + 1 && !NAMES_TO_JOIN.has(nameTo(end))) end--;
    joined.push(nameTo(end));
    start = end - 1;
  }
  return joined;
}

function splitAtConnectives(words: string[]): Phrase[] {
  const phrases: Phrase[] = [{ words: [], next: ',' }];
  for (const word of joinNames(words)) {
    const last = phrases[phrases.length - 1];
    // Single letters are left out because they are units. Names are compared without spaces, so
    // "500 g oats" would otherwise contain "goats".
    if (!CONNECTIVES.has(word)) last.words.push(...(word.length > 1 ? [word] : []));
    else {
      last.next = word;
      phrases.push({ words: [], next: ',' });
    }
  }
  return phrases;
}

/**
 * In titles of products, the words behind the size may be about anything: "Sausages 454g Specially
 * Selected".
 */
const SIZE =
  /\d[\d.,/x-]*\s*(fl\.?\s*)?(oz|ounces?|lbs?|ct|count|k?g|grams?|[cm]?l|gal|pk|packs?|loaves)\b\.?(\s+(frozen )?(can|cup|tub|jar|roll|loaf|tray|pot|bowl|block|box|bag|bottle|pouch)\b)?/g;

/** What food is packed in: "Tuna in Olive Oil", "Ham with Natural Juices". */
const PACKED_IN =
  /\b(in ([\w%]+ ){0,3}(juice|puree)|with natural juices|(in|with) ([\w%]+ ){0,3}(broth|brine|syrup|oil|water))\b/g;

/** "85% Cocoa" */
const SHARE_OF_COCOA = /\d+ ?% (\w+ )?(cocoa|cacao)\b/g;

/** Capsules for a machine, mostly with coffee. */
const CAPSULES = /\bk[- ]?cups?\b/g;
const OTHER_HOT_DRINKS = /\b(tea|chai|cocoa|chocolate|cider)\b/;

const plainTitle = (title: string) =>
  title
    .replace(/\s+/g, ' ')
    .replace(/\bsandwich (?=(\w+ ){0,3}(bread|buns|crackers|cookies|pickles?|rolls)\b)/g, ' ')
    .replace(/(&|\band) (?=(cheese|butter|cream) sauce\b)/g, 'with ')
    .replace(/(?<=\b(dressing|sauce)) (&|and) marinade\b/g, ' ')
    .replace(/\bfrozen (greek )?yogurt (\w+ ){0,3}bars?\b/g, 'ice cream bars')
    .replace(/\bprotein (\w+ ){1,5}bars?\b/g, 'protein bars')
    .replace(/\bdanish (?=(\w+ ){0,2}(bacon|blue|butter|cheese|cookies|feta|ham|havarti)\b)/g, ' ')
    // "White Tea Kombucha Tonic" is no tonic water.
    .replace(/(?<=\b(kombucha|tea) )tonic\b/g, ' ')
    .replace(CAPSULES, OTHER_HOT_DRINKS.test(title) ? ' ' : ' coffee ')
    .replace(SHARE_OF_COCOA, ' chocolate ')
    // Cooks chop and peel fresh ones, but shops sell them in cans.
    .replace(/\b(chopped|peeled) (plum )?tomato(es)?\b/g, 'canned tomatoes')
    .replace(/(?<!fresh )\bsliced jalapenos\b/g, 'pickled jalapenos')
    // A chili can be a stew, but chilies can't.
    .replace(/(?<!\b(green|dried|red|crushed) )\bchill?ies\b/g, 'chili peppers')
    .replace(/\b(tuna|jackfruit)( \w+)?(?= in ([\w%]+ ){0,3}(oil|brine|water)\b)/g, 'canned $1')
    .replace(SIZE, ', ')
    .replace(PACKED_IN, ' ');

/** "1 cup noodles" aren't the Cup Noodles of a maker, and "240 grams flour" no gram flour. */
const withoutUnits = (line: string) => line.replace(/(?<=\d ?)(cups?|grams?)\b/g, ' ');

/** What is measured by the spoon is ground: neither fresh nor a dish. What is counted is whole. */
const BY_AMOUNT: [name: RegExp, meant: string][] = [
  [/(?<=\d ?(t|tsp|teaspoons?)\.? (ground )?)red pepper(?=\s*$)/, 'cayenne pepper'],
  [
    /(?<=\b(tsp|tbsp|(tea|table)spoons?)\.? (of )?((hot|mild|madras|yellow) )?)curry(?=\s*($|[,(]))/,
    'curry powder',
  ],
  [
    /(?<=^\W*([\d.,/⁄]+|an?|one|half an?) ?((small|medium|large|sweet|whole|ripe|chopped|diced|sliced) )*)pepper(?=\W*($|[,(]|[a-z]+ed\b))/,
    'bell pepper',
  ],
];

/** "Rice noodles (for pad thai)" names no other ingredient in its brackets. */
const withOpenPurpose = (line: string) =>
  line.replace(/\(((?:for|to \w+ (?:the|my|our|your)) [^()]*)\)/gi, ' $1 ');

type Options = {
  /**
   * Set for titles of products, where an unknown word is more likely a brand than a misspelling.
   */
  isTitle?: boolean;
};

/** "German *Doppelbock* beer", "**2 cups** flour" */
const withoutEmphasis = (text: string) =>
  text.replace(/(\*{1,3}|_{1,3})(?=\S)([^*_]+)(?<=\S)\1/g, '$2');

function phrasesIn(text: string, { isTitle }: Options = {}) {
  const isAsWritten = isTitle || hasForeignLetters(text);
  const plain = withPlainClaims(plainText(withoutEmphasis(text))).replace(
    /\b7[- ]?up\b/g,
    'sprite',
  );
  return (
    withoutMeaning(
      isTitle
        ? plainTitle(plain)
        : withoutUnits(BY_AMOUNT.reduce((line, name) => line.replace(...name), plain)),
    )
      .replace(/\bmade from plants\b/g, ' plant-based ')
      // Names are compared without spaces, but "Just Egg Plant-Based" is no eggplant.
      .replace(/\begg plant[- ]based\b/g, ' egg vegan ')
      .replace(/\bs ?(&|\+|and) ?p\b/g, 'salt and pepper')
      .replace(/&|\+/g, ' and ')
      .replaceAll('/', ' or ')
      // "Almond, soy, or oat milk", "oil, for the pan"
      .replace(isTitle ? /(?!)/ : /, (?=(or|and|for|into|to) )/g, ' ')
      .split(/[,;:|•*!?\n]|\.{2,}|…|[-–—]+ | [-–—]+|[–—]/)
      .flatMap(part =>
        splitAtConnectives(isAsWritten ? wordsOf(part) : wordsMeantIn(writtenWordsOf(part))),
      )
      .filter(({ words }) => words.length > 0)
  );
}

/**
 * Returns what a text gives in brackets as an example or another name: "hing (asafoetida)", "white
 * fish (such as cod)".
 */
export const explanationsIn = (text: string) =>
  [...text.matchAll(/\((such as|like|e\.?g\.?|i\.?e\.?|aka|also called|preferably)?([^()]+)\)/gi)]
    .map(([, isSaid, inside]) => ({ isExample: isSaid !== undefined, phrases: phrasesIn(inside) }))
    .filter(({ phrases }) => phrases.length > 0);

const HEADING = /^\W*([^:,()\d]{1,40}?)(?::| [-–—]) */;

/**
 * Leaves out the part of the dish for which a line is meant: "For the dressing: olive oil", "Glaze:
 * 1 cup sugar". In "Sugar: 1 cup", only the amount follows.
 */
export function withoutHeading(text: string) {
  const [heading, part] = text.match(HEADING) ?? [];
  if (!heading) return text;
  const [line] = text.slice(heading.length).split(/[,(]| or | \/ /);
  const telling = wordsOf(line).filter(word => !isHarmlessInFront(word));
  const isHeading =
    /^(for|to|optional) |^(accompaniment|condiment|garnish|topping|serving suggestion)s?\b/i.test(
      part,
    ) ||
    (/^(\p{N}|an? )/iu.test(line) && foodsNamedIn(telling).length > 0);
  return isHeading ? text.slice(heading.length) : text;
}

/** Returns the phrases of a text, followed by those in brackets. */
export function phrasesOf(text: string, options?: Options): Phrase[] {
  const { outside, inside } = splitAtBrackets(
    options?.isTitle ? text : withOpenPurpose(withSeparateSentences(withoutHeading(text))),
  );
  return [...phrasesIn(outside, options), ...phrasesIn(inside, options)];
}

/** What titles say about a product's use or origin, up to their end: "Great on Burgers & Hot Dogs". */
const USE =
  /\b(great|perfect|ideal|excellent|good|delicious|best|works|tasty|enjoy(ed)?|pairs?|goes|use|serve)( \w+)? (for|on|in|over|with|as|by)\b.*|\b(made|protein|pressed) from\b.*/gi;

/** Names foods that aren't in it, or the shelf behind a comma: "…, Nut Free", "…, Frozen Vegetables". */
const NAMES_NO_PRODUCT =
  /\b((dairy|nut|peanut|egg|soy)s?(,| &| and)? )*(tree )?(nut|peanut|egg|soy|fish|sesame)s?[- ]free( facility)?\b(?! r(ange|un|oam))|(?<=\w.*, )(canned|frozen) (vegetables|fruits?|meals?)\b/gi;

/** "Yogurt-covered raisins" are candy, and no yogurt. */
const COVERED = /\byogh?urt[- ](coated|covered|dipped)\b/gi;

/**
 * Returns the phrases that tell which product a title is about. Its brackets only do if nothing else
 * names a food: "Curly Endive (Chicory)" isn't a mixture.
 */
export function phrasesNaming(title: string): Phrase[] {
  const { outside, inside } = splitAtBrackets(
    title.replace(USE, ' ').replace(NAMES_NO_PRODUCT, ' ').replace(COVERED, ' '),
  );
  const phrases = phrasesIn(outside, { isTitle: true });
  const namesFood = phrases.some(({ words }) => foodsNamedIn(words).length > 0);
  return namesFood ? phrases : [...phrases, ...phrasesIn(inside, { isTitle: true })];
}
