import { useMemo } from 'react';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { useLeaveWhenFailed } from '../../core/navigation/useLeaveWhenFailed';
import { useCollectionItems } from '../catalog/useCollectionItems';
import { RecipeSet } from '../components/RecipeSet';

/** Lists the recipes in one of the service's collections. Its products aren't shown. */
export default function CollectionContainer({
  route: { params },
}: ScreenProps<'CollectionContainer'>) {
  const items = useCollectionItems(params);
  const { data: collectionItems } = items;
  useLeaveWhenFailed(items);
  const recipes = useMemo(
    () =>
      collectionItems && {
        ...collectionItems,
        edges: collectionItems.edges.flatMap(({ node: { recipe } }) =>
          recipe ? [{ node: recipe }] : [],
        ),
      },
    [collectionItems],
  );

  return (
    <RecipeSet
      recipes={{ ...items, data: recipes }}
      screen="CollectionContainer"
      title={params.collectionTitle}
    />
  );
}
