import { capitalize, inSmallLetters } from '../core/capitals.ts';
import { changed } from '../core/changes/events.ts';
import { changeRow, transaction } from '../core/database/database.ts';
import type { Context, User } from '../core/graphql/context.ts';
import { fetchPublic } from '../core/web/publicAddress.ts';
import { keepPicture } from '../core/web/storedPictures.ts';
import type { Amounts } from '../nutrition/nutrients.ts';
import { saveNutrition } from '../nutrition/productNutrition.ts';
import { sizeIn } from '../photos/labels/sizeIn.ts';
import { plainBarcode, productByBarcode } from '../products/barcodes.ts';
import { isGlobalBarcode } from '../products/globalBarcodes.ts';
import { addLookedUpProduct } from '../products/newProducts.ts';
import { existingProduct } from '../products/productAccess.ts';
import { kindOfTitle } from '../products/productDetails.ts';
import { factsOfPackage, type PackageFacts } from './openFoodFacts.ts';
import { packageText, SOURCE } from './packageTexts.ts';

const LONGEST_NAME = 100;
const LONGEST_INGREDIENTS = 5000;
const MOST_BYTES_OF_PICTURE = 2_000_000;
/** In grams or millilitres. What is larger was mistyped. */
const HEAVIEST = 50_000;
const HEAVIEST_SERVING = 2000;

const textIn = (fact: unknown) => (typeof fact === 'string' ? fact.trim() : '');
const readable = (fact: unknown) => packageText(textIn(fact));

/** Returns a number, unless it is more than any package says. */
function numberIn(fact: unknown, most: number) {
  const number = Number.parseFloat(String(fact));
  return number >= 0 && number <= most ? number : undefined;
}

/** Returns the size as the package prints it, except for several small ones in a large one. */
function sizeOf({ quantity, product_quantity: total }: PackageFacts) {
  const printed = textIn(quantity);
  const { weight, unit } = sizeIn(printed);
  if (numberIn(weight, HEAVIEST) && !/\d\s*[x×]/i.test(printed)) return { weight, unit };
  const inGrams = numberIn(total, HEAVIEST);
  return inGrams ? { weight: inGrams, unit: 'gram' } : {};
}

/** Returns the kind of food by the most exact category that names one: "en:whole-milks". */
const kindByCategory = ({ categories_tags: tags }: PackageFacts) =>
  (Array.isArray(tags) ? tags.map(textIn) : [])
    .filter(tag => tag.startsWith('en:'))
    .toReversed()
    .map(tag => kindOfTitle(tag.slice(3).replaceAll('-', ' ')))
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

/** Pure fat has 900 kilocalories in 100 grams. */
const MOST_CALORIES = 950;

function amountsIn({ nutriments }: PackageFacts): Amounts {
  const facts = Object(nutriments) as Record<string, unknown>;
  const amounts = Object.entries(COLUMNS).map(([name, column]) => [
    name,
    numberIn(facts[`${column}_100g`], name === 'Calories' ? MOST_CALORIES : 100),
  ]);
  return Object.fromEntries(amounts.filter(([, amount]) => amount !== undefined));
}

/** The product shouldn't wait for its picture. */
async function addPicture({ householdId }: User, productId: number, address: string) {
  const url = URL.parse(address);
  if (!url) return;
  try {
    const { body } = await fetchPublic(url, MOST_BYTES_OF_PICTURE);
    changeRow('products', productId, { largeImageFile: await keepPicture(body) });
    changed(householdId, 'pantry');
  } catch {
    // The product then keeps the picture of its food.
  }
}

function keep(user: User, barcode: string, facts: PackageFacts) {
  const name = readable(facts.product_name_en) || readable(facts.product_name);
  if (!name) return;
  const brand = readable(facts.brands).split(',')[0].slice(0, LONGEST_NAME);
  const id = transaction(() => {
    const id = addLookedUpProduct(barcode, {
      productName: capitalize(inSmallLetters(name)).slice(0, LONGEST_NAME),
      brand: brand ? inSmallLetters(brand) : null,
      ...sizeOf(facts),
    });
    const product = existingProduct(user, id);
    const kind = product.coreIngredientId ? undefined : kindByCategory(facts);
    changeRow('products', id, {
      ...(kind && { ...kind, foodIsChosen: true }),
      ingredients: readable(facts.ingredients_text_en).slice(0, LONGEST_INGREDIENTS) || null,
      description: SOURCE,
    });
    const in100Grams = amountsIn(facts);
    const grams = numberIn(facts.serving_quantity, HEAVIEST_SERVING) || 100;
    if (in100Grams.Calories !== undefined) saveNutrition(product, { grams, in100Grams });
    return id;
  });
  addPicture(user, id, textIn(facts.image_front_url));
  return existingProduct(user, id);
}

/**
 * Returns the product with this barcode. A package that is new here is looked up. If that fails,
 * the product may exist nevertheless.
 */
export async function productOfPackage(context: Context, text: string) {
  const known = productByBarcode(context.requireUser(), text);
  const barcode = plainBarcode(text);
  if (known || !isGlobalBarcode(barcode)) return { product: known, lookUpFailed: false };
  let facts: PackageFacts | undefined;
  let lookUpFailed = false;
  try {
    facts = await factsOfPackage(context, barcode);
  } catch (error) {
    lookUpFailed = true;
    console.error(`Open Food Facts can't be asked now: ${(error as Error).message}`);
  }
  const user = context.renewUser();
  // Somebody else may have scanned it in the meantime.
  const product = productByBarcode(user, barcode) ?? (facts && keep(user, barcode, facts));
  return { product, lookUpFailed };
}
