import { memo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { Badge } from '../../components/pictures/Badge';
import { TEXTS } from '../../core/theme/texts';

/** Explains how to import a recipe or, after an `error`, why the import failed. */
export const ImportRecipeCard = memo(function ImportRecipeCard({ error }: { error: boolean }) {
  return (
    <View style={styles.card}>
      {error ? (
        <View>
          <Image
            resizeMode="contain"
            source={require('../../../assets/icons/recipe/plate.png')}
            style={styles.picture}
          />
          <Badge color="#999999" number="?" />
        </View>
      ) : (
        <Image
          resizeMode="contain"
          source={require('../../../assets/icons/recipe/upload-recipe.png')}
          style={styles.picture}
        />
      )}
      <Text style={styles.text}>
        {error
          ? 'There may be a problem with how the recipe is formatted that prevents us from importing it.'
          : 'Import recipes by copying and pasting a URL from the recipe website'}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 10, paddingHorizontal: 30, paddingTop: 15 },
  picture: { height: 76, width: 110 },
  text: { ...TEXTS.small, maxWidth: 300, minHeight: 40, textAlign: 'center' },
});
