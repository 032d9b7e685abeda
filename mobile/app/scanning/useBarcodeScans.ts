import { useEffect, useRef, useState } from 'react';
import { useWhen } from '../components/hooks/useWhen';
import { refetchQuerySilent, usePages } from '../core/data/read';
import { send } from '../core/data/send';
import { logError } from '../core/logging/log';
import { showFailure } from '../core/toast/failures';
import type { ScanType } from './barcode';
import {
  BARCODE_SCANS_QUERY,
  CLEAR_BARCODE_SCAN_HISTORY_MUTATION,
} from './catalog/barcodesCatalog';
import { SCAN_MODES } from './scanModes';
import { keyOf, type ScannedItem, scannedItems } from './scannedItems';
import { listenToScans } from './scanResults';
import { forgetScans, useUnsentCodes } from './scans';
import { useCodeReader } from './useCodeReader';
import { useQuestions } from './useQuestions';

const FLASH_MS = 500;

/** The scanner lights up for a moment when it has read a barcode. */
function useFlash() {
  const [isFlashing, setIsFlashing] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const flash = () => {
    setIsFlashing(true);
    clearTimeout(timer.current);
    timer.current = setTimeout(setIsFlashing, FLASH_MS, false);
  };
  return { isFlashing, flash };
}

/**
 * Reads what was scanned on earlier visits. `unsent` are the barcodes that still wait to be sent.
 */
function useHistory(scanType: ScanType, unsent: readonly string[]) {
  const history = usePages(BARCODE_SCANS_QUERY, { scanType });
  // Once everything from an earlier visit has been sent, the history contains it, too.
  const [waitedBefore] = useState(unsent);
  const isOutdated = waitedBefore.length > 0 && !waitedBefore.some(code => unsent.includes(code));
  useWhen(isOutdated, () => history.refetch().catch(logError));
  // Refreshes the history when the screen closes, so that the next visit starts with the new
  // products.
  useEffect(
    () => () => {
      refetchQuerySilent(BARCODE_SCANS_QUERY, { scanType });
    },
    [scanType],
  );
  return history;
}

/**
 * Returns the products that were scanned in a mode, newest first, and handles the barcodes that the
 * camera reads. `categoryId` is the pantry category into which they are scanned.
 */
export function useBarcodeScans(scanType: ScanType, categoryId?: string) {
  const unsent = useUnsentCodes(scanType);
  const history = useHistory(scanType, unsent);
  const [ofThisVisit, setOfThisVisit] = useState<readonly ScannedItem[]>([]);
  const [isCleared, setIsCleared] = useState(false);
  /** The barcodes that are being looked up, newest first. */
  const [checking, setChecking] = useState<readonly string[]>([]);
  const { isFlashing, flash } = useFlash();
  const lastTyped = useRef<Promise<unknown>>(Promise.resolve());
  const questions = useQuestions(isOpen => lock(isOpen));

  const show = (item: ScannedItem) =>
    setOfThisVisit(items => [item, ...items.filter(other => keyOf(other) !== keyOf(item))]);

  const check = async (code: string) => {
    await SCAN_MODES[scanType].scan(code, show, questions.ask, categoryId).catch(showFailure);
    // A code that was typed twice is looked up twice.
    setChecking(codes => codes.filter((_, place) => place !== codes.lastIndexOf(code)));
  };
  const { read, lock } = useCodeReader(code => {
    if (checking.includes(code) || unsent.includes(code)) return;
    flash();
    setChecking(codes => [code, ...codes]);
    check(code);
  });
  useEffect(() => listenToScans(scanType), [scanType]);

  const lookingUp = [...new Set([...checking, ...unsent])];
  const items = scannedItems(
    ofThisVisit,
    isCleared ? [] : (history.data?.edges ?? []).map(({ node }) => node),
  );
  return {
    items: items.filter(({ product, scannedUpc }) => product || !lookingUp.includes(scannedUpc)),
    isLoading: history.loading && !history.data,
    readMore: history.readMore,
    checking: lookingUp,
    isFlashing,
    read,
    /**
     * Handles a barcode that was typed. Whoever types one twice has two packages, so nothing is
     * left out: each code waits for the answer to the question about the one before.
     */
    readTyped(code: string) {
      setChecking(codes => [code, ...codes]);
      lastTyped.current = lastTyped.current.then(() => check(code)).then(questions.areAnswered);
    },
    /** Called when the user describes the product of a code that couldn't be looked up yet. */
    stopLookingUp(code: string) {
      forgetScans(scanType, code);
      show({ scannedUpc: code });
    },
    noteKey: questions.noteKey,
    /** Called after a product got a photo or was created for a barcode. */
    refresh() {
      setOfThisVisit([]);
      setIsCleared(false);
      history.refetch().catch(logError);
    },
    async clear() {
      setOfThisVisit([]);
      setChecking([]);
      setIsCleared(true);
      await send(
        CLEAR_BARCODE_SCAN_HISTORY_MUTATION,
        { scanType },
        "Couldn't clear your history. Please, try again later.",
      );
    },
  };
}
