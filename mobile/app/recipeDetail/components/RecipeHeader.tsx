import { StyleSheet, View } from 'react-native';
import { OptionsButton } from '../../components/buttons/HeaderButtons';
import { HeaderPill } from '../../components/buttons/HeaderPill';
import { IconButton } from '../../components/buttons/IconButton';
import { TEXT_DARK } from '../../core/theme/colors';
import type { RecipeLayoutProps } from '../recipeLayout';

type Props = Pick<RecipeLayoutProps, 'actions' | 'goBack' | 'isOwn' | 'loading' | 'recipe'> & {
  isOverPicture?: boolean;
};

/** The recipe screen's top bar. */
export const RecipeHeader = ({ actions, goBack, isOwn, loading, recipe, isOverPicture }: Props) => (
  <View style={styles.bar}>
    <IconButton
      color={isOverPicture ? 'white' : TEXT_DARK}
      label="Back"
      name="angle-left"
      onPress={goBack}
      size={38}
      style={styles.back}
    />
    <HeaderPill icon="share" isOverPicture={isOverPicture} onPress={actions.share} text="Share" />
    {isOwn ? (
      <HeaderPill icon="pencil" isOverPicture={isOverPicture} onPress={actions.edit} text="Edit" />
    ) : (
      <HeaderPill
        disabled={loading}
        icon={recipe.isUserFavorite ? 'bookmark' : 'bookmark-o'}
        isOverPicture={isOverPicture}
        isOn={!!recipe.isUserFavorite}
        onPress={actions.save}
        text={recipe.isUserFavorite ? 'Saved' : 'Save'}
      />
    )}
    <OptionsButton
      color={isOverPicture ? 'white' : TEXT_DARK}
      disabled={loading}
      label="Options"
      onPress={actions.openOptions}
    />
  </View>
);

const styles = StyleSheet.create({
  bar: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 45, paddingHorizontal: 10 },
  back: { flex: 1, justifyContent: 'center', minHeight: 40 },
});
