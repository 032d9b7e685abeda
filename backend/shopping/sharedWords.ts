import { foodWithName, isDescription, isThing } from '../foods/whichFood.ts';

// People write an amount or a name only once if it belongs to several things.

const AMOUNT = '(?:\\d[\\d./]*|an?|one|two|three|four|five|six|half an?)(?: ?(?!each)[a-z]+){0,2}?';

/** "1 can each corn and peas", "2 each: apples, oranges" */
const EACH_IN_FRONT = new RegExp(`^(${AMOUNT})(?: of)? each(?: of)?:? +(.+)$`, 'i');
/** "Apples and oranges, 2 each" */
const EACH_BEHIND = new RegExp(`^(.+?)(?:,| [–—-])? \\(?(${AMOUNT}) (?:of )?each\\)?$`, 'i');

const BETWEEN = / *, *(?:and |& )?| +(?:and|&|\+) +| +(?=\d+ )/i;

/** Gives each thing the amount that a text tells for all of them. */
export function withAmountOfEach(text: string) {
  const [, inFront, behind] = text.match(EACH_IN_FRONT) ?? [];
  const [, before, last] = text.match(EACH_BEHIND) ?? [];
  const things = (behind ?? before)?.split(BETWEEN) ?? [];
  return things.length > 1 && things.every(isThing)
    ? things.map(thing => `${inFront ?? last} ${thing}`).join(', ')
    : text;
}

const COUNT = /^(?:\d+|an?|one|two|three|four|five|six) /i;

/** Returns the name behind "green" if "red" needs it, too. */
function nameBehind(sort: string, whole: string) {
  const name = whole.split(' ').slice(sort.split(' ').length).join(' ');
  return foodWithName(name) && isThing(`${sort} ${name}`) ? name : undefined;
}

/** Reads "1 red & 2 green peppers" as "1 red peppers, 2 green peppers". */
export function withNameOfEach(text: string) {
  const parts = text.split(BETWEEN);
  const names = parts.map(part => part.replace(COUNT, ''));
  const whole = names[names.length - 1];
  const areCounted = parts.length > 1 && parts.every(part => COUNT.test(part));
  if (!areCounted || !names.slice(0, -1).every(isDescription)) return text;
  const shared = names.slice(0, -1).map(sort => nameBehind(sort, whole));
  return shared.every(Boolean)
    ? parts.map((part, place) => [part, shared[place]].filter(Boolean).join(' ')).join(', ')
    : text;
}

/** "Milk+eggs", "milk&eggs", but not "M&Ms" */
const WITHOUT_SPACES = /(?<=\p{L}{3})[+&](?=\p{L}{3})/u;

export function withSpacesAroundSigns(text: string) {
  const names = text.split(WITHOUT_SPACES);
  return names.length > 1 && names.every(isThing) ? names.join(' & ') : text;
}
