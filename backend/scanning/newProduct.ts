import { changeRow, transaction } from '../core/database/database.ts';
import { changed } from '../core/events.ts';
import type { Context, User } from '../core/graphql/context.ts';
import { fetchPublic } from '../core/web/publicAddress.ts';
import { keepPicture } from '../core/web/uploads.ts';
import type { Amounts } from '../nutrition/nutrients.ts';
import { saveNutrition } from '../nutrition/productNutrition.ts';
import { inSmallLetters } from '../photos/capitals.ts';
import { sizeIn } from '../photos/label.ts';
import { plainBarcode, productByBarcode } from '../products/barcodes.ts';
import { createProduct, kindOfProduct } from '../products/productChanges.ts';
import type { Product } from '../products/tables.ts';
import { factsOfPackage, isGlobalBarcode, type PackageFacts } from './openFoodFacts.ts';

const LONGEST_NAME = 100;
const MOST_BYTES_OF_PICTURE = 2_000_000;

const SOURCE =
  'What is written here comes from <a href="https://world.openfoodfacts.org">Open Food Facts</a>, a free database made by volunteers. Please check allergens on the package.';

/** Returns the size as the package prints it, except for several small ones in a large one. */
function sizeOf({ quantity = '', product_quantity: total }: PackageFacts) {
  const { weight, unit } = sizeIn(quantity);
  if (weight && !/\d\s*[x×]/i.test(quantity)) return { weight, unit };
  return Number(total) > 0 ? { weight: Number(total), unit: 'gram' } : {};
}

/** Returns the kind of food by the most exact category that names one: "en:whole-milks". */
const kindByCategory = ({ categories_tags: tags = [] }: PackageFacts) =>
  tags
    .filter(tag => tag.startsWith('en:'))
    .toReversed()
    .map(tag => kindOfProduct(tag.slice(3).replaceAll('-', ' ')))
    .find(({ coreIngredientId }) => coreIngredientId);

const COLUMNS = {
  Calories: 'energy-kcal',
  Carbohydrates: 'carbohydrates',
  Fiber: 'fiber',
  Sugar: 'sugars',
  Fat: 'fat',
  'Saturated Fat': 'saturated-fat',
  Protein: 'proteins',
  Sodium: 'sodium',
} satisfies Record<keyof Amounts, string>;

function amountsIn({ nutriments = {} }: PackageFacts): Amounts {
  const amounts = Object.entries(COLUMNS).map(([name, column]) => [
    name,
    Number.parseFloat(String(nutriments[`${column}_100g`])),
  ]);
  return Object.fromEntries(amounts.filter(([, amount]) => Number(amount) >= 0));
}

/** The product shouldn't wait for its picture. */
async function addPicture({ householdId }: User, { id }: Product, address = '') {
  const url = URL.parse(address);
  if (!url) return;
  try {
    const { body } = await fetchPublic(url, MOST_BYTES_OF_PICTURE);
    changeRow('products', id, { largeImageFile: await keepPicture(body) });
    changed(householdId, 'pantry');
  } catch {
    // The product then keeps the picture of its food.
  }
}

function keep(user: User, barcode: string, facts: PackageFacts) {
  const name = facts.product_name_en || facts.product_name;
  if (!name?.trim()) return;
  const brand = facts.brands?.split(',')[0].slice(0, LONGEST_NAME);
  const product = transaction(() => {
    const product = createProduct(user, {
      productName: inSmallLetters(name.trim()).slice(0, LONGEST_NAME),
      brand: brand && inSmallLetters(brand),
      barcodeScanUpc: barcode,
      ...sizeOf(facts),
    });
    const kind = product.coreIngredientId ? undefined : kindByCategory(facts);
    changeRow('products', product.id, {
      ...(kind && { ...kind, foodIsChosen: true }),
      ingredients: facts.ingredients_text_en || null,
      description: SOURCE,
    });
    const in100Grams = amountsIn(facts);
    const grams = Number(facts.serving_quantity) || 100;
    if (in100Grams.Calories !== undefined) saveNutrition(product, { grams, in100Grams });
    return product;
  });
  addPicture(user, product, facts.image_front_url);
  return productByBarcode(barcode);
}

/** Returns the product with this barcode. A package that is new here is looked up. */
export async function productOfPackage(context: Context, text: string) {
  const known = productByBarcode(text);
  const barcode = plainBarcode(text);
  if (known || !isGlobalBarcode(barcode)) return known;
  const facts = await factsOfPackage(barcode);
  const user = context.renewUser();
  // Somebody else may have scanned it in the meantime.
  return productByBarcode(barcode) ?? (facts && keep(user, barcode, facts));
}
