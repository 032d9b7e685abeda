import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { ToastService } from '../../core/toast/toastService';
import {
  type WithFilteredPurchases,
  withHouseholdPurchaseQueryWithFilter,
} from '../catalog/withPurchases';
import { PurchasesSearchList } from './PurchasesSearchList';

type Props = WithFilteredPurchases & { submittedSearchTerm: string };

/** What the pantry holds for a search term. */
export function PurchaseSearchInnerContainerPure({ householdPurchases, ...search }: Props) {
  const { error, refetch } = search;
  useEffect(() => {
    if (error) ToastService.showNetworkErrorToast();
  }, [error]);

  const navigation = useNavigation();
  useEffect(() => {
    // What was missing may have been added on the screen that was in front. A failure is told above.
    const searchAgain = () => refetch().catch(() => {});
    return navigation.addListener('focus', searchAgain);
  }, [navigation, refetch]);

  return <PurchasesSearchList {...search} purchases={householdPurchases} />;
}

export default withHouseholdPurchaseQueryWithFilter(PurchaseSearchInnerContainerPure);
