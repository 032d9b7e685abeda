import { UNITS_OF_SHOPS, withUnitsSpelled } from '../amounts/misspeltUnits.ts';
import { beginsWithLength, withRemark, withUnitAtEnd } from '../amounts/terms.ts';
import { termsInText } from '../amounts/termsInText.ts';
import type { Told } from '../amounts/told.ts';
import { withoutErrand } from '../foods/whichFood.ts';
import { coreIngredientOfNote } from '../products/storedFoods.ts';
import { withoutPacks } from './multipacks.ts';
import { COUNTED_IN_NAMES, TIMES } from './typedAmount.ts';

// Lists tell amounts anywhere: "3 cans black beans (15 oz)", "penne 2 x 500 g", "eggs 12".

const ASIDE = / ?\(([^()]*)\)/g;

/** Reads remarks in the middle: "2 packages cream cheese (8 oz) for Sam". */
function withAsides(told: Told, text: string): [Told, rest: string] {
  let known = told;
  const rest = text.replace(ASIDE, (all, aside: string) => {
    const more = withRemark(known, aside);
    known = more ?? known;
    return more ? '' : all;
  });
  return [known, rest];
}

/** Other things that people call a package: "2 balls of mozzarella" */
const PACKAGES =
  /(?<=\b(?:\d+|an?|two|three|four) )(?:ball|basket|log|pot|punnet|tray|tube|wheel)s?(?= (?:of )?[a-z]{3}|$)/i;

/** "$3", "2/$5", "3.99", "@ 1.99/lb", but not "1.89 l". Nobody buys 3.99 packages. */
const PRICE =
  /(?:^|[ (])(?:@ ?|for )?(?:\d+ ?\/ ?)?(?:\$ ?\d+(?:\.\d\d)?|\d*\.\d9(?! ?(?:lbs?|pounds?|oz|ounces?|k?g|m?l|lit(?:er|re)s?|qts?|quarts?)\b))(?: ?(?:\/|per|an?) ?[a-z]+| ea(?:ch)?\b)?(?=$|[ ),])/i;

/** Returns everything that a typed text tells of its amount, and the rest of the text. */
export function typedTerms(written: string): { told: Told; rest: string } {
  const [price] = written.match(PRICE) ?? [];
  if (price) {
    const { told, rest } = typedTerms(written.replace(price, ''));
    return { told, rest: `${rest} ${price.trim()}` };
  }
  const text = withoutErrand(written);
  if (beginsWithLength(text)) return { told: {}, rest: text };
  const [, number, name] = text.match(/^(\d+ )(.*)$/) ?? [];
  // "9 grain bread x2"
  if (number && COUNTED_IN_NAMES.test(name) && TIMES.test(name)) {
    const { told, rest } = typedTerms(name);
    return { told, rest: number + rest };
  }
  const ofOne = withoutPacks(text, coreIngredientOfNote(text));
  const { told, rest } = termsInText(
    withUnitsSpelled(ofOne, UNITS_OF_SHOPS).replace(PACKAGES, 'package'),
  );
  const [all, named] = withAsides(told, rest);
  const [counted, title] = withUnitAtEnd(all, named.trim());
  // "Apples, 6, green"
  return { told: counted, rest: title.replace(/ +(?=,)/g, '') };
}
