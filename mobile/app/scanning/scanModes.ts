import { track } from '../core/analytics/track';
import { type Answer, answerOrWait, type ChangeKind, change } from '../core/data/change';
import { client } from '../core/data/client';
import { readNow } from '../core/data/read';
import { logError } from '../core/logging/log';
import { currentScreenName } from '../core/navigation/navigationState';
import { completeOnce } from '../core/onboarding/onboardingProgress';
import { showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import { delay } from '../core/utils/delay';
import { addToPantry } from '../pantry/addToPantry';
import { PURCHASE_BY_BARCODE_UPC_QUERY } from '../pantry/catalog/purchasesCatalog';
import { changePurchases, USE_UP } from '../pantry/changePurchases';
import { alert } from '../platform/controls/alert';
import { USED_UP } from '../products/purchaseRecord';
import { addToList } from '../shoppingList/productsOnList';
import type { ScanType } from './barcode';
import { UPDATE_SCANNED_BARCODE_MUTATION } from './catalog/barcodesCatalog';
import type { ScannedItem, ScannedProduct } from './scannedItems';
import { SCAN_OUT_OF_PANTRY, SCAN_TO_LIST, SCAN_TO_PANTRY, scannedPurchase } from './scans';

/** After this time, the scan itself is saved. Otherwise it would be lost with the application. */
const LONGEST_LOOK_MS = 5000;

type Show = (item: ScannedItem) => void;

/** Asks a question about a scanned product. Until it is answered, no other barcodes are read. */
type Ask = (question: string, answers: Record<string, () => Promise<unknown>>) => void;

type Mode = {
  title: string;
  emptyText: string;
  emptyImage: number;
  /**
   * Runs the mode's action for a barcode, and shows the product. Without a connection, it waits for
   * one, even if the application is closed meanwhile.
   */
  scan: (code: string, show: Show, ask: Ask, categoryId?: string) => Promise<void>;
};

/**
 * Without a connection, this doesn't wait for the answer: the next barcode would be lost meanwhile.
 */
async function saveScan<Data, Answered extends Answer>(
  kind: ChangeKind<Data, Answered>,
  data: Data,
  onAnswer: (answer: Answered) => unknown,
) {
  await answerOrWait(change(kind, data).then(answer => answer && onAnswer(answer)));
}

const scanIntoPantry = (scannedUpc: string, show: Show, categoryId?: string) =>
  saveScan(SCAN_TO_PANTRY, scannedPurchase(scannedUpc, categoryId), ({ purchase }) =>
    show({ scannedUpc, purchase, product: purchase?.product }),
  );

async function scanToPantry(scannedUpc: string, show: Show, ask: Ask, categoryId?: string) {
  const reading = readNow(PURCHASE_BY_BARCODE_UPC_QUERY, { barcodeUpc: scannedUpc }).catch(
    logError,
  );
  const answer = await Promise.race([reading, delay(LONGEST_LOOK_MS)]);
  completeOnce('SCAN_A_BARCODE').catch(logError);
  const purchase = answer?.purchaseByBarcodeUpc;
  if (!purchase) return scanIntoPantry(scannedUpc, show, categoryId);

  const { product } = purchase;
  show({ scannedUpc, purchase, product });
  client
    .mutate({ mutation: UPDATE_SCANNED_BARCODE_MUTATION, variables: { barcodeUpc: scannedUpc } })
    .catch(logError);
  ask(`${product?.productName ?? 'The product'} is already in your pantry`, {
    'Add again': () => scanIntoPantry(scannedUpc, show, categoryId),
    Remove: async () => {
      if (!(await changePurchases([purchase.id], USE_UP))) return;
      show({ scannedUpc, product, purchase: { ...purchase, ...USED_UP } });
      ToastService.showToast('The purchase was removed from your pantry');
      track('PURCHASE_REMOVED', { product_id: product?.id, came_from: currentScreenName() });
    },
  });
}

async function putBack(product: ScannedProduct, scannedUpc: string, show: Show) {
  const answer = await addToPantry([product]);
  if (!answer?.added) return;
  show({ scannedUpc, product, purchase: answer.purchases[0] });
  ToastService.showToast(`${product.productName} was added to your pantry`);
}

async function putOnList(product: ScannedProduct) {
  const added = await addToList([product], 'The product is already on your shopping list');
  if (!added?.isNew || added.isWaiting) return;
  ToastService.showToast(`${product.productName} was added to your shopping list`);
}

const scanOutOfPantry = (scannedUpc: string, show: Show, ask: Ask) =>
  saveScan(SCAN_OUT_OF_PANTRY, scannedUpc, ({ purchase, product }) => {
    show({ scannedUpc, purchase, product: purchase?.product ?? product });
    if (purchase || !product) return;
    ask(`${product.productName} was not in your pantry`, {
      'Add to Pantry': () => putBack(product, scannedUpc, show),
      'Add to Shopping List': () => putOnList(product),
    });
  });

const scanToList = (scannedUpc: string, show: Show) =>
  saveScan(SCAN_TO_LIST, scannedUpc, ({ item }) => show({ scannedUpc, product: item?.product }));

export const SCAN_MODES: Record<ScanType, Mode> = {
  PANTRY: {
    title: 'Scan to Pantry',
    emptyText: 'Scan product barcodes to add them to your Pantry',
    emptyImage: require('../../assets/icons/plan/add-to-pantry-apple.png'),
    scan: scanToPantry,
  },
  REMOVE_FROM_PANTRY: {
    title: 'Remove from Pantry',
    emptyText: 'Scan product barcodes to remove them from your Pantry',
    emptyImage: require('../../assets/icons/productOptions/trash.png'),
    scan: scanOutOfPantry,
  },
  SHOPPING_LIST: {
    title: 'Scan to Shopping List',
    emptyText: 'Scan items to add them to your Shopping List',
    emptyImage: require('../../assets/icons/productOptions/list-add.png'),
    scan: scanToList,
  },
};

/** Asks a mode's question, with "Cancel" as an additional answer. */
export async function askAboutProduct(
  question: string,
  answers: Record<string, () => Promise<unknown>>,
) {
  const choice = await alert('', question, [
    ...Object.keys(answers).map(text => ({ text })),
    { text: 'Cancel', style: 'cancel' },
  ]);
  answers[choice]?.().catch(showFailure);
}
