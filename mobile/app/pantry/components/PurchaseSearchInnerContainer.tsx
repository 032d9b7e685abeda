import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { showFailure } from '../../core/toast/failures';
import { usePurchaseSearch } from '../catalog/usePurchases';
import { PurchasesSearchList } from './PurchasesSearchList';

/** Shows the results of a search in the pantry. */
export function PurchaseSearchInnerContainer({
  submittedSearchTerm,
}: {
  submittedSearchTerm: string;
}) {
  const purchases = usePurchaseSearch(submittedSearchTerm);
  const { error, refetch } = purchases;
  useEffect(() => {
    if (error) showFailure(error);
  }, [error]);

  const navigation = useNavigation();
  useEffect(() => {
    // Searches again when the user returns to this screen, because they may have added the product.
    // The effect above reports errors.
    const searchAgain = () => refetch().catch(() => {});
    return navigation.addListener('focus', searchAgain);
  }, [navigation, refetch]);

  return <PurchasesSearchList purchases={purchases} submittedSearchTerm={submittedSearchTerm} />;
}
