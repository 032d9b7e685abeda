import { crc32 } from 'node:zlib';
import { inParts } from '../../core/processes/inParts.ts';
import { type Content, foodWithName } from './catalog.ts';
import { contentsOfLine } from './contentsOfLine.ts';
import { contentsOfPackage } from './labels.ts';

// A household can have thousands of products in its pantry, each of which is read anew when
// the server has started.

type Titled = {
  id: number;
  productName: string;
  /** Whether a household has written the name itself. */
  isNote: number;
  food: string | null;
  ingredients: string | null;
};

const remembered = new Map<number, { text: number; contents: readonly Content[] }>();

const MOST_REMEMBERED = 100_000;

/** So many are read without letting others go first. */
const FEW = 500;

const textOf = ({ productName, isNote, food, ingredients }: Titled) =>
  crc32(`${productName}\n${isNote}\n${food}\n${ingredients}`);

/** Makers spell well, but people also buy "yogurt with wallnuts". */
const contentsOfNote = (note: string, food: string | null) =>
  contentsOfLine(note, food ? foodWithName(food) : undefined).contained;

function read(product: Titled) {
  const { id, productName, isNote, food, ingredients } = product;
  if (remembered.size >= MOST_REMEMBERED) remembered.clear();
  const contents = [
    ...contentsOfPackage(productName, food ?? '', ingredients),
    ...(isNote ? contentsOfNote(productName, food) : []),
  ];
  remembered.set(id, { text: textOf(product), contents });
  return contents;
}

/** Returns each product with what it may contain. */
export function withContents<Product extends Titled>(products: Product[]) {
  const known = (product: Product) => {
    const found = remembered.get(product.id);
    return found?.text === textOf(product) ? found.contents : undefined;
  };
  const found = products.map(known);
  const unread = products.filter((_, index) => !found[index]);
  if (unread.length > FEW) inParts(unread, read);
  return products.map((product, index) => ({
    ...product,
    contents: found[index] ?? known(product) ?? read(product),
  }));
}
