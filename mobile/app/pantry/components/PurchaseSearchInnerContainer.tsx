import {
  type WithFilteredPurchases,
  withHouseholdPurchaseQueryWithFilter,
} from '../catalog/withPurchases';
import { PurchasesSearchList } from './PurchasesSearchList';

/** What the pantry holds for a search term. */
export function PurchaseSearchInnerContainerPure({
  householdPurchases,
  loading,
  error,
  refetch,
  fetchMore,
  submittedSearchTerm,
}: WithFilteredPurchases & { submittedSearchTerm: string }) {
  const fetchNextPage = async () => {
    if (!householdPurchases?.pageInfo.hasNextPage) return;
    try {
      await fetchMore();
    } catch {
      // The end of the list asks again when it is next reached.
    }
  };
  return (
    <PurchasesSearchList
      error={error}
      fetchMore={fetchNextPage}
      loading={loading}
      purchases={householdPurchases}
      refetch={refetch}
      submittedSearchTerm={submittedSearchTerm}
    />
  );
}

export default withHouseholdPurchaseQueryWithFilter(PurchaseSearchInnerContainerPure);
