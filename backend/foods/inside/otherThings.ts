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
    };
  }),
);

const linesAbout = ({ name, section }: Food) =>
  LINES.filter(({ foods }) => foods.includes(name) || foods.includes(`/${section.subcategory}`));

/**
 * Returns whether a product is the thing that a line of a recipe asks for, and not another one of
 * the same food: dark for white chocolate, or a fresh fillet for canned salmon.
 */
export const isSameThing = memoize((line: string, title: string): boolean => {
  const food = foodOfProduct(title)?.food;
  const [asked, sold] = [plainWholeLine(line), title].map(plainWording);
  return (food ? linesAbout(food) : []).every(({ sorts, isUnaskedToo }) => {
    const sort = sorts.find(wordings => wordings.test(asked));
    return sort ? sort.test(sold) : !isUnaskedToo || !sorts.some(wordings => wordings.test(sold));
  });
});
