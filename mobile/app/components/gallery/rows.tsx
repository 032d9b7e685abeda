import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import { ConnectedStoreButton } from '../buttons/ConnectedStoreButton';
import { Fab } from '../buttons/Fab';
import { FabArrow } from '../buttons/FabArrow';
import { LeftTitleHeader } from '../headers/LeftTitleHeader';
import { HorizontalArrowScrollView } from '../lists/HorizontalArrowScrollView';
import { IngredientItem } from '../lists/IngredientItem';
import { SelectableListItem } from '../lists/SelectableListItem';
import { SwipeableMenu } from '../lists/SwipeableMenu';
import { InfoBanner } from '../pictures/InfoBanner';
import type { GallerySection } from './gallerySection';
import { MISSING, picture } from './samples';

function Choosable({
  name,
  imageUrl,
  disabled,
}: Record<'name' | 'imageUrl', string> & { disabled?: boolean }) {
  const [selected, setSelected] = useState(!!disabled);
  return (
    <SelectableListItem
      disabled={disabled}
      imageUrl={imageUrl}
      item={name}
      name={name}
      onToggle={() => setSelected(!selected)}
      selected={selected}
    />
  );
}

function Ingredient({ name, ...marks }: { name: string; removeIcon?: boolean; addIcon?: boolean }) {
  const [available, setAvailable] = useState(false);
  return (
    <IngredientItem
      available={available}
      item={{ node: { name } }}
      onAdd={() => setAvailable(true)}
      {...marks}
    />
  );
}

const styles = StyleSheet.create({
  overlay: { height: 140 },
  screen: { height: 230 },
  swiped: { ...TEXTS.text, padding: 16 },
  chip: { backgroundColor: '#EAECF0', borderRadius: 20, height: 34, marginRight: 8, width: 120 },
});

export const rows: GallerySection[] = [
  {
    title: 'Rows and prompts',
    pieces: [
      {
        name: 'SelectableListItem',
        piece: <Choosable imageUrl={picture('dairy')} name="Whole milk" />,
      },
      {
        name: 'long name, failing picture, disabled',
        piece: (
          <Choosable
            disabled
            imageUrl={MISSING}
            name="Organic stone-ground whole wheat sourdough bread with sunflower seeds"
          />
        ),
      },
      {
        name: 'SwipeableMenu',
        piece: (
          <SwipeableMenu name="Milk">
            <Text style={styles.swiped}>Swipe me to the left</Text>
          </SwipeableMenu>
        ),
      },
      {
        name: 'one button',
        piece: (
          <SwipeableMenu moreButton name="Milk">
            <Text style={styles.swiped}>Several items in one</Text>
          </SwipeableMenu>
        ),
      },
      {
        name: 'IngredientItem',
        piece: (
          <View>
            <Ingredient name="TOMATO" />
            <Ingredient addIcon name="olive oil" />
            <Ingredient name="extra virgin cold-pressed coconut oil" removeIcon />
          </View>
        ),
      },
      {
        name: 'HorizontalArrowScrollView',
        piece: (
          <HorizontalArrowScrollView>
            {['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h'].map(name => (
              <View key={name} style={styles.chip} />
            ))}
          </HorizontalArrowScrollView>
        ),
      },
      {
        name: 'Fab with its tooltip',
        piece: (
          <View style={styles.screen}>
            <Fab
              accessibilityLabel="Add"
              tooltipId="gallery"
              tooltipTutorialText="Try the new receipt scanner to import an entire receipt at once!"
            />
          </View>
        ),
      },
      {
        name: 'FabArrow',
        piece: (
          <View style={styles.overlay}>
            <FabArrow />
          </View>
        ),
      },
      {
        name: 'InfoBanner',
        piece: (
          <InfoBanner text="The prices come from the store and may differ on the day you shop there." />
        ),
      },
      {
        name: 'TEXTS',
        piece: (
          <View>
            {Object.entries(TEXTS).map(([name, style]) => (
              <Text key={name} style={style}>
                {name}
              </Text>
            ))}
          </View>
        ),
      },
      { name: 'LeftTitleHeader', piece: <LeftTitleHeader title="Pantry" /> },
      { name: 'with a way back', piece: <LeftTitleHeader backButton noBorder title="Receipts" /> },
      {
        name: 'ConnectedStoreButton',
        piece: (
          <ConnectedStoreButton
            connectStoreText="Connect your store and we fill your pantry with what you buy."
            connectStoreTextButton="Connect a store"
          />
        ),
      },
    ],
  },
];
