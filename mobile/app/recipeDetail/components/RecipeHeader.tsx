import { HeaderPill, SavePill } from '../../components/buttons/HeaderPill';
import { DetailHeader } from '../../components/headers/DetailHeader';
import type { RecipeLayoutProps } from '../recipeLayout';

type Props = Pick<RecipeLayoutProps, 'actions' | 'goBack' | 'isOwn' | 'loading' | 'recipe'> & {
  isOverPicture?: boolean;
};

/** The recipe screen's top bar. */
export const RecipeHeader = ({ actions, goBack, isOwn, loading, recipe, isOverPicture }: Props) => (
  <DetailHeader
    goBack={goBack}
    optionsDisabled={loading}
    isOverPicture={isOverPicture}
    onOptions={actions.openOptions}
    optionsLabel="Options"
  >
    <HeaderPill icon="share" isOverPicture={isOverPicture} onPress={actions.share} text="Share" />
    {isOwn ? (
      <HeaderPill icon="pencil" isOverPicture={isOverPicture} onPress={actions.edit} text="Edit" />
    ) : (
      <SavePill
        disabled={loading}
        isOverPicture={isOverPicture}
        isSaved={!!recipe.isUserFavorite}
        onPress={actions.save}
      />
    )}
  </DetailHeader>
);
