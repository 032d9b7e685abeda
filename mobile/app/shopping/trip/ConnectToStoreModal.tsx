import { QuestionSheet } from '../../components/sheets/QuestionSheet';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import type { StoreConnectionEdge } from '../../retailers/catalog/storeConnectionsCatalog';
import type { StoreNode } from '../../retailers/catalog/storeFields';
import { ImportPurchasesOptionsModal } from '../../stores/components/ImportPurchasesOptionsModal';
import { StoreLogo } from './StoreLogo';

type Props = {
  store: StoreNode;
  /** The household's connection to the store, if it must be renewed. */
  storeConnection?: StoreConnectionEdge;
};

/** Offers to connect the store, so that purchases are imported automatically. */
export function ConnectToStoreModal({ store, storeConnection }: Props) {
  const { closeSheet, openSheet } = useSheet();

  const onSetupConnection = () => {
    closeSheet();
    NavigationService.navigate('ConnectStoreContainer', {
      store,
      hideTabNav: true,
      importingFromShoppingList: true,
      storeConnectionId: storeConnection?.node.id,
      storeLocation: storeConnection?.node.storeLocation ?? undefined,
    });
  };
  const onContinue = () => openSheet(<ImportPurchasesOptionsModal storeId={store.id} />);

  const texts = storeConnection
    ? {
        title: 'Update Required',
        text: `Your connection to ${store.name} needs to be updated to import your purchases`,
        mainButton: 'Update connection',
        otherButton: 'Continue without updating',
      }
    : {
        title: `Connect to ${store.name}`,
        text: `You can connect your ${store.name} account to automatically import your purchases`,
        mainButton: 'Yes, setup the connection now',
        otherButton: 'Continue without connecting',
      };
  return (
    <QuestionSheet
      {...texts}
      onMainPress={onSetupConnection}
      onOtherPress={onContinue}
      onPressOutside={onContinue}
      picture={<StoreLogo store={store} />}
    />
  );
}
ConnectToStoreModal.displayName = 'ConnectToStoreModal';
