import { useDispatch } from 'react-redux';
import { OptionsModal } from '../../components/common/OptionsModal';
import { closeModal } from '../../core/actions/modalActions';
import { useSend } from '../../core/graphql/useSend';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import {
  ADD_RECIPE_COLLECTION_MUTATION,
  ADD_TO_RECIPE_COLLECTION_MUTATION,
} from '../catalog/recipeCollectionsCatalog';
import { useRecipeCollectionsMeta } from '../catalog/useRecipeCollections';

const SUGGESTED_NAMES = ['My Favorites', 'Try Later', 'Easy Recipes'];

export type SaveToRecipeCollectionModalProps = { recipe: { id: string } };

/** Files a recipe in one of the household's collections, or in a new one. */
export function SaveToRecipeCollectionModal({ recipe }: SaveToRecipeCollectionModalProps) {
  const dispatch = useDispatch();
  const { householdRecipeCollections } = useRecipeCollectionsMeta();
  const createCollection = useSend(ADD_RECIPE_COLLECTION_MUTATION);
  const addToCollection = useSend(ADD_TO_RECIPE_COLLECTION_MUTATION);
  const collections = householdRecipeCollections?.edges.map(({ node }) => node) ?? [];

  const create = async (name: string) => {
    const { data } = await createCollection({ name, isActive: true, position: 0 });
    expectSuccess(data?.addRecipeCollection);
    return data?.addRecipeCollection.recipeCollection?.id ?? '';
  };

  const save = async (name: string, knownId?: string) => {
    dispatch(closeModal());
    try {
      const collectionId = knownId ?? (await create(name));
      const { data } = await addToCollection({ recipeId: recipe.id, collectionId });
      expectSuccess(data?.addToRecipeCollection);
      ToastService.showToast(`The recipe was added to ${name}`);
    } catch (error) {
      showFailure(error);
    }
  };

  const isNew = (name: string) => collections.every(collection => collection.name !== name);
  return (
    <OptionsModal
      loading={!householdRecipeCollections}
      name="SaveToRecipeCollectionModal"
      options={[
        ...collections
          .filter(({ isDefault }) => !isDefault)
          .map(({ id, name }) => ({ title: name, func: () => save(name, id) })),
        ...SUGGESTED_NAMES.filter(isNew).map(name => ({
          title: `New collection: ${name}`,
          func: () => save(name),
        })),
      ]}
      title="Save To Collection"
    />
  );
}
