import { useEffect, useRef, useState } from 'react';
import { refetchQuerySilent } from '../core/graphql/refetchQuerySilent';
import { send } from '../core/graphql/send';
import { usePages } from '../core/graphql/usePages';
import { logError } from '../core/logging/log';
import { ToastService } from '../core/toast/toastService';
import { useRetry } from '../core/utils/useRetry';
import type { ScanType } from './barcode';
import {
  BARCODE_SCANS_QUERY,
  CLEAR_BARCODE_SCAN_HISTORY_MUTATION,
} from './catalog/barcodesCatalog';
import { askAboutProduct, SCAN_MODES } from './scanModes';
import { keyOf, type ScannedItem, scannedItems } from './scannedItems';
import { useCodeReader } from './useCodeReader';

const FLASH_MS = 500;

/** The scanned products of a mode, the newest first, and what becomes of the codes that the camera reads. */
export function useBarcodeScans(scanType: ScanType) {
  const history = usePages(BARCODE_SCANS_QUERY, { scanType });
  const [ofThisVisit, setOfThisVisit] = useState<readonly ScannedItem[]>([]);
  const [isCleared, setIsCleared] = useState(false);
  /** Codes that the back end is asked about, the newest first. */
  const [checking, setChecking] = useState<readonly string[]>([]);
  const [unreached, setUnreached] = useState<readonly string[]>([]);
  const [isFlashing, setIsFlashing] = useState(false);
  const flash = useRef<ReturnType<typeof setTimeout>>(undefined);

  const show = (item: ScannedItem) =>
    setOfThisVisit(items => [item, ...items.filter(other => keyOf(other) !== keyOf(item))]);

  const check = async (code: string) => {
    await SCAN_MODES[scanType].scan(code, show, ask);
    setChecking(codes => codes.filter(other => other !== code));
  };
  const { read, lock } = useCodeReader(code => {
    if (checking.includes(code)) return;
    setIsFlashing(true);
    clearTimeout(flash.current);
    flash.current = setTimeout(() => setIsFlashing(false), FLASH_MS);
    setChecking([code, ...checking]);
    check(code).catch(error => {
      logError(error);
      ToastService.showNetworkErrorToast();
      setUnreached(codes => [...codes, code]);
    });
  });
  const ask: typeof askAboutProduct = async (question, answers) => {
    lock(true);
    await askAboutProduct(question, answers);
    lock(false);
  };
  // A code that couldn't be looked up keeps its row, and is when the connection is back.
  useRetry(unreached.length > 0, async () => {
    const [code] = unreached;
    await check(code);
    setUnreached(codes => codes.filter(other => other !== code));
  });

  // The next visit begins with what this one has added.
  useEffect(
    () => () => {
      clearTimeout(flash.current);
      refetchQuerySilent(BARCODE_SCANS_QUERY, { scanType });
    },
    [scanType],
  );

  return {
    items: scannedItems(
      ofThisVisit,
      isCleared ? [] : (history.data?.edges ?? []).map(({ node }) => node),
    ),
    isLoading: history.loading && !history.data,
    readMore: history.readMore,
    checking,
    isFlashing,
    read,
    /** A product got a photo, or was made for a code. */
    refresh() {
      setOfThisVisit([]);
      history.refetch().catch(logError);
    },
    async clear() {
      setOfThisVisit([]);
      setChecking([]);
      setIsCleared(true);
      await send(CLEAR_BARCODE_SCAN_HISTORY_MUTATION, { scanType });
    },
  };
}
