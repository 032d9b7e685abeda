import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { closeProductOptionsCard } from '../../core/actions/productActions';
import { PLATFORM_LOOK } from '../../platform/look';
import { getVisibleOptions } from '../productOptionsCards';
import { ProductOptionsCard } from './ProductOptionsCard';

const DOUBLE_TAP_MS = 300;

/** A card goes with the first tap of a double tap; the second one must not open the tab below. */
function useTapGuard(isCardShown: boolean) {
  const [isGuarding, setGuarding] = useState(false);
  useEffect(() => (isCardShown ? () => setGuarding(true) : undefined), [isCardShown]);
  useEffect(() => {
    if (!isGuarding) return undefined;
    const timer = setTimeout(() => setGuarding(false), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [isGuarding]);
  return isGuarding && <View style={styles.guard} />;
}

/** Draws the cards that screens have opened; mounted once, over all screens. */
export function ProductOptionsCardsContainer() {
  const cards = Object.values(useSelector(getVisibleOptions));
  const dispatch = useDispatch();
  const tapGuard = useTapGuard(cards.length > 0);
  return (
    <>
      {tapGuard}
      {cards.map(options => (
        <ProductOptionsCard
          key={options.id}
          onClose={id => dispatch(closeProductOptionsCard({ id }))}
          options={options}
        />
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  guard: {
    bottom: 0,
    height: PLATFORM_LOOK.bottomTabsHeight,
    left: 0,
    position: 'absolute',
    right: 0,
  },
});
