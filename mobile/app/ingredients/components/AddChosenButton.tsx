import { useState } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { Loading } from '../../components/waiting/Loading';
import { logError } from '../../core/logging/log';
import { completeOnce } from '../../core/onboarding/onboardingProgress';
import { FAINT_GRAY, GROUND_GRAY, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';

type Props = {
  /** Where the ingredients are added, such as "Shopping List". */
  type: string;
  /** The number of selected ingredients, and the number that is already in the cart. */
  count: number;
  cartCount: number;
  disableOnZero?: boolean;
  onAdd: () => unknown;
};

/** The wide button below the selected ingredients. It shows a spinner until `onAdd` has ended. */
export function AddChosenButton({ type, count, cartCount, disableOnZero, onAdd }: Props) {
  const [isAdding, setAdding] = useState(false);

  const add = useOneAtATime(async () => {
    setAdding(true);
    try {
      await onAdd();
      await completeOnce('ADD_RECIPE_TO_SHOPPING_CART');
    } catch (error) {
      // `onAdd` reports its own errors, so this one comes from the onboarding step, which the next
      // use records.
      logError(error);
    } finally {
      setAdding(false);
    }
  });

  if (isAdding) {
    return (
      <View style={styles.footer}>
        <Loading />
      </View>
    );
  }
  const disabled = !!disableOnZero && count === 0;
  const label =
    count > 0
      ? `Add ${pluralize(count, 'ingredient')} to my ${type}`
      : `Continue without adding to ${type}`;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      disabled={disabled}
      onPress={add}
      style={[styles.footer, styles.button, disabled && styles.disabled]}
    >
      {!disabled && cartCount > 0 && (
        <Text style={styles.strip}>
          {`${pluralize(cartCount, 'INGREDIENT', true)} ALREADY IN YOUR SHOPPING CART`}
        </Text>
      )}
      <View style={styles.action}>
        <Image
          source={require('../../../assets/icons/cart/shop-bold.png')}
          style={[styles.cart, disabled && styles.disabledIcon]}
        />
        <Text style={[styles.actionText, disabled && styles.disabledText]}>
          {disabled ? 'You must select at least one ingredient' : label}
        </Text>
      </View>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  footer: { justifyContent: 'center', minHeight: 64 },
  button: { backgroundColor: THEME_GREEN },
  disabled: { backgroundColor: GROUND_GRAY },
  strip: {
    ...TEXTS.mark,
    backgroundColor: 'rgba(0, 0, 0, 0.12)',
    letterSpacing: 0.5,
    paddingHorizontal: 10,
    paddingVertical: 6,
    textAlign: 'center',
  },
  action: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 10,
    justifyContent: 'center',
    minHeight: 64,
    paddingHorizontal: 20,
  },
  cart: { height: 24, tintColor: 'white', width: 24 },
  disabledIcon: { tintColor: FAINT_GRAY },
  actionText: { ...TEXTS.onColor, flexShrink: 1 },
  disabledText: { color: TEXT_SOFT, fontSize: 14 },
});
