import { readFileSync } from 'node:fs';

/** Returns the lines of a text file in this folder, without its comments. */
export const linesOf = (file: string) =>
  readFileSync(new URL(`../data/${file}`, import.meta.url), 'utf8')
    .split('\n')
    .filter(line => line.trim() && !line.startsWith('#'));

/** Returns the parts of a list that is separated by commas. */
export const listOf = (text = '') =>
  text
    .split(',')
    .map(part => part.trim())
    .filter(Boolean);

type Section = { heading: string; lines: string[] };

/** Returns the lines of a text file below their headings, which stand in brackets. */
export function sectionsOf(file: string) {
  const sections: Section[] = [];
  for (const line of linesOf(file)) {
    const [, heading] = line.match(/^\[(.+)\]$/) ?? [];
    if (heading) sections.push({ heading, lines: [] });
    else sections.at(-1)?.lines.push(line);
  }
  return sections;
}
