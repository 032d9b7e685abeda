import { useIsFocused } from '@react-navigation/native';
import { useRef } from 'react';
import { useSelector } from 'react-redux';
import { useLatestCallback } from '../components/hooks/useLatestCallback';
import { useWhen } from '../components/hooks/useWhen';
import { isAnyModalOpen } from '../core/store/slices/modal';
import { productCode } from './barcode';

const SAME_PRODUCT_SCAN_TIMEOUT_SECONDS = 5;

const now = () => Math.floor(Date.now() / 1000);

/**
 * Passes on each barcode once, although the camera reads it many times a second. Nothing is passed
 * on while a question about a product is open, or while a sheet or another screen covers this one.
 */
export function useCodeReader(onCode: (code: string) => void) {
  const hasSheet = useSelector(isAnyModalOpen);
  const isInFront = useIsFocused() && !hasSheet;
  const isLocked = useRef(false);
  const lastRead = useRef(new Map<string, number>());

  // The user comes back from a product's details, and still holds its package before the camera.
  useWhen(isInFront, () => {
    for (const code of lastRead.current.keys()) lastRead.current.set(code, now());
  });

  return {
    lock(locked: boolean) {
      isLocked.current = locked;
    },
    read: useLatestCallback((text: string) => {
      const code = productCode(text);
      if (!code || !isInFront) return;
      if (isLocked.current) {
        // The package may still be before the camera when its question has been answered.
        if (lastRead.current.has(code)) lastRead.current.set(code, now());
        return;
      }
      if (now() - (lastRead.current.get(code) ?? 0) < SAME_PRODUCT_SCAN_TIMEOUT_SECONDS) return;
      lastRead.current.set(code, now());
      onCode(code);
    }),
  };
}
