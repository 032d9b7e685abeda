import { ANSWERS } from 'backend/schema/answers';
import { type ComponentProps, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import {
  closeAdditionalModal,
  closeModal,
  openAdditionalModal,
  openOptionsModal,
} from '../../core/actions/modalActions';
import { track } from '../../core/analytics/track';
import { client } from '../../core/data/client';
import { readNow, useQuery } from '../../core/data/read';
import { request } from '../../core/data/send';
import { LOCATION_MUTATION, LOCATION_QUERY } from '../../core/location/locationCatalog';
import { NavigationService } from '../../core/navigation/navigationService';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { CARTS_QUERY, type ShoppingCartEdge } from '../catalog/cartsCatalog';
import { SetZipCodeModal } from './SetZipCodeModal';

const MODAL_ID = 'EnterZipModal';
/** Waits until the first sheet has closed. */
const ASK_AGAIN_AFTER_MS = 500;

const BEST_STORE = 'Target';

const bestCart = () =>
  client
    .readQuery({ query: CARTS_QUERY })
    ?.shoppingCarts.edges.find(({ node }) => node.store.name === BEST_STORE);

type ZipSheet = Pick<ComponentProps<typeof SetZipCodeModal>, 'title' | 'buttonText' | 'onCancel'>;

type EnterZipProps = {
  /** Keeps the best cart of the area from opening after a new ZIP code was saved. */
  skipOpenCart?: boolean;
  zipSavedCallback?: () => void;
  /** Opens the sheet above other modals, so that these stay open. */
  shoudlOpenZipInAdditionalModal?: boolean;
};

/**
 * Provides the household's ZIP code, a sheet to change it, and a function that opens a cart after
 * asking for it.
 */
export function useEnterZip({
  skipOpenCart,
  zipSavedCallback,
  shoudlOpenZipInAdditionalModal,
}: EnterZipProps = {}) {
  const { data, error, refetch } = useQuery(LOCATION_QUERY);
  const [loadingSaveZip, setLoadingSaveZip] = useState(false);
  /** What could not be saved is in the field again when the sheet is opened the next time. */
  const unsaved = useRef<string>(undefined);
  const dispatch = useDispatch();
  const zipCode = data?.location?.zipCode ?? undefined;

  const close = () =>
    dispatch(shoudlOpenZipInAdditionalModal ? closeAdditionalModal(MODAL_ID) : closeModal());

  const open = (isAskedAgain: boolean, texts?: ZipSheet) => {
    const openSheet = shoudlOpenZipInAdditionalModal ? openAdditionalModal : openOptionsModal;
    const content = (
      <SetZipCodeModal
        {...texts}
        entered={unsaved.current}
        onClose={close}
        onSaveZip={entered => save(entered, texts)}
        tryAgain={isAskedAgain}
      />
    );
    dispatch(openSheet({ id: MODAL_ID, content }));
  };

  const openCart = ({ node }: ShoppingCartEdge) => {
    track('OPEN_GREEN_BAR_CARTS', { carts_count: 1 });
    NavigationService.navigate('CartContainer', {
      cartId: node.id,
      storeImageLink: node.store.imageLink ?? undefined,
      hideTabNav: true,
    });
    close();
  };

  /** Asks once more, with the same texts: a screen may wait until there is a ZIP code, or none. */
  const askAgain = (isUnknown: boolean, texts?: ZipSheet) =>
    setTimeout(open, ASK_AGAIN_AFTER_MS, isUnknown, texts);

  async function save(zipCode: string, texts?: ZipSheet) {
    setLoadingSaveZip(true);
    unsaved.current = undefined;
    try {
      const outcome = await request(LOCATION_MUTATION, { zipCode, createCartsSync: true });
      if (outcome?.message === ANSWERS.unknownZipCode) {
        askAgain(true, texts);
        return;
      }
      expectSuccess(outcome);
      await readNow(CARTS_QUERY);
    } catch (error) {
      unsaved.current = zipCode;
      showFailure(error);
      if (texts?.onCancel) askAgain(false, texts);
      return;
    } finally {
      setLoadingSaveZip(false);
    }
    track('CHANGE_ZIP_CODE', { zip_code: zipCode });
    zipSavedCallback?.();
    const cart = bestCart();
    if (cart && !skipOpenCart) openCart(cart);
  }

  return {
    zipCode,
    /** Also true without a connection, because the household may have a ZIP code. */
    isLocationLoading: !data,
    /** For screens that show nothing without a ZIP code. */
    zipQuery: { data: zipCode, error, refetch },
    loadingSaveZip,
    /** Can be used as a press handler: an event as the argument doesn't count as `true`. */
    openEnterZIPCode: (tryAgain?: unknown) => open(tryAgain === true),
    openEnterZIPCodeWithOptions: (tryAgain: boolean | undefined, texts: ZipSheet) =>
      open(tryAgain === true, texts),
    /** Opens the given cart, or else the best one. Without a ZIP code, it asks for that first. */
    onOpenCart: (chosen?: ShoppingCartEdge) => {
      const cart = chosen ?? bestCart();
      if (cart && zipCode) openCart(cart);
      else open(false);
    },
  };
}
