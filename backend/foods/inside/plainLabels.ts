import { withoutElisions } from './otherLanguages.ts';
import { linesOf } from './textFiles.ts';

const ADDITIVES = new Map(
  linesOf('additives.txt').map(line => line.split(': ') as [string, string]),
);

const NUMBERS = new RegExp(
  `(\\b(e|ins)[- ]?|(?<=[(,] ?))(${[...ADDITIVES.keys()].join('|')})(?=[a-z]?( ?[(),;.[]|$))`,
  'gi',
);

/** Names the additives that are told by their numbers: "Colour (E120)". */
const withNamedAdditives = (label: string) =>
  label.replace(NUMBERS, written => ADDITIVES.get(written.replace(/\D/g, '')) ?? written);

const AVOIDED =
  '(milk|dairy|lactose|eggs?|gluten|wheat|soy|soya|soybeans?|(tree ?)?nuts?|peanuts?|fish|(crustacean )?shellfish|crustaceans?|sesame( seeds)?|celery|mustard)( (and|&) (its|their) (products|derivat\\w+))?';

/** "Free from milk, eggs and nuts." In the midst of a sentence, ingredients may follow. */
const FREE_FROM = new RegExp(
  `\\b(free (from|of)|does not contain|contains (no|neither)|without)( any)? ${AVOIDED}((,|,? and|,? n?or| &) ?${AVOIDED})*(?=\\s*([.;)\\n]|,?\\s*$))`,
  'gi',
);

/**
 * Refined oil contains no protein: "coconut fat", "vegetable oils (palm, coconut)", "coconut and/or
 * palm kernel oil". That of peanuts can be cold-pressed.
 */
const COCONUT_IN_OIL =
  /\bcoconut(?= (oil|fat)s?\b)|(?<=\boils? ?[([][^()[\]]*)\bcoconut\b|\bcoconut(?=(,| and| or| and\/or|\/)[^,;.()]* oils?\b)/gi;

/** Returns a list of ingredients in which each part names what is in the product. */
export const plainLabel = (label: string) =>
  withNamedAdditives(withoutElisions(label))
    .replace(FREE_FROM, ' ')
    .replace(COCONUT_IN_OIL, 'vegetable');
