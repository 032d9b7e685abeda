import { usePages } from '../../core/data/read';
import { COLLECTION_ITEMS_QUERY } from './collectionItemsCatalog';

type CollectionItemsProps = {
  collectionId?: string;
  cookNow?: boolean;
  currentTimeOfDayContext?: string;
};

/** Reads the recipes or products in one of the service's collections. */
export const useCollectionItems = ({
  collectionId,
  cookNow,
  currentTimeOfDayContext,
}: CollectionItemsProps) =>
  usePages(COLLECTION_ITEMS_QUERY, { collectionId, cookNow, currentTimeOfDayContext });
