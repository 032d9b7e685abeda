import { useState } from 'react';
import { Keyboard } from 'react-native';
import { CHANGE_CART_LOCATION_MUTATION } from '../carts/catalog/cartChangesCatalog';
import type { ShoppingCartNode } from '../carts/catalog/cartsCatalog';
import { readCart } from '../carts/readCart';
import { readNow, readOnce } from '../core/data/read';
import { send } from '../core/data/send';
import {
  DELIVERY_ADDRESSES_QUERY,
  SAVE_USER_DELIVERY_ADDRESS_MUTATION,
} from '../core/location/locationCatalog';
import { showFailure } from '../core/toast/failures';
import type { Maybe } from '../core/utils/maybe';
import { capitalizeEveryWordInString } from '../core/utils/text';
import { alert } from '../platform/controls/alert';
import { CLOSEST_STORE_LOCATION_QUERY, ZIP_INFO_QUERY } from '../stores/catalog/storesCatalog';

export type DeliveryAddress = {
  id: string;
  addressLine1?: Maybe<string>;
  addressLine2?: Maybe<string>;
  city?: Maybe<string>;
  state?: Maybe<string>;
  zipCode?: Maybe<{ zipCode?: Maybe<string> }>;
  instructions?: Maybe<string>;
};

const textsOf = (address?: DeliveryAddress) => ({
  street: address?.addressLine1 ?? '',
  apt: address?.addressLine2 ?? '',
  zipCode: address?.zipCode?.zipCode ?? '',
  instructions: address?.instructions ?? '',
});
type Texts = ReturnType<typeof textsOf>;
type Field = keyof Texts;

type Place = { city: string; state: string };

async function findPlace(zipCode: string): Promise<Place | undefined> {
  const { zipCodeInfo } = await readOnce(ZIP_INFO_QUERY, { zipCode });
  const { city, state } = zipCodeInfo ?? {};
  return city ? { city: capitalizeEveryWordInString(city), state: state ?? '' } : undefined;
}

async function findClosestBranch(address: string, storeId: string) {
  return (await readOnce(CLOSEST_STORE_LOCATION_QUERY, { address, storeId })).closestStoreLocation;
}

const saveAddress = (texts: Texts, place: Place, addressId?: string) =>
  send(
    SAVE_USER_DELIVERY_ADDRESS_MUTATION,
    {
      ...place,
      addressLine1: texts.street,
      addressLine2: texts.apt,
      zipCode: texts.zipCode,
      instructions: texts.instructions,
      addressId,
    },
    ({ ok }) => ok,
  );

/** Finds the place of the typed ZIP code. */
function usePlaceOf(zipCode: string, saved?: DeliveryAddress) {
  // Keeps all answers, because they may arrive in another order than the user typed the codes.
  const [places, setPlaces] = useState<ReadonlyMap<string, Place | undefined>>(
    () => new Map(saved && [[zipCode, { city: saved.city ?? '', state: saved.state ?? '' }]]),
  );
  const [isFindingPlace, setFindingPlace] = useState(false);

  async function checkZipCode() {
    if (!zipCode.trim()) return;
    setFindingPlace(true);
    try {
      const found = await findPlace(zipCode);
      setPlaces(known => new Map(known).set(zipCode, found));
    } catch (error) {
      showFailure(error);
    }
    setFindingPlace(false);
  }

  const place = places.get(zipCode);
  return { place, isInvalid: places.has(zipCode) && !place, isFindingPlace, checkZipCode };
}

/** Holds the fields of the delivery address, checks the ZIP code, and saves the address. */
export function useDeliveryForm(saved?: DeliveryAddress) {
  const [texts, setTexts] = useState(() => textsOf(saved));
  const [changed, setChanged] = useState<ReadonlySet<Field>>(new Set());
  const [streetError, setStreetError] = useState<string>();
  const [isSaving, setSaving] = useState(false);
  const { place, isInvalid, isFindingPlace, checkZipCode } = usePlaceOf(texts.zipCode, saved);
  const errors: Partial<Record<Field, string>> = {
    street: streetError,
    zipCode: isInvalid ? 'INVALID ZIP CODE' : undefined,
  };

  const change = (field: Field) => (text: string) => {
    setTexts(known => ({ ...known, [field]: text }));
    setChanged(known => new Set(known).add(field));
    if (field === 'street') setStreetError(undefined);
  };

  /**
   * Moves the cart to the branch closest to the address. Resolves to false when no branch serves
   * it.
   */
  async function moveToClosestBranch(cart: ShoppingCartNode, { city, state }: Place) {
    const address = [texts.street, city, state].join(', ');
    const closest = await findClosestBranch(address, cart.store.id);
    if (!closest?.valid) {
      setStreetError(closest?.message ?? 'INVALID ADDRESS');
      return false;
    }
    if (!closest.storeLocation) {
      alert('', closest.message ?? '');
      return false;
    }
    const locationId = closest.storeLocation.id;
    if (locationId === cart.storeLocation?.id) return true;
    return !!(await send(CHANGE_CART_LOCATION_MUTATION, { cartId: cart.id, locationId }));
  }

  /** Resolves to false when something wasn't saved. */
  async function save(cart: ShoppingCartNode) {
    if (changed.size === 0) return true;
    if (!place) return false;
    Keyboard.dismiss();
    setSaving(true);
    try {
      if (changed.has('street') && !(await moveToClosestBranch(cart, place))) return false;
      if (!(await saveAddress(texts, place, saved?.id))) return false;
      await Promise.all([readNow(DELIVERY_ADDRESSES_QUERY), readCart(cart.id)]);
      return true;
    } catch (error) {
      showFailure(error);
      return false;
    } finally {
      setSaving(false);
    }
  }

  const isComplete = !!texts.street.trim() && !streetError && !!texts.zipCode.trim() && !!place;
  return {
    texts,
    errors,
    place,
    isFindingPlace,
    isSaving,
    isComplete,
    change,
    checkZipCode,
    save,
  };
}
