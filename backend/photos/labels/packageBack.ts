import { middleOf } from '../letters/places.ts';
import { mean } from '../letters/statistics.ts';
import { type Row, textOf } from '../letters/words.ts';

// Reads the back of a package: what is in it, and how nutritious that is.

type Nutrient =
  'Calories' | 'Fat' | 'Saturated Fat' | 'Carbohydrates' | 'Fiber' | 'Sugar' | 'Protein' | 'Sodium';

export type PackageBack = {
  /** The whole list. It is left out if it isn't read surely, because people rely on it. */
  ingredients?: string;
  nutrition?: { servingInGrams: number; perServing: Partial<Record<Nutrient, number>> };
};

const INGREDIENTS = /\bingredients?\s*[:;.]\s*/i;
const ALLERGENS = /^\W*(may contain|contains|allerg\w+)\b/i;
/** What follows the list of ingredients. */
const OTHER_TEXT =
  /^\W*(nutrition|distributed|manufactured|produced|packed|made (in|by|for)|product of|net\b|keep|store|best|use by|serving|calories|directions|www|for more)/i;

const SUREST = 80;
const UNSURE = 55;

/** Returns whether the text recognition is sure of the whole text and of nearly each word. */
function isSure(rows: Row[]) {
  const confidences = rows.flatMap(({ words }) => words.map(({ confidence = 100 }) => confidence));
  const unsure = confidences.filter(confidence => confidence < UNSURE).length;
  return mean(confidences) > SUREST && unsure <= confidences.length / 20;
}

/** Returns the list of ingredients with the allergens told below it. */
function ingredientsIn(rows: Row[]) {
  const start = rows.findIndex(row => INGREDIENTS.test(textOf(row)));
  if (start < 0) return undefined;
  const [first] = rows[start].words;
  const last = rows[start].words[rows[start].words.length - 1];
  const below = rows
    .slice(start)
    .filter(
      ({ words }) =>
        words[0].top >= first.top &&
        words[0].left < last.right &&
        words[words.length - 1].right > first.left,
    );
  const end = below.findIndex((row, place) => place > 0 && OTHER_TEXT.test(textOf(row)));
  const list = end < 0 ? below : below.slice(0, end);
  const text = list
    .map(row => (ALLERGENS.test(textOf(row)) ? `. ${textOf(row)}` : textOf(row)))
    .join(' ')
    .replace(/^.*?\bingredients?\s*[:;.]\s*/i, '')
    .replace(/-\s(?=\p{Ll})/gu, '')
    .replace(/[\s.]*\. /g, '. ');
  // Without its end, the list may lack an allergen.
  const isComplete = /[.)]\W*$/.test(text) || end > 0;
  return isComplete && isSure(list) ? text.trim() : undefined;
}

/** An amount in grams. The unit "g" is often read as a 9: "8g" as "89". */
const GRAMS = /[^\d%\n]{0,12}?(\d+(?:[.,]\d+)?)\s?(mg|g|[9q¢](?!\d))/.source;

const AMOUNTS: Record<Exclude<Nutrient, 'Calories'>, string> = {
  'Saturated Fat': String.raw`\bsaturate(?:d(?: fat)?|s)`,
  Fat: String.raw`(?<!saturated |trans |sat\. )\bfat\b(?!,? of which)`,
  Carbohydrates: String.raw`\bcarb(?:ohydrates?|s|\.)?`,
  Fiber: String.raw`\bfib(?:er|re)`,
  Sugar: String.raw`(?<!added )\bsugars?\b(?! alcohol)`,
  Protein: String.raw`\bprotein`,
  Sodium: String.raw`\bsodium`,
};

const WEIGHT = /[^()]{0,40}\(?\b(\d+(?:\.\d+)?)\s?(?:g|ml|9)\b/.source;
// "8 servings per container" can stand beside the package's own weight.
const SERVING_SIZE = new RegExp(String.raw`\bserving size${WEIGHT}`, 'i');
const SERVING = new RegExp(String.raw`\bserving${WEIGHT}`, 'i');

const isCloseTo = (one: number, other: number) =>
  Math.abs(one - other) < Math.max(20, other * 0.25);

/** Reads the nutrition table. Misread amounts don't make the printed calories. */
function nutritionIn(text: string): PackageBack['nutrition'] {
  const [, calories] =
    text.match(/\bcalories\D{0,15}(\d{1,4})\b|(\d{1,4})\s?kcal/i)?.filter(Boolean) ?? [];
  const [, serving] = text.match(SERVING_SIZE) ?? text.match(SERVING) ?? [];
  const isPer100 = /\bper 100\s?(g|ml)/i.test(text);
  const grams = Object.entries(AMOUNTS).flatMap(([name, form]) => {
    const [, amount, unit] = text.match(new RegExp(form + GRAMS, 'i')) ?? [];
    return amount ? [[name, Number(amount.replace(',', '.')) / (unit === 'mg' ? 1000 : 1)]] : [];
  });
  const perServing = { ...Object.fromEntries(grams), Calories: Number(calories) };
  const { Fat = 0, Carbohydrates = 0, Protein = 0 } = perServing;
  const servingInGrams = isPer100 ? 100 : Number(serving);
  const isTrue = isCloseTo(9 * Fat + 4 * (Carbohydrates + Protein), perServing.Calories);
  return isTrue && servingInGrams > 0 ? { servingInGrams, perServing } : undefined;
}

/** Joins the cells of a table, whose columns were read one by one. */
function tableRows(rows: Row[]) {
  const lines: Row[] = [];
  for (const row of rows.toSorted((a, b) => a.words[0].left - b.words[0].left)) {
    const [first] = row.words;
    const line = lines.find(
      ({ words: [start] }) =>
        Math.abs(middleOf(start) - middleOf(first)) < (first.bottom - first.top) / 2,
    );
    if (line) line.words.push(...row.words);
    else lines.push({ words: [...row.words] });
  }
  return lines.sort((a, b) => middleOf(a.words[0]) - middleOf(b.words[0]));
}

export const packageBackIn = (rows: Row[]): PackageBack => ({
  ingredients: ingredientsIn(rows),
  nutrition: nutritionIn(tableRows(rows).map(textOf).join('\n')),
});
