import type { Maybe } from '../core/utils/maybe';

type Sectioned = { section?: Maybe<string> };

const sectionOf = ({ section }: Sectioned) => section ?? '';

/**
 * Sorts ingredients by the section of the recipe that they belong to, such as the dough or the
 * sauce. The sections come in the order of the steps, or by name if the steps have no sections.
 */
export function inSectionOrder<Line extends Sectioned>(
  lines: readonly Line[],
  steps: readonly Sectioned[],
) {
  const sectionsOfSteps = steps.map(sectionOf).filter(Boolean);
  const order = sectionsOfSteps.length > 0 ? sectionsOfSteps : lines.map(sectionOf).sort();
  const placeOf = (line: Line) => {
    const place = order.indexOf(sectionOf(line));
    return place < 0 ? order.length : place;
  };
  return [...lines].sort((one, other) => placeOf(one) - placeOf(other));
}
