import { memoize } from '../../core/memoize.ts';
import { ALLERGENS, type Allergen } from '../../schema/words.ts';
import { type Content, type Food, foodWithName, withKinds } from './catalog.ts';
import { sectionsOf } from './textFiles.ts';
import { plainText } from './words.ts';

// Claims such as "dairy-free" say what a food doesn't contain, and often that it is a different
// food. A claim only counts for its own phrase: "milk, or dairy-free milk" may be milk.

export const FLESH: readonly Content[] = ['Meat', 'Fish', 'Crustacean Shellfish'];
export const FROM_ANIMALS: readonly Content[] = [...FLESH, 'Milk', 'Eggs', 'Animal'];

type Claim = { written: RegExp; name: string };

const ALLERGEN_FREE: Record<Allergen, Claim> = {
  // Creamers and toppings are called non-dairy although there is milk protein in most of them.
  Milk: {
    written: /\b((dairy|milk) free|non ?dairy(?!( coffee)? creamer| (whipped )?topping))\b/,
    name: 'dairy-free',
  },
  Wheat: { written: /\b(gluten|wheat) free\b/, name: 'gluten-free' },
  Eggs: { written: /\begg ?(free|less)\b/, name: 'egg-free' },
  'Tree Nuts': { written: /\btree nut free\b/, name: 'tree-nut-free' },
  Peanuts: { written: /\bpeanut free\b/, name: 'peanut-free' },
  Soybeans: { written: /\b(soy free|non soy( based)?)\b/, name: 'soy-free' },
  Fish: { written: /\bfish free\b/, name: 'fish-free' },
  'Crustacean Shellfish': { written: /\bshellfish free\b/, name: 'shellfish-free' },
};

/** The groups of `claims.txt`, which explains them. */
const [vegan, vegetarian, sorts] = sectionsOf('claims.txt').map(({ lines }) => lines);

const anyOf = (wordings: readonly string[]) => new RegExp(`\\b(${wordings.join('|')})\\b`);

const CLAIMS: (Claim & { absent: readonly Content[] })[] = [
  { written: /\b(?<!tree )nut free\b/, name: 'nut-free', absent: ['Tree Nuts', 'Peanuts'] },
  ...ALLERGENS.map(allergen => ({ ...ALLERGEN_FREE[allergen], absent: [allergen] })),
  { written: anyOf(vegan), name: 'vegan', absent: FROM_ANIMALS },
  { written: anyOf(vegetarian), name: 'vegetarian', absent: FLESH },
];

const NO_FOOD = '(gluten|wheat|dairy|(tree )?nut|soya?)';
const ALLERGEN = '(gluten|wheat|dairy|milk|egg|(tree )?nut|peanut|soya?)';
/** "Whole wheat & dairy free" bread contains wheat, and "fruit & nut & gluten free" muesli nuts. */
const JOINED_CLAIMS = new RegExp(
  `(?<!(whole|&|and) )\\b(${NO_FOOD}(, | & | and | ))*${NO_FOOD} (&|and) (?=${ALLERGEN}[- ]free\\b)`,
  'g',
);
const TURNED_CLAIMS = new RegExp(
  `\\b(made without|contains no|no) (?<absent>${ALLERGEN})s?\\b`,
  'g',
);

/** Writes each claim out: "wheat & dairy free" becomes "wheat free dairy free". */
export const withSeparateClaims = (text: string) =>
  text.replace(JOINED_CLAIMS, claims => claims.replace(/, | (&|and) |(?<!tree) /g, ' free '));

/**
 * Writes claims in the same way: "made without wheat" becomes "wheat free". "1 egg and gluten-free
 * flour" contains an egg.
 */
export const withPlainClaims = (text: string) =>
  withSeparateClaims(text)
    .replace(TURNED_CLAIMS, '$<absent> free')
    // The "Free From" shelf has egg noodles, too.
    .replace(/\bfree from (gluten|wheat|dairy)\b/g, '$1 free');

const claimsIn = (words: readonly string[]) => {
  // "Eggs Free Range" are eggs.
  const text = words.join(' ').replace(/\bfree (range|run|roam|roaming)\b/g, 'ranging');
  return CLAIMS.filter(({ written }) => written.test(text));
};

/** Returns what a phrase says that its food doesn't contain. */
export const absentIn = (words: readonly string[]) =>
  claimsIn(words).flatMap(({ absent }) => absent);

/** Removes the claims from a phrase, because "nut free" would otherwise name nuts. */
export const withoutClaims = (words: readonly string[]) =>
  claimsIn(words)
    .reduce((rest, { written }) => rest.replace(written, ''), words.join(' '))
    .split(' ');

/** Nobody says it of fresh vegetables: "TOMATOES WHOLE NO SALT". */
const LITTLE_SALT = /\b(no|low|less|reduced)( added)? (salt|sodium)\b/;

/**
 * Vegan butter isn't butter: it is the food with that name, if there is one. Dairy-free cheddar is
 * found as vegan cheese, and vegetarian sausage among the meat substitutes.
 */
export function asClaimed(food: Food | undefined, words: readonly string[]) {
  if (!food) return undefined;
  if (food.section.category === 'Produce' && LITTLE_SALT.test(words.join(' ')))
    return foodWithName(`canned ${food.name}`) ?? food;
  const denied = claimsIn(words)
    .flatMap(({ absent }) => absent)
    .filter(content => food.contains.includes(content));
  if (denied.length === 0) return food;
  const claims = CLAIMS.filter(({ absent }) => denied.every(content => absent.includes(content)));
  // Pizza is only made of cheese, so vegan pizza is no vegan cheese.
  for (const { name } of withKinds(food)) {
    for (const claim of claims) {
      const other = foodWithName(`${claim.name} ${name}`);
      if (other) return other;
    }
  }
  // Vegan cheesecake is still cheesecake, but vegan chicken isn't chicken.
  const { category } = food.section;
  if (category === 'Meat & Seafood' && denied.some(content => FLESH.includes(content))) {
    return foodWithName('meat substitutes');
  }
  return category === 'Dairy' ? undefined : food;
}

const SORTS: readonly RegExp[] = sorts.map(written => new RegExp(written));

export const plainWording = (text: string) =>
  withPlainClaims(plainText(text).replace(/[-–\s]+/g, ' '));

const sortsIn = memoize((text: string) => {
  const wording = plainWording(text);
  return {
    absent: absentIn([wording]),
    sorts: SORTS.filter(written => written.test(wording)),
  };
});

/** Returns whether a text claims something: "decaf", "gluten-free flour". */
export function claimsSomething(text: string) {
  const { absent, sorts } = sortsIn(text);
  return absent.length + sorts.length > 0;
}

/** Returns whether the title of a product claims everything that a text asks for. */
export function keepsClaims(text: string, title: string) {
  const [wanted, said] = [text, title].map(sortsIn);
  return (
    wanted.absent.every(content => said.absent.includes(content)) &&
    wanted.sorts.every(sort => said.sorts.includes(sort))
  );
}

/** Returns the words of a text that claim nothing. */
export const besidesClaims = (text: string) =>
  SORTS.reduce(
    (rest, sort) => rest.replace(sort, ' '),
    withoutClaims([plainWording(text)]).join(' '),
  );
