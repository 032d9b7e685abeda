import { memoize } from '../../core/memoize.ts';
import type { Food } from './catalog.ts';
import { plainWording } from './claims.ts';
import { plainWholeLine } from './phrases.ts';
import { foodOfProduct } from './productTitles.ts';
import { listOf, sectionsOf } from './textFiles.ts';

/** The lines of `otherThings.txt`, whose beginning explains them. */
const LINES = sectionsOf('otherThings.txt').flatMap(({ heading, lines }) =>
  lines.map(line => {
    const [foods, sorts] = line.split(': ');
    return {
      foods: listOf(foods),
      sorts: sorts.split(' | ').map(wordings => new RegExp(`\\b(${wordings})\\b`)),
      isUnaskedToo: heading === 'in any case',
      isOnlyInShops: heading === 'if asked for in a shop',
    };
  }),
);

const linesAbout = ({ name, section }: Food) =>
  LINES.filter(({ foods }) => foods.includes(name) || foods.includes(`/${section.subcategory}`));

const comparison = (isInShop: boolean) =>
  memoize((line: string, title: string): boolean => {
    const food = foodOfProduct(title)?.food;
    const [asked, sold] = [plainWholeLine(line), title].map(plainWording);
    const lines = food ? linesAbout(food) : [];
    return lines.every(({ sorts, isUnaskedToo, isOnlyInShops }) => {
      if (isOnlyInShops && !isInShop) return true;
      const sort = sorts.find(wordings => wordings.test(asked));
      return sort ? sort.test(sold) : !isUnaskedToo || !sorts.some(wordings => wordings.test(sold));
    });
  });

/**
 * Returns whether a product of a shop is the thing that a line of a recipe asks for, and not another
 * one of the same food: dark for white chocolate, or a fresh fillet for canned salmon.
 */
export const isSameThing = comparison(true);

/** Returns whether a product that people have chosen themselves may be that thing. */
export const mayBeSameThing = comparison(false);
