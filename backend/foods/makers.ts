import { linesOf, listOf } from './textFiles.ts';

const written = linesOf('makers.txt')
  .flatMap(listOf)
  .map(name => name.replace("'", "['’]?"))
  .join('|');
const MAKERS = new RegExp(`\\b(${written})\\b`, 'gi');

/** Leaves out makers whose names contain a food. */
export const withoutMakers = (title: string) => title.replace(MAKERS, ' ');
