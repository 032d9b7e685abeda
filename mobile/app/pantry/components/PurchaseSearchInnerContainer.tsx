import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { ToastService } from '../../core/toast/toastService';
import { usePurchaseSearch } from '../catalog/withPurchases';
import { PurchasesSearchList } from './PurchasesSearchList';

/** What the pantry holds for a search term. */
export function PurchaseSearchInnerContainer({
  submittedSearchTerm,
}: {
  submittedSearchTerm: string;
}) {
  const purchases = usePurchaseSearch(submittedSearchTerm);
  const { error, refetch } = purchases;
  useEffect(() => {
    if (error) ToastService.showNetworkErrorToast();
  }, [error]);

  const navigation = useNavigation();
  useEffect(() => {
    // What was missing may have been added on the screen that was in front. A failure is told above.
    const searchAgain = () => refetch().catch(() => {});
    return navigation.addListener('focus', searchAgain);
  }, [navigation, refetch]);

  return <PurchasesSearchList purchases={purchases} submittedSearchTerm={submittedSearchTerm} />;
}
