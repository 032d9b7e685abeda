import { db } from '../../core/database/database.ts';
import { foodWithName } from './catalog.ts';
import { contentsOfLine } from './contentsOfLine.ts';
import { contentsOfPackage } from './labels.ts';

/** Makers spell well, but people also buy "yogurt with wallnuts". */
const contentsOfNote = (note: string, food: string | null) =>
  contentsOfLine(note, food ? foodWithName(food) : undefined).contained;

/** Returns what a product may contain. `isNote` means that a household has written its name. */
const contentsOf = (
  productName: string,
  isNote: number,
  food: string | null,
  ingredients: string | null,
) => [
  ...contentsOfPackage(productName, food ?? '', ingredients),
  ...(isNote ? contentsOfNote(productName, food) : []),
];

// Reading thousands of titles takes long. So the database calls this whenever a product is written,
// and stores the contents with it: see `products/tables.ts`.
db.function('contentsOf', { deterministic: true, varargs: true }, (...product) =>
  JSON.stringify([...new Set(contentsOf(...(product as Parameters<typeof contentsOf>)))]),
);
