import { inFigures } from '../amounts/numbers.ts';
import type { CoreIngredient } from '../products/tables.ts';
import { isBoughtByNumber, isSoldInCans } from './measureOfOne.ts';

/** "18 ct eggs", "eggs 18 count" */
const COUNT = /(?<=\d)[ -]?(ct|count)\b\.?/i;
/** "12 pack cola", "six pack of beer", "2 12-packs", but "1 pack of bacon" */
const NUMBER_IN_PACK = '([3-9]|\\d\\d|four|six|eight|ten|twelve)';
const PACK_OF = new RegExp(`\\b${NUMBER_IN_PACK}[ -]?(?:pack|pk)\\b\\.?`, 'i');
const SEVERAL_PACKS = new RegExp(
  `\\b(\\d+|two|three) (?=${NUMBER_IN_PACK}[ -]?packs?\\b)(.*?pack)s?`,
  'i',
);

/**
 * Writes a pack of something that is also sold singly as a number of it: "12 pack coke" are 12
 * cans.
 */
export function withoutPacks(text: string, food?: CoreIngredient) {
  const isSingly = isBoughtByNumber(food?.id ?? null);
  const single =
    isSingly || isSoldInCans(food?.name)
      ? text
          .replace(
            SEVERAL_PACKS,
            (_, number: string, _size: string, pack: string) => `${inFigures(number)}x ${pack}`,
          )
          .replace(PACK_OF, (_, number: string) => `${inFigures(number)}x`)
      : text;
  return isSingly ? single.replace(COUNT, '') : single;
}

/** Returns what is in a pack: "6-pack of sparkling water". */
export const contentOfPack = (text: string) =>
  text.replace(new RegExp(`^${PACK_OF.source} (?:of )?`, 'i'), '');

/** Returns whether a text only tells the size of a pack: "yogurt 4 pack". */
export const isSizeOfPack = (text: string, food?: CoreIngredient) =>
  PACK_OF.test(text) && withoutPacks(text, food) === text;
