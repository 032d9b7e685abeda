import { StyleSheet, View } from 'react-native';
import { BrowseRecipes } from '../../articles/components/BrowseRecipes';
import { SimpleHeader } from '../../components/headers/SimpleHeader';

export default function BrowseRecipesContainer() {
  return (
    <View style={styles.screen}>
      <SimpleHeader title="Browse Recipes" />
      <BrowseRecipes />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
