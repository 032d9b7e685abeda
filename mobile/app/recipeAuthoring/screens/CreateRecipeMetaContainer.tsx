import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { ScreenProps } from '../../core/navigation/routeParams';
import type { Maybe } from '../../core/utils/maybe';
import { pluralize } from '../../core/utils/units';
import { CreationForm, CreationPage } from '../../productCreation/components/CreationPage';
import type { Recipe } from '../../recipes/catalog/recipesCatalog';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { LostRecipe } from '../components/LostRecipe';
import { recipeMetaPickers } from '../recipeMetaPickers';

function formatDuration(seconds: Maybe<number>) {
  if (seconds === 0) return '0 minutes';
  const allMinutes = Math.floor((seconds ?? 0) / 60);
  const hours = Math.floor(allMinutes / 60);
  const minutes = allMinutes % 60;
  return [hours && pluralize(hours, 'hr'), minutes && pluralize(minutes, 'minute')]
    .filter(Boolean)
    .join(' ');
}

function MetaForm({ recipe, isChecked }: { recipe: Recipe; isChecked: boolean }) {
  const pick = recipeMetaPickers(recipe);
  const { servings, prepTimeSeconds, cookTimeSeconds, classifiedCourse, classifiedCuisine } =
    recipe;
  const fields = [
    {
      name: 'SERVINGS',
      placeholder: '2 servings',
      value: servings ? pluralize(servings, 'serving') : '',
      missing: 'YOU MUST SELECT SERVINGS',
      onPress: pick.pickServings,
    },
    {
      name: 'PREPARATION TIME',
      placeholder: '15 minutes',
      value: formatDuration(prepTimeSeconds),
      onPress: pick.pickPreparationTime,
    },
    {
      name: 'COOK TIME',
      placeholder: '1 hour',
      value: formatDuration(cookTimeSeconds),
      onPress: pick.pickCookTime,
    },
    {
      name: 'COURSE',
      placeholder: 'Lunch',
      value: classifiedCourse?.name ?? '',
      missing: 'YOU MUST SELECT A CATEGORY',
      onPress: pick.pickCourse,
    },
    {
      name: 'CUISINE',
      placeholder: 'Mexican',
      value: classifiedCuisine?.name ?? '',
      missing: 'YOU MUST SELECT A CUISINE',
      onPress: pick.pickCuisine,
    },
  ];
  return fields.map(({ missing, ...field }) => {
    const error = isChecked && !field.value && missing;
    return (
      <ThemeTextInput
        {...field}
        button
        containerStyle={styles.field}
        error={!!error}
        errorMessage={error}
        errorUnderline
        key={field.name}
      />
    );
  });
}

/** Lets the user set a recipe's servings, times, course and cuisine. */
export default function CreateRecipeMetaContainer({
  navigation,
  route,
}: ScreenProps<'CreateRecipeMetaContainer'>) {
  const { recipe: opened, backToImages, cameFromEdit, cameFromCreateRecipeImage } = route.params;
  const { recipe, query } = useRecipe(opened.id);
  const [isChecked, setChecked] = useState(false);

  const goBack = () => {
    if (!backToImages) navigation.goBack();
    else {
      const params = { recipe: opened, cameFromEdit };
      navigation.replace('CreateRecipeUploadImagesContainer', params);
    }
  };
  const goOn = () => {
    setChecked(true);
    if (!recipe?.servings || !recipe.classifiedCourse || !recipe.classifiedCuisine) return;
    if (cameFromEdit) navigation.goBack();
    else if (cameFromCreateRecipeImage) {
      const params = { recipe: { id: opened.id }, cameFromCreateRecipeImage: true };
      navigation.navigate('EditRecipeContainer', params);
    } else navigation.navigate('CreateRecipeDescriptionContainer', { recipe: opened });
  };

  if (recipe === null) return <LostRecipe goBack={navigation.goBack} recipe={opened} />;
  return (
    <CreationPage goBack={goBack} onNext={recipe && goOn} title={recipe?.title ?? ''}>
      <WhenKnown query={{ ...query, data: recipe }}>
        {known => (
          <CreationForm>
            <MetaForm isChecked={isChecked} recipe={known} />
          </CreationForm>
        )}
      </WhenKnown>
    </CreationPage>
  );
}

const styles = StyleSheet.create({ field: { marginBottom: 30 } });
