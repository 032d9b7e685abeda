// Reads the table of all packages that Open Food Facts offers, so that barcodes are known without
// asking it. It is on https://world.openfoodfacts.org/data as en.openfoodfacts.org.products.csv.gz:
//   npm run packages -w backend -- <file> [country, such as united-states]
import { createReadStream } from 'node:fs';
import { createInterface } from 'node:readline';
import { DatabaseSync } from 'node:sqlite';
import { createGunzip } from 'node:zlib';
import { plainBarcode } from '../products/barcodes.ts';
import { isGlobalBarcode } from '../products/globalBarcodes.ts';
import { PACKAGES, type PackageFacts } from './openFoodFacts.ts';

/** The table doesn't tell the language of the ingredients. */
const IN_ENGLISH = /en:(united-states|united-kingdom|ireland|australia|new-zealand)\b/;

type Row = Record<string, string | undefined>;

const factsIn = (row: Row): PackageFacts => ({
  product_name: row.product_name,
  brands: row.brands,
  quantity: row.quantity,
  product_quantity: row.product_quantity,
  ingredients_text_en: IN_ENGLISH.test(row.countries_tags ?? '') ? row.ingredients_text : undefined,
  categories_tags: row.categories_tags?.split(','),
  serving_quantity: row.serving_quantity,
  nutriments: Object.fromEntries(
    Object.entries(row).filter(([column, value]) => column.endsWith('_100g') && value),
  ),
  image_front_url: row.image_url,
});

const PER_TRANSACTION = 10_000;

/** Returns the number of packages that were read. */
export async function readPackages(file: string, country = '') {
  const packages = new DatabaseSync(PACKAGES);
  packages.exec(`PRAGMA journal_mode = WAL;
    CREATE TABLE IF NOT EXISTS packages (barcode TEXT PRIMARY KEY, facts TEXT NOT NULL) WITHOUT ROWID`);
  const add = packages.prepare('INSERT OR REPLACE INTO packages VALUES (?, ?)');
  const source = createReadStream(file);
  const input = file.endsWith('.gz') ? source.pipe(createGunzip()) : source;
  let columns: string[] | undefined;
  let read = 0;
  packages.exec('BEGIN');
  for await (const line of createInterface({ input })) {
    const values = line.split('\t');
    if (!columns) {
      columns = values;
      continue;
    }
    const row: Row = Object.fromEntries(columns.map((column, place) => [column, values[place]]));
    const barcode = plainBarcode(row.code ?? '');
    const isWanted = row.product_name && (row.countries_tags ?? '').includes(country);
    if (!isWanted || !isGlobalBarcode(barcode)) continue;
    add.run(barcode, JSON.stringify(factsIn(row)));
    read += 1;
    if (read % PER_TRANSACTION === 0) packages.exec('COMMIT; BEGIN');
  }
  packages.exec('COMMIT; PRAGMA wal_checkpoint(TRUNCATE)');
  packages.close();
  return read;
}

if (import.meta.main) {
  const [file, country] = process.argv.slice(2);
  if (!file) throw new Error('Please name the downloaded file');
  console.log(`${await readPackages(file, country)} packages are known now`);
}
