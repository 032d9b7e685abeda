import { NO_BRAND, NONE } from 'backend/schema/words';
import { useRef, useState } from 'react';
import { track } from '../core/analytics/track';
import { request } from '../core/data/send';
import type { RouteParams } from '../core/navigation/routeParams';
import { expectSuccess } from '../core/toast/failures';
import { getProductQuantityObj } from '../core/utils/productSize';
import { readAmount } from '../core/utils/units';
import {
  CREATE_PRODUCT_MUTATION,
  EDIT_PRODUCT_DETAILS_MUTATION,
} from './catalog/productEditingCatalog';

/** The units in which people can enter the size of a package. */
export const OFFERED_UNITS = ['gram', 'milliliter', 'ounce', 'pound', 'fluid ounce', 'liter'];

const UNIT_BY_ABBREVIATION: Record<string, string | undefined> = {
  oz: 'ounce',
  lb: 'pound',
  lbs: 'pound',
  'fl oz': 'fluid ounce',
};

type Params = NonNullable<RouteParams['CreateProductContainer']>;
type EditedProduct = NonNullable<Params['product']>;
export type ProductDetails = {
  name: string;
  brand: string;
  /** Undefined until the user types something. */
  weight?: string;
  unit: string;
};

/** Returns the size as it was entered. Other screens convert it to US units, and round it. */
function sizeIn(product: EditedProduct) {
  const { weight, defaultUnit } = product;
  const entered = OFFERED_UNITS.find(name => name === defaultUnit?.name);
  if (weight && entered) return { weight: String(weight), unit: entered };
  const { value, unit } = getProductQuantityObj(product);
  return { weight: String(value || weight || ''), unit: UNIT_BY_ABBREVIATION[unit] ?? '' };
}

const detailsOf = (product: EditedProduct): ProductDetails => ({
  name: product.productName,
  brand: product.brand === NO_BRAND ? '' : (product.brand ?? ''),
  ...sizeIn(product),
});

function sizeOf({ weight, unit }: ProductDetails) {
  if (weight) return { unit, weight: readAmount(weight) };
  return { unit, weight: weight === undefined && unit && unit !== NONE ? 0 : null };
}

/** The name, brand and size of a new or existing product, while the user edits them. */
export function useProductDetails({ product, ...creation }: Params) {
  const [details, setDetails] = useState<ProductDetails>(
    product ? detailsOf(product) : { name: '', brand: '', unit: '' },
  );
  const [isEdited, setEdited] = useState(false);
  // The size may be a converted and rounded one, so it is only sent when the user has changed it.
  const [isSizeEdited, setSizeEdited] = useState(false);
  // Set when the product has been created, so that a second attempt doesn't create another one.
  const productId = useRef(product?.id);
  /** True if the household has known the product's barcode already, perhaps from another device. */
  const wasKnown = useRef(false);

  const create = async () => {
    const { barcodeScanUpc, pantryCategoryId } = creation;
    const { createPurchase = false, createSlItem = false } = creation;
    const answer = await request(CREATE_PRODUCT_MUTATION, {
      productName: details.name,
      brand: details.brand,
      ...sizeOf(details),
      barcodeScanUpc,
      createPurchase,
      pantryCategoryId,
      createSlItem,
    });
    if (!barcodeScanUpc) track('CREATE_NEW_PRODUCT_WITHOUT_BARCODE');
    expectSuccess(answer);
    wasKnown.current = answer?.isNew === false;
    return answer?.product?.id;
  };

  const edit = async (id: string) => {
    const answer = await request(EDIT_PRODUCT_DETAILS_MUTATION, {
      productId: id,
      productName: details.name,
      brand: details.brand,
      ...(isSizeEdited && sizeOf(details)),
    });
    expectSuccess(answer);
  };

  const change = (changes: Partial<ProductDetails>) => {
    setDetails(latest => ({ ...latest, ...changes }));
    setEdited(true);
    if ('weight' in changes || 'unit' in changes) setSizeEdited(true);
  };

  return {
    details,
    isEdited,
    productId,
    wasKnown,
    change,
    async save() {
      if (!productId.current) productId.current = await create();
      else if (isEdited) await edit(productId.current);
      if (!productId.current) throw new Error('The new product came without its id');
      setEdited(false);
      setSizeEdited(false);
      return productId.current;
    },
  };
}
