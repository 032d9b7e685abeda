import { useEffect, useEffectEvent, useState } from 'react';
import { useIsOpen } from '../components/sheets/useIsOpen';
import { changeOrWait } from '../core/data/change';
import { closeScreen } from '../core/navigation/closeScreen';
import type { ScreenProps } from '../core/navigation/routeParams';
import { appStore } from '../core/store/appStore';
import { sendStoreWebviewInvoicesToServer } from '../retailers/storeConnectionActions';
import type { StoreLocationNode } from './catalog/storesCatalog';
import { STORE_BRANCH } from './changeStoreSettings';

/** Returns the chosen branch, with functions that save it and open the next screen. */
export function useBranchChoice({ navigation, route }: ScreenProps<'StoreLocationListContainer'>) {
  const { store, storeConnectionId = '', storeLocation, skipConnecting } = route.params;
  const [chosen, setChosen] = useState<StoreLocationNode>();
  const [isSaving, setIsSaving] = useState(false);
  const isOpen = useIsOpen();
  const isCurrent = ({ id }: { id: string }) => id === storeLocation?.id;

  // Orders are imported even if the user leaves without choosing a branch.
  const importOrders = useEffectEvent((howLeft: string) => {
    if (!route.params.orderIdsFromWebView || howLeft === 'REPLACE') return;
    appStore.dispatch(sendStoreWebviewInvoicesToServer({ store, storeConnectionId }));
  });
  useEffect(
    () => navigation.addListener('beforeRemove', ({ data }) => importOrders(data.action.type)),
    [navigation],
  );

  const connect = (location?: StoreLocationNode) =>
    navigation.replace('ConnectingStoreContainer', {
      ...route.params,
      storeLocation: location ?? storeLocation,
      hideTabNav: true,
    });

  async function onConfirm() {
    if (!chosen || isCurrent(chosen)) {
      if (skipConnecting) navigation.goBack();
      else connect();
      return;
    }
    setIsSaving(true);
    const choice = { connectionId: storeConnectionId, branch: chosen };
    const isSaved = await changeOrWait(STORE_BRANCH, choice);
    setIsSaving(false);
    if (!isSaved || !isOpen.current) return;
    if (skipConnecting) closeScreen(route);
    else connect(chosen);
  }

  const selectedId = chosen?.id ?? storeLocation?.id;
  return { selectedId, isSaving, isCurrent, setChosen, connect, onConfirm };
}
