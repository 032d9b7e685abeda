import { useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { ThemeTextInputNew } from '../../components/fields/ThemeTextInputNew';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { Loading } from '../../components/waiting/Loading';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';
import { showFailure } from '../../core/toast/failures';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { findStoresNear } from '../findStoresNear';

const ZIP_LENGTH = 5;

/** Asks a new household where it shops. */
export default function FindStoresContainer({ navigation }: ScreenProps<'FindStoresContainer'>) {
  const [zipCode, setZipCode] = useState('');
  const [loading, setLoading] = useState(false);
  const keyboardHeight = useKeyboardHeight(keyboard.coversWindow);
  const isValid = zipCode.trim().length >= ZIP_LENGTH;

  async function onSearch() {
    if (!isValid || loading) return;
    setLoading(true);
    try {
      if ((await findStoresNear(zipCode)).length > 0) {
        navigation.navigate('StoreListOnboarding', { zipCode });
        Keyboard.dismiss();
      } else {
        navigation.navigate('ChoosePantryPathContainer', {
          title: 'Sorry, we can’t connect to any stores near you',
          headerSubtitle: `0 retailers available to connect near ${zipCode}`,
          subtitle: 'Set up your Larderix pantry with one of these methods',
        });
      }
    } catch (error) {
      showFailure(error);
    }
    setLoading(false);
  }

  return (
    <View style={styles.screen}>
      <SimpleHeader backDisabled={loading} />
      <View style={[styles.form, { paddingBottom: keyboardHeight + 20 }]}>
        <Text accessibilityRole="header" style={styles.title}>
          Find grocery stores near you
        </Text>
        <ThemeTextInputNew
          accessibilityLabel="Zip Code"
          autoFocus
          isValid={isValid}
          keyboardType="number-pad"
          maxLength={ZIP_LENGTH}
          onChangeText={setZipCode}
          onSubmitEditing={onSearch}
          placeholder="Zip Code"
          value={zipCode}
        />
        <View style={styles.action}>
          {loading ? (
            <Loading />
          ) : (
            <ThemeButton isReady={isValid} onPress={onSearch} text="Find stores" wide />
          )}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  form: { alignSelf: 'center', flex: 1, gap: 24, maxWidth: 338, paddingTop: 20, width: '90%' },
  title: TEXTS.page,
  action: { minHeight: 60, marginTop: 'auto' },
});
