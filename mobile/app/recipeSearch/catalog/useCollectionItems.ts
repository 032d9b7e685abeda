import { usePages } from '../../core/graphql/usePages';
import { COLLECTION_ITEMS_QUERY } from './collectionItemsCatalog';

type CollectionItemsProps = {
  collectionId?: string;
  cookNow?: boolean;
  currentTimeOfDayContext?: string;
};

/** The recipes or products of a collection that the service has put together. */
export const useCollectionItems = ({
  collectionId,
  cookNow,
  currentTimeOfDayContext,
}: CollectionItemsProps) =>
  usePages(COLLECTION_ITEMS_QUERY, { collectionId, cookNow, currentTimeOfDayContext });
