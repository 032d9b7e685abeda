import { pagedQuery } from '../../core/graphql/pagedQuery';
import { useQuery } from '../../core/graphql/useQuery';
import { COLLECTION_ITEMS_QUERY } from './collectionItemsCatalog';

type CollectionItemsProps = {
  collectionId?: string;
  cookNow?: boolean;
  currentTimeOfDayContext?: string;
};

/** The recipes or products of a collection that the service has put together. */
export function useCollectionItems({
  collectionId,
  cookNow,
  currentTimeOfDayContext,
}: CollectionItemsProps) {
  const query = useQuery(COLLECTION_ITEMS_QUERY, {
    variables: { collectionId, cookNow, currentTimeOfDayContext },
  });
  const collectionItems = query.data?.collectionItems;
  return { collectionItems, ...pagedQuery(query, collectionItems) };
}
