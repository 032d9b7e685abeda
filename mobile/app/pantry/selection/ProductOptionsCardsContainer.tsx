import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { SecondTapCatcher } from '../../components/buttons/SecondTapCatcher';
import { closeProductOptionsCard } from '../../core/actions/productActions';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { ProductOptionsCard } from './ProductOptionsCard';
import { getVisibleOptions } from './productOptionsCards';

/** Renders the cards that screens have opened. It is mounted once, above all screens. */
export function ProductOptionsCardsContainer() {
  const cards = Object.values(useSelector(getVisibleOptions));
  const dispatch = useDispatch();
  if (cards.length === 0) {
    // Prevents the second half of a double tap from pressing a tab after the first half has closed
    // a card.
    return (
      <View pointerEvents="box-none" style={styles.tabs}>
        <SecondTapCatcher />
      </View>
    );
  }
  return cards.map(options => (
    <ProductOptionsCard
      key={options.id}
      onClose={id => dispatch(closeProductOptionsCard({ id }))}
      options={options}
    />
  ));
}

const styles = StyleSheet.create({
  tabs: {
    bottom: 0,
    height: PLATFORM_STYLES.bottomTabsHeight,
    left: 0,
    position: 'absolute',
    right: 0,
  },
});
