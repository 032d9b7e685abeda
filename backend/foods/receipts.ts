import { FOODS } from './catalog.ts';
import { HARMLESS_IN_FRONT } from './harmlessWords.ts';
import { NO_FOOD } from './noFood.ts';
import { wordsOf } from './words.ts';

// Receipts have room for some twenty letters: "GRND TRKY" is ground turkey. Most words lose their vowels or
// their end; those that are shortened in another way stand here.
const SHORT_FORMS: Record<string, string> = {
  ap: 'all purpose',
  bf: 'beef',
  bkd: 'baked',
  bkg: 'baking',
  bkng: 'baking',
  bns: 'beans',
  brd: 'bread',
  brn: 'brown',
  bbq: 'barbecue',
  ch: 'cheese',
  chix: 'chicken',
  chk: 'chicken',
  chs: 'cheese',
  chz: 'cheese',
  choc: 'chocolate',
  ckn: 'chicken',
  cinn: 'cinnamon',
  cks: 'cookies',
  ckys: 'cookies',
  cn: 'canned',
  conc: 'concentrate',
  crn: 'corn',
  drk: 'dark',
  dres: 'dressing',
  e: 'eggs',
  evoo: 'olive oil',
  ff: 'fat free',
  fil: 'fillet',
  frsh: 'fresh',
  frz: 'frozen',
  gr: 'ground',
  grk: 'greek',
  grl: 'grilled',
  hb: 'hamburger',
  hvy: 'heavy',
  jce: 'juice',
  jlp: 'jalapeno',
  lf: 'low fat',
  lt: 'light',
  mac: 'macaroni',
  marg: 'margarine',
  mayo: 'mayonnaise',
  mush: 'mushrooms',
  ndl: 'noodles',
  nf: 'nonfat',
  oj: 'orange juice',
  og: 'organic',
  onn: 'onions',
  org: 'organic',
  parm: 'parmesan',
  pb: 'peanut butter',
  pep: 'pepper',
  pnut: 'peanut',
  pot: 'potatoes',
  rf: 'reduced fat',
  rig: 'rigate',
  rst: 'roast',
  rstd: 'roasted',
  sce: 'sauce',
  sf: 'sugar free',
  skls: 'skinless',
  sndwch: 'sandwich',
  strw: 'strawberry',
  swt: 'sweet',
  tort: 'tortillas',
  van: 'vanilla',
  veg: 'vegetable',
  vin: 'vinegar',
  wg: 'whole grain',
  whp: 'whipping',
  ww: 'whole wheat',
  yel: 'yellow',
  ygt: 'yogurt',
  yog: 'yogurt',
  zuc: 'zucchini',
};

/** Every word of the catalog's names, with the number of names that have it. */
const vocabulary = new Map<string, number>();
for (const { name, otherNames } of FOODS) {
  for (const word of [name, ...otherNames].flatMap(wordsOf)) {
    vocabulary.set(word, (vocabulary.get(word) ?? 0) + 1);
  }
}
for (const word of [...HARMLESS_IN_FRONT, ...NO_FOOD].flatMap(wordsOf)) {
  if (!vocabulary.has(word)) vocabulary.set(word, 1);
}

const withoutDoubles = (word: string) => word.replace('ck', 'k').replace(/(.)\1/g, '$1');
const consonantsOf = (word: string) => word[0] + word.slice(1).replace(/[aeiou]/g, '');

const vocabularyWords = [...vocabulary.keys()]
  .toSorted((a, b) => (vocabulary.get(b) ?? 0) - (vocabulary.get(a) ?? 0))
  .map(word => ({ word, consonants: consonantsOf(withoutDoubles(word)) }));

const SHORTEST_BEGINNING = 3;
const SURE_BEGINNING = 4;

/** The word that was shortened: the most usual one with these consonants, or with this beginning. */
function fullWord(short: string) {
  if (short.length < 2) return undefined;
  const forms = [short, withoutDoubles(short)].map(consonantsOf);
  const withConsonants = (form: string) =>
    vocabularyWords.find(({ consonants }) => consonants === form)?.word;
  const beginning =
    short.length >= SURE_BEGINNING && vocabularyWords.find(({ word }) => word.startsWith(short));
  const same = withConsonants(forms[0]) ?? (beginning ? beginning.word : withConsonants(forms[1]));
  if (same || short.length < SHORTEST_BEGINNING) return same;
  return vocabularyWords.find(
    ({ word, consonants }) =>
      word.startsWith(short) || forms.some(form => form.length > 2 && consonants.startsWith(form)),
  )?.word;
}

/** Receipts are printed in capitals. */
export const isPrinted = (text: string) => text === text.toUpperCase();

/** What a receipt means. Marks of the maker or the till ("KF") are left out. */
export const writtenOut = (printed: string) =>
  (printed.toLowerCase().match(/(?<!\w)[a-z]+(?!\w)/g) ?? [])
    .map(word => {
      if (Object.hasOwn(SHORT_FORMS, word)) return SHORT_FORMS[word];
      const [known] = wordsOf(word);
      return vocabulary.has(known) ? word : (fullWord(known) ?? '');
    })
    .join(' ');
