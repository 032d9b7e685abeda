import { sectionsOf } from './textFiles.ts';

/** The groups of `wording.txt`, which explains them. */
const GROUPS = new Map(
  sectionsOf('wording.txt').map(({ heading, lines }) => [
    heading,
    lines.map(line => line.split(' => ')),
  ]),
);

function wordingsOf(group: string) {
  const wordings = GROUPS.get(group);
  if (!wordings) throw new Error(`wording.txt has no group "${group}"`);
  return wordings;
}

/**
 * Returns a function that replaces the wordings of a group by what is meant: "romas" by "roma
 * tomatoes".
 */
export function plainerWording(group: string) {
  const wordings = wordingsOf(group).map(
    ([written, meant = ' ']) => [new RegExp(written, 'gi'), meant] as const,
  );
  return (text: string) => wordings.reduce((rest, wording) => rest.replace(...wording), text);
}

/** Returns an expression that finds lines which begin in one of the ways of a group. */
export const beginningAsIn = (group: string) =>
  new RegExp(
    `^\\W*(${wordingsOf(group)
      .map(([written]) => written)
      .join('|')})`,
    'i',
  );

/** Returns the parts of a text that are worded in one of the ways of a group. */
export const partsWordedAsIn = (group: string, text: string) =>
  wordingsOf(group).flatMap(([written]) => text.match(new RegExp(written, 'gi')) ?? []);
