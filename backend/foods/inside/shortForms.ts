import { linesOf, listOf } from './textFiles.ts';

/** The full words for the short ones in `receipts.txt`, the most likely first. */
const FULL_FORMS: ReadonlyMap<string, readonly string[]> = new Map(
  linesOf('receipts.txt').map(line => {
    const [short, full] = line.split(': ');
    return [short, listOf(full)];
  }),
);

export const fullFormsOf = (short: string): readonly string[] => FULL_FORMS.get(short) ?? [];
