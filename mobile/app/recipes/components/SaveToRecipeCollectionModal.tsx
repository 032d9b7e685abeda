import FontAwesome from '@expo/vector-icons/FontAwesome';
import { FlashList } from '@shopify/flash-list';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { openSheetAbove, useSheet } from '../../core/sheets';
import { CONTROL_GRAY, LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';
import type { RecipeCollectionEdge } from '../catalog/recipeCollectionsCatalog';
import { useRecipeCollections } from '../catalog/useRecipeCollections';
import { saveToCollection, saveToNewCollection } from '../saveToCollection';
import { suggestCollectionNames } from '../suggestCollectionNames';
import { CollectionRow } from './CollectionRow';
import { CreateRecipeCollectionContainer } from './CreateRecipeCollectionContainer';
import { RecipeCollectionItem } from './RecipeCollectionItem';

type Props = {
  recipe: { id: string; classifiedCourse?: Maybe<{ name?: Maybe<string> }> };
};

type ChoicesProps = Props & {
  collections: readonly RecipeCollectionEdge[];
};

function Choices({ recipe, collections }: ChoicesProps) {
  const { closeSheet } = useSheet();
  const [suggestions] = useState(() =>
    suggestCollectionNames(
      collections.map(({ node }) => node.name),
      recipe.classifiedCourse?.name,
    ),
  );
  return (
    <FlashList
      contentContainerStyle={styles.choices}
      data={collections.filter(({ node }) => !node.isDefault)}
      keyExtractor={({ node }) => node.id}
      ListFooterComponent={
        suggestions.length > 0 ? (
          <>
            <Text style={styles.caption}>TAP TO CREATE A NEW COLLECTION</Text>
            {suggestions.map(name => (
              <CollectionRow
                key={name}
                name={name}
                onPress={() => {
                  closeSheet();
                  saveToNewCollection(recipe.id, name);
                }}
              >
                <View style={styles.plus}>
                  <FontAwesome color="white" name="plus" size={26} />
                </View>
              </CollectionRow>
            ))}
          </>
        ) : undefined
      }
      renderItem={({ item }) => (
        <RecipeCollectionItem
          item={item}
          onPress={({ node }) => {
            closeSheet();
            saveToCollection(recipe.id, node);
          }}
        />
      )}
      showsVerticalScrollIndicator={false}
    />
  );
}

/** Saves a recipe in one of the household's collections, or in a new one. */
export function SaveToRecipeCollectionModal({ recipe }: Props) {
  const { closeSheet } = useSheet();
  const collections = useRecipeCollections();

  const openForm = () => {
    const closeForm = openSheetAbove(
      <CreateRecipeCollectionContainer
        onAdd={collection => {
          closeForm();
          closeSheet();
          saveToCollection(recipe.id, collection);
        }}
      />,
    );
  };

  return (
    <BottomPanel onPressOutside={() => closeSheet()} style={styles.panel}>
      <SheetTitle>Save To Collection</SheetTitle>
      <View style={styles.content}>
        <WhenKnown query={collections}>
          {({ edges }) => <Choices collections={edges} recipe={recipe} />}
        </WhenKnown>
      </View>
      <View style={styles.footer}>
        <ThemeButtonOutline onPress={openForm} text="+ New Collection" wide />
      </View>
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  panel: { height: '80%' },
  content: { flex: 1 },
  choices: { paddingBottom: 40, paddingHorizontal: 10, paddingTop: 10 },
  caption: { ...TEXTS.group, padding: 10, paddingTop: 20 },
  plus: {
    alignItems: 'center',
    backgroundColor: CONTROL_GRAY,
    borderRadius: 6,
    height: 65,
    justifyContent: 'center',
    width: 65,
  },
  footer: {
    borderTopColor: LINE_GRAY,
    borderTopWidth: 1,
    paddingBottom: 15,
    paddingHorizontal: 20,
  },
});
