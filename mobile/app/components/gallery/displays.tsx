import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { HeaderFilterButton } from '../buttons/HeaderFilterButton';
import { TermsPrivacyText } from '../fields/TermsPrivacyText';
import { SearchHeaderPure } from '../headers/SearchHeader';
import { SimpleHeaderPure } from '../headers/SimpleHeader';
import { Responsive } from '../hooks/Responsive';
import { Badge } from '../pictures/Badge';
import { Rating } from '../pictures/Rating';
import { Loading } from '../waiting/Loading';
import { SpinningRefresh } from '../waiting/SpinningRefresh';
import { TryAgain } from '../waiting/TryAgain';
import type { GallerySection } from './gallerySection';

const nothing = () => {};

function Search({ start = '' }) {
  const [value, setValue] = useState(start);
  return (
    <SearchHeaderPure
      back
      onBack={nothing}
      onChangeText={setValue}
      onResetSearch={() => setValue('')}
      placeholder="Search recipes"
      suggestion={value && 'Oat milk pancakes'}
      value={value}
    />
  );
}

function Stars() {
  const [rating, setRating] = useState(0);
  return <Rating color="#F8C300" onSelect={setRating} rating={rating} selectable size={30} />;
}

const styles = StyleSheet.create({
  loading: { height: 80 },
  badge: { alignSelf: 'flex-start' },
  text: TEXTS.text,
});

export const displays: GallerySection[] = [
  {
    title: 'Headers',
    pieces: [
      {
        name: 'SimpleHeader',
        piece: <SimpleHeaderPure bottomBorder goBack={nothing} title="Pantry" />,
      },
      {
        name: 'close and an action',
        piece: (
          <SimpleHeaderPure goBack={nothing} iconName="close" rightButtonText="Save" title="Edit" />
        ),
      },
      {
        name: 'busy, with texts',
        piece: (
          <SimpleHeaderPure
            backButtonText="Cancel"
            goBack={nothing}
            rightButtonText="Save"
            rightLoading
            title="A title that doesn't fit between its neighbours"
          />
        ),
      },
      { name: 'first screen', piece: <SimpleHeaderPure hideLeftIcon title="Recipes" /> },
      { name: 'SearchHeader', piece: <Search /> },
      { name: 'continues what is typed', piece: <Search start="Oat" /> },
      {
        name: 'as a button, with another one',
        piece: (
          <SearchHeaderPure
            button
            placeholder="A place to search that has a long name"
            rightButtons={<HeaderFilterButton filterCount={3} />}
          />
        ),
      },
    ],
  },
  {
    title: 'Signs',
    pieces: [
      {
        name: 'Loading',
        piece: (
          <View style={styles.loading}>
            <Loading />
          </View>
        ),
      },
      { name: 'spinner', piece: <Loading color={THEME_GREEN} spinner /> },
      { name: 'SpinningRefresh', piece: <SpinningRefresh /> },
      { name: 'Badge', piece: <Badge noFloat number={12} style={styles.badge} /> },
      { name: 'secondary', piece: <Badge noFloat number={3} secondary style={styles.badge} /> },
      { name: 'Rating', piece: <Rating color="#F8C300" rating={3.5} /> },
      { name: 'to choose', piece: <Stars /> },
      { name: 'TryAgain', piece: <TryAgain /> },
      { name: 'TermsPrivacyText', piece: <TermsPrivacyText /> },
      {
        name: 'Responsive',
        piece: (
          <Responsive
            Short={() => <Text style={styles.text}>A narrow window</Text>}
            Wide={() => <Text style={styles.text}>A wide window</Text>}
          />
        ),
      },
    ],
  },
];
