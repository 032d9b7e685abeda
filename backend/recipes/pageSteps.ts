import { inShortSteps, withoutNumber } from './listRows.ts';
import { type Data, firstText, isRecord, listOf, oneLine, plain } from './pageText.ts';

/** Splits a long text into steps, because some sites write the whole recipe into one. */
function inSteps(text: string) {
  const numbered = /^(?:step )?1[.):]\s/i.test(text)
    ? text.replace(/(?<!step)\s+(?=(?:step )?\d{1,2}[.):]\s+[A-Z])/gi, '\n')
    : text;
  return numbered.split('\n').map(withoutNumber).filter(Boolean).flatMap(inShortSteps).join('\n');
}

const isStep = (entry: Data) => listOf(entry['@type']).some(type => /Step$/.test(String(type)));

/** Returns the directions, which can be a list of steps, sections with steps, or one long text. */
const directionsIn = (value: unknown): string =>
  listOf(value)
    .map(entry => {
      if (!isRecord(entry)) return inSteps(plain(entry));
      const own = plain(firstText(entry.text) ?? firstText(entry.description));
      const steps = directionsIn(entry.itemListElement ?? entry.steps);
      if (!steps) return inSteps(own || oneLine(firstText(entry.name)));
      if (isStep(entry)) return own || steps.replaceAll('\n', ' ');
      const heading = oneLine(firstText(entry.name));
      return heading ? `# ${heading}\n${steps}` : steps;
    })
    .filter(Boolean)
    .join('\n');

/** The end of a sentence, but not "350 degrees F. Bake" or "2 tbsp. Parmesan" */
const BETWEEN_SENTENCES =
  /(?<=[\p{Ll}\d)][.!])(?<!\b(?:tbsp|tsp|oz|lbs?|mins?|hrs?|approx|pkg)\.) (?=\p{Lu})/u;
const FEWEST_SENTENCES = 4;
const MOST_SENTENCES = 50;

/**
 * Some pages write all steps into one paragraph, in which nobody finds the next one while cooking.
 */
function paragraphInSteps(directions: string) {
  const sentences = directions.includes('\n') ? [] : directions.split(BETWEEN_SENTENCES);
  const areSteps = sentences.length >= FEWEST_SENTENCES && sentences.length <= MOST_SENTENCES;
  return areSteps ? sentences.join('\n') : directions;
}

/** Returns the steps that the data of a page contain, one in each line. */
export const stepsIn = (instructions: unknown) => paragraphInSteps(directionsIn(instructions));
