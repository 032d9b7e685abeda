import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { SecondTapCatcher } from '../../components/common/SecondTapCatcher';
import { closeProductOptionsCard } from '../../core/actions/productActions';
import { PLATFORM_LOOK } from '../../platform/look';
import { ProductOptionsCard } from './ProductOptionsCard';
import { getVisibleOptions } from './productOptionsCards';

/** Renders the cards that screens have opened; mounted once, over all screens. */
export function ProductOptionsCardsContainer() {
  const cards = Object.values(useSelector(getVisibleOptions));
  const dispatch = useDispatch();
  if (cards.length === 0) {
    // A card may close on the first half of a double tap, whose second half must not press a tab.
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
    height: PLATFORM_LOOK.bottomTabsHeight,
    left: 0,
    position: 'absolute',
    right: 0,
  },
});
