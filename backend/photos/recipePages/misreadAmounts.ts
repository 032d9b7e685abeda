// Corrects misread amounts by the metric ones beside them, and by how everybody writes them.

/** Millilitres or grams */
const SIZES: [RegExp, number][] = [
  [/^cup/i, 240],
  [/^t(able|bs?p?\b)/i, 15],
  [/^t(ea|sp)/i, 5],
  [/^(pound|lb)/i, 454],
  [/^(ounce|oz)/i, 28.35],
];

/** "3/4 cup (60 ml)", "1/2 lb / 225 g" */
const WITH_METRIC =
  /^(?:(\d[\d /]*) )?(?:((?:cup|tablespoon|tbsp|teaspoon|tsp)s?\b\.?) ?[(/] ?([\d.]+) ?ml\b|((?:pound|lb|ounce)s?\b\.?|oz\b\.?) ?[(/] ?([\d.]+) ?g(?:rams?)?\b)/i;

const PARTS = ['', '1/4', '1/3', '1/2', '2/3', '3/4'];
const USUAL = Array.from({ length: 9 }, (_, whole) =>
  PARTS.map(part => [whole || '', part].filter(Boolean).join(' ')),
)
  .flat()
  .filter(Boolean);

/** "1 1/2" is 1.5. */
const sumOfParts = (amount: string) =>
  amount.split(' ').reduce((sum, part) => {
    const [upper, lower = 1] = part.split('/').map(Number);
    return sum + upper / lower;
  }, 0);

/** Books round "1/2 teaspoon" to 2 ml. */
const ROUNDED = 0.3;
const EQUAL = 0.07;

function withFittingMetric(text: string) {
  const [, read = '', spoons, millilitres, weight, grams] = text.match(WITH_METRIC) ?? [];
  const size = SIZES.find(([unit]) => unit.test(spoons ?? weight ?? ''))?.[1];
  const metric = Number(millilitres ?? grams);
  if (!size || !metric) return text;
  const differenceOf = (amount: string) => Math.abs((sumOfParts(amount) * size) / metric - 1);
  if (read && differenceOf(read) < ROUNDED) return text;
  const meant = USUAL.toSorted((one, other) => differenceOf(one) - differenceOf(other))[0];
  return differenceOf(meant) < EQUAL ? `${meant} ${text.slice(read.length).trim()}` : text;
}

const ONE_UNIT = '(?= (cup|teaspoon|tablespoon)\\b)';
/** "12 cup" and "l2 cup" were "1/2 cup": of twelve there are "cups", but "12 pound turkeys". */
const WITHOUT_STROKE = new RegExp(`^([1l])([234])${ONE_UNIT}|^([23])([34])${ONE_UNIT}`);
/** "2 cup cream" is half a cup, and "7 cup" is one, where others are "3 cups". */
const WITHOUT_FIGURE = new RegExp(`^[2348]${ONE_UNIT}`);
const ONE_READ_AS_SEVEN = new RegExp(`^7${ONE_UNIT}`);

/** Nobody writes a quarter of a tablespoon or two thirds of a teaspoon: these were whole ones. */
const NO_PART = /^(?:1\/(?=4 (?:tbsp|tablespoons?)\b)|2\/3(?= (?:tsp|teaspoons)\b))/;
/** "Juice of % lemon", "Zest of y orange" */
const HALF_OF_FRUIT = /(?<=\b(?:juice|zest|rind) of )(?:%|[vxy]2?)(?= \p{L})/iu;

/** Corrects the amounts of a list of ingredients. */
export function withLikelyAmounts(lines: string[]) {
  const hasPlurals = lines.some(line => /^\d+ (cups|teaspoons|tablespoons)\b/.test(line));
  return lines.map(line => {
    const whole = line
      .replace(WITHOUT_STROKE, (_, one, of, some, ofSome) =>
        one ? `1/${of}` : `${some}/${ofSome}`,
      )
      .replace(NO_PART, part => (part === '2/3' ? '2' : ''))
      .replace(HALF_OF_FRUIT, '1/2');
    return withFittingMetric(
      hasPlurals ? whole.replace(WITHOUT_FIGURE, '1/$&').replace(ONE_READ_AS_SEVEN, '1') : whole,
    );
  });
}
