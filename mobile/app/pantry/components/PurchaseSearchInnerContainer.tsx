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
  const { error } = search;
  useEffect(() => {
    if (error) ToastService.showNetworkErrorToast();
  }, [error]);
  return <PurchasesSearchList {...search} purchases={householdPurchases} />;
}

export default withHouseholdPurchaseQueryWithFilter(PurchaseSearchInnerContainerPure);
