// Prints what the receipts and recipes in a folder of photos say, as JSON. "receipt-07-1.jpg" and
// "receipt-07-2.jpg" show one long receipt.
//   npm run photos -w backend -- FOLDER
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { receiptIn } from './receipts/receipt.ts';
import { recipeIn } from './recipePage.ts';
import { pageRows, receiptRows } from './rowsOfPhotos.ts';
import { stopReading } from './words.ts';

const folder = process.argv[2];
const names = readdirSync(folder)
  .filter(name => /\.(jpe?g|png|webp)$/i.test(name))
  .sort();
const papers = Map.groupBy(names, name =>
  name.replace(/\.\w+$/, '').replace(/^(\D+-\d+)-\d+$/, '$1'),
);

const answers: Record<string, unknown> = {};
for (const [name, files] of papers) {
  const photos = files.map(file => readFileSync(join(folder, file)));
  const rows = await (name.startsWith('recipe') ? pageRows : receiptRows)(photos);
  answers[name] = name.startsWith('recipe') ? recipeIn(rows) : receiptIn(rows);
}
console.log(JSON.stringify(answers, null, 1));
await stopReading();
