/*
 * Collects a delivery address for a cart, saves it and moves on. The cart is read first, because
 * saving needs it, and the form is mounted when it is there. `useDeliveryForm` holds the texts,
 * errors, found place and progress, while the components here connect them to the fields and the
 * button. Whether the route already carries an address decides where the user goes after saving.
 */
import type { ComponentProps } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { useCart } from '../../carts/catalog/useCarts';
import { KeepToastsAbove } from '../../components/buttons/KeepToastsAbove';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { useIsOpen } from '../../components/sheets/useIsOpen';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { closeScreen } from '../../core/navigation/closeScreen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { useDeliveryForm } from '../useDeliveryForm';

/**
 * Applies to the delivery instructions; the other fields have no limit here.
 */
const LONGEST_INSTRUCTIONS = 200;
/**
 * Added to the height of the keyboard: one that is 300 high gives the bar a bottom padding of 305
 * instead of its usual 15.
 */
const GAP_ABOVE_KEYBOARD = 5;

type Screen = ScreenProps<'EnterDeliveryAddressContainer'>;

function Form({ cart, navigation, route }: Screen & { cart: ShoppingCartNode }) {
  const { deliveryAddress } = route.params;
  // Undefined when the route carries no address yet.
  const form = useDeliveryForm(deliveryAddress);
  const isOpen = useIsOpen();
  const keyboardHeight = useKeyboardHeight(keyboard.coversWindow);
  const { texts, errors, place } = form;

  const goOn = async () => {
    // When saving doesn't succeed, the form stays open with its texts. `isOpen` is read after the
    // wait, because the user may have left in the meantime, and navigating then would disturb
    // whatever screen is showing.
    if (!(await form.save(cart)) || !isOpen.current) return;
    // An address in the route means that an existing one was edited, so the screen just closes.
    // Otherwise the cart takes the place of this screen, and going back from the cart doesn't lead
    // to the form again.
    if (deliveryAddress) return closeScreen(route);
    navigation.replace('CartContainer', {
      cartId: cart.id,
      storeImageLink: cart.store.imageLink ?? undefined,
      hideTabNav: true,
    });
  };

  // Gives the props that the four fields share. They are spread first at each use, so a prop
  // written after them takes precedence.
  const fieldFor = (field: keyof typeof texts): ComponentProps<typeof ThemeTextInput> => ({
    value: texts[field],
    onChangeText: form.change(field),
    // `form.change(field)` returns the handler for that field, hence the second call. Clearing
    // thus takes the same path as deleting the text by hand.
    onClearInput: () => form.change(field)(''),
    clearButton: true,
    error: !!errors[field],
    errorUnderline: true,
    errorMessage: errors[field],
  });
  return (
    <>
      <ScrollView contentContainerStyle={styles.fields} keyboardShouldPersistTaps="handled">
        <ThemeTextInput
          {...fieldFor('street')}
          name="ADDRESS LINE 1"
          placeholder="10001 Street Name"
        />
        <ThemeTextInput {...fieldFor('apt')} name="ADDRESS LINE 2" placeholder="Apt Number" />
        <View style={styles.zipLine}>
          <ThemeTextInput
            {...fieldFor('zipCode')}
            containerStyle={styles.zipCode}
            keyboardType="decimal-pad"
            name="ZIP CODE"
            onBlur={form.checkZipCode}
            placeholder="Add number"
          />
          {form.isFindingPlace && <Loading size="small" spinner />}
          {!!place?.city && <Text style={styles.place}>{`${place.city}, ${place.state}`}</Text>}
        </View>
        <ThemeTextInput
          {...fieldFor('instructions')}
          limit={LONGEST_INSTRUCTIONS}
          multiline
          name="INSTRUCTIONS FOR DELIVERY (OPTIONAL)"
          placeholder="Add instructions"
        />
      </ScrollView>
      <View
        style={[
          styles.bar,
          keyboardHeight > 0 && { paddingBottom: keyboardHeight + GAP_ABOVE_KEYBOARD },
        ]}
      >
        <KeepToastsAbove />
        {form.isSaving ? (
          <Loading />
        ) : (
          <ThemeButton isReady={form.isComplete} onPress={goOn} text="Continue" wide />
        )}
      </View>
    </>
  );
}

/** Asks for the delivery address of a cart. The prices are those of the nearest branch. */
export default function EnterDeliveryAddressContainer(screen: Screen) {
  // Although `useCart` is called inside the JSX, it runs on every render, as a hook must. If the
  // answer holds no cart, nothing appears below the header.
  return (
    <View style={styles.screen}>
      <SimpleHeader title="Delivery Address" />
      <WhenKnown query={useCart(screen.route.params.cartId)}>
        {({ shoppingCart }) => shoppingCart && <Form {...screen} cart={shoppingCart} />}
      </WhenKnown>
    </View>
  );
}

/**
 * The ZIP code field takes the width that the spinner or the place leaves free on its line.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  fields: { alignSelf: 'center', gap: 28, maxWidth: 640, padding: 20, width: '100%' },
  zipLine: { alignItems: 'flex-end', flexDirection: 'row', gap: 16 },
  zipCode: { flex: 1 },
  // Aligned with the typed text.
  place: { ...TEXTS.text, paddingBottom: 8 },
  bar: { minHeight: 90, paddingHorizontal: 20, paddingVertical: 15 },
});
