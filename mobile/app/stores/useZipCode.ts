import { useEffect, useRef } from 'react';
import { useEnterZip } from '../carts/components/useEnterZip';
import { NavigationService } from '../core/navigation/navigationService';

/** Reads the ZIP code. Asks for it if it is unknown, and closes the screen if the user cancels. */
export function useZipCode() {
  const enterZip = useEnterZip({ skipOpenCart: true });
  const { zipCode, zipQuery, isLocationLoading, openEnterZIPCodeWithOptions } = enterZip;
  const hasAsked = useRef(false);

  useEffect(() => {
    if (isLocationLoading || zipCode || hasAsked.current) return;
    hasAsked.current = true;
    openEnterZIPCodeWithOptions(false, { onCancel: NavigationService.goBack });
  });

  return {
    zipCode,
    zipQuery,
    loadingSaveZip: enterZip.loadingSaveZip,
    changeZip: () =>
      openEnterZIPCodeWithOptions(false, { title: 'Update zip code', buttonText: 'Find stores' }),
  };
}
