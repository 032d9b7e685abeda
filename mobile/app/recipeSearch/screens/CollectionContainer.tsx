import { useEffect, useMemo } from 'react';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { ToastService } from '../../core/toast/toastService';
import { useCollectionItems } from '../catalog/useCollectionItems';
import { RecipeSet } from '../components/RecipeSet';

/** The recipes of a collection that the service has put together; its products are left out. */
export default function CollectionContainer({
  navigation,
  route: { params },
}: ScreenProps<'CollectionContainer'>) {
  const { collectionItems, ...query } = useCollectionItems(params);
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

  const hasFailed = !!query.error && !collectionItems;
  useEffect(() => {
    if (!hasFailed) return;
    ToastService.showNetworkErrorToast();
    navigation.goBack();
  }, [hasFailed, navigation]);

  return (
    <RecipeSet
      {...query}
      recipes={recipes}
      screen="CollectionContainer"
      title={params.collectionTitle}
    />
  );
}
