import { memoize } from '../../core/memoize.ts';
import type { Food } from './catalog.ts';
import { absentIn, plainWording } from './claims.ts';
import { allIn } from './contents.ts';
import { foodOfProduct } from './productTitles.ts';

// Whoever wants skim milk may take another sort. Whoever wants it free of lactose, sugar or alcohol
// mostly can't.

/** Other ways to say that something is free of sugar, caffeine or alcohol. */
const SAID_OTHERWISE: [written: RegExp, free: string][] = [
  [/\b(diet|zero( sugar)?|sugarless)\b/g, 'sugar free'],
  [/\bdecaf(feinated)?\b/g, 'caffeine free'],
  [/\bnon ?alcoholic\b/g, 'alcohol free'],
  [/\b(?:free (?:from|of)|without) ([a-z]+)\b/g, '$1 free'],
];

/** Only products are trusted with these: "unsweetened cocoa powder" is any cocoa powder. */
const ALSO_SAID_OF_PRODUCTS: typeof SAID_OTHERWISE = [
  [/\b(unsweetened|no sugar added)\b/g, 'sugar free'],
  [/\bunsalted\b/g, 'salt free'],
  [/\b(?:no|zero) (?:added )?([a-z]+)\b/g, '$1 free'],
];

/** "Fat-free" and "cage-free" tell a sort. Allergens have several names: see `claims.ts`. */
const FREE =
  /\b(?!fat|cage|gluten|wheat|dairy|egg|nut|peanut|soya?|fish|shellfish)([a-z]+) free\b/g;

const freeIn = (text: string, wordings: typeof SAID_OTHERWISE) =>
  [
    ...wordings
      .reduce((rest, [written, free]) => rest.replace(written, free), plainWording(text))
      .matchAll(FREE),
  ].map(([, absent]) => absent);

const wishesOf = memoize((text: string) => ({
  free: freeIn(text, SAID_OTHERWISE),
  absent: absentIn([plainWording(text)]),
}));

/** Rice contains no wheat, whatever its title says, but nuts get into any chocolate. */
function neverContains(food: Food | undefined, content: Food['contains'][number]) {
  if (!food) return false;
  const contents = allIn(food);
  const isNut = content === 'Tree Nuts' || content === 'Peanuts';
  return isNut ? contents.length === 0 : !contents.includes(content);
}

/** Returns whether a product is free of everything that a text wants it to be free of. */
export function isFreeAsWanted(text: string, title: string) {
  const { free, absent } = wishesOf(text);
  if (free.length + absent.length === 0) return true;
  const food = foodOfProduct(title)?.food;
  const isAbsent = (content: Food['contains'][number]) =>
    absentIn([plainWording(title)]).includes(content) || neverContains(food, content);
  const said = freeIn(title, [...SAID_OTHERWISE, ...ALSO_SAID_OF_PRODUCTS]);
  return (
    free.every(one => said.includes(one) || (one === 'lactose' && isAbsent('Milk'))) &&
    absent.every(isAbsent)
  );
}
