import { linesOf } from './textFiles.ts';

/** The full words for the short ones in `receipts.txt`. */
export const SHORT_FORMS: ReadonlyMap<string, string> = new Map(
  linesOf('receipts.txt').map(line => line.split(': ') as [string, string]),
);
