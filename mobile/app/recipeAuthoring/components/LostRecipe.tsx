import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { offerToLeaveUnsaved } from '../../components/sheets/offerToLeaveUnsaved';
import { Loading } from '../../components/waiting/Loading';
import type { HeldRecipe } from '../../core/navigation/routeParams';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { copyText } from '../../platform/otherApps/clipboard';
import { RecipeNotFound } from '../../recipes/components/RecipeNotFound';
import { useLostRecipe } from '../useLostRecipe';

type Props = { recipe: HeldRecipe; goBack: () => void };

/** Shown when a recipe disappears while the user writes it. What they have written stays. */
export function LostRecipe({ recipe, goBack }: Props) {
  const { title, texts, isSaving, saveAsNew, forget } = useLostRecipe(recipe);

  const leave = async () => {
    if (!(await offerToLeaveUnsaved())) return;
    forget();
    goBack();
  };

  const copy = async () => {
    try {
      await copyText([title, ...texts].join('\n\n'));
      ToastService.showToast('Copied to clipboard');
    } catch (error) {
      showFailure(error);
    }
  };

  if (texts.length === 0) return <RecipeNotFound goBack={goBack} />;
  return (
    <View style={styles.screen}>
      <SimpleHeader goBack={leave} title={title} />
      <ScrollView contentContainerStyle={styles.content}>
        <Text style={styles.note}>
          This recipe is no longer there, but what you wrote is. Save it as a new recipe, or copy
          it.
        </Text>
        {texts.map(text => (
          <Text key={text} selectable style={styles.text}>
            {text}
          </Text>
        ))}
      </ScrollView>
      <View style={styles.bottom}>
        {isSaving ? (
          <Loading />
        ) : (
          <>
            <ThemeButton onPress={saveAsNew} text="Save as New Recipe" wide />
            <ThemeButtonText onPress={copy} style={styles.copy} text="Copy Text" />
          </>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { ...COLUMN, gap: 20, padding: 20 },
  note: TEXTS.note,
  text: { ...TEXTS.text, lineHeight: 22 },
  bottom: { ...COLUMN, minHeight: 120, justifyContent: 'center', paddingHorizontal: 20 },
  copy: { paddingVertical: 12 },
});
