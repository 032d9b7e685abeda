// Prints what the receipts and recipes in a folder of photos say, as JSON. "receipt-07-1.jpg" and
// "receipt-07-2.jpg" show one long receipt.
//   npm run photos -w backend -- FOLDER
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Row } from './letters/words.ts';
import { pageRows, receiptIn, receiptRows, recipeIn } from './photoReaders.ts';

const folder = process.argv[2];
const names = readdirSync(folder)
  .filter(name => /\.(jpe?g|png|webp)$/i.test(name))
  .sort();
const papers = Map.groupBy(names, name =>
  name.replace(/\.\w+$/, '').replace(/^(\D+-\d+)-\d+$/, '$1'),
);

const answers: Record<string, unknown> = {};
for (const [name, files] of papers) {
  const isRecipe = name.startsWith('recipe');
  const sections: Row[][] = [];
  for (const file of files) {
    sections.push(await (isRecipe ? pageRows : receiptRows)(join(folder, file)));
  }
  answers[name] = isRecipe ? recipeIn(sections) : receiptIn(sections);
}
console.log(JSON.stringify(answers, null, 1));
