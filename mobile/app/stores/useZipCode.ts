import { useIsFocused } from '@react-navigation/native';
import { useEnterZip } from '../carts/components/useEnterZip';
import { useWhen } from '../components/hooks/useWhen';
import { NavigationService } from '../core/navigation/navigationService';

/** Reads the ZIP code. Asks for it if it is unknown, and closes the screen if the user cancels. */
export function useZipCode() {
  const enterZip = useEnterZip({ skipOpenCart: true });
  const { zipCode, zipQuery, isLocationLoading, openEnterZIPCodeWithOptions } = enterZip;
  // The household can change while another tab is open. The question would lie over that tab,
  // and close its screen.
  const isInSight = useIsFocused();

  useWhen(isInSight && !isLocationLoading && !zipCode, () =>
    openEnterZIPCodeWithOptions(false, { onCancel: NavigationService.goBack }),
  );

  return {
    zipCode,
    zipQuery,
    loadingSaveZip: enterZip.loadingSaveZip,
    changeZip: () =>
      openEnterZIPCodeWithOptions(false, { title: 'Update zip code', buttonText: 'Find stores' }),
  };
}
