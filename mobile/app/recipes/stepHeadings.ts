import type { Maybe } from '../core/utils/maybe';
import { pluralize } from '../core/utils/units';

/** Returns a heading for each step; undefined where the step continues a section. */
export function getStepHeadings(steps: readonly { node: { section?: Maybe<string> } }[]) {
  const sections = steps.map(({ node }) => node.section?.toUpperCase() ?? '');
  const lastSectioned = sections.findLastIndex(section => section !== '');
  let shown: string | undefined;
  return sections.map((section, index) => {
    let heading: string | undefined = section;
    if (lastSectioned < 0)
      heading = index === 0 ? pluralize(steps.length, 'STEP', true) : undefined;
    else if (!section && index === 0) heading = 'START WITH';
    else if (!section) heading = index > lastSectioned ? 'FINISH WITH' : undefined;
    if (!heading || heading === shown) return undefined;
    shown = heading;
    return heading;
  });
}
