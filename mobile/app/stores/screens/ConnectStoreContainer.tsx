import FontAwesome from '@expo/vector-icons/FontAwesome';
import { importedRetailerOf } from 'backend/stores/retailerList';
import { useRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { ThemeTextInputNew } from '../../components/fields/ThemeTextInputNew';
import { useOnMount } from '../../components/hooks/useOnMount';
import { Loading } from '../../components/waiting/Loading';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { StoreLogoHeader } from '../components/StoreLogoHeader';
import { useCredentialForm } from '../useCredentialForm';

type Form = ReturnType<typeof useCredentialForm>;

function CredentialFields({ form }: { form: Form }) {
  const passwordField = useRef<ThemeTextInputNew>(null);
  return (
    <>
      <ThemeTextInputNew
        accessibilityLabel="Email"
        autoCapitalize="none"
        autoFocus
        isValid={form.isEmailValid}
        keyboardType="email-address"
        LeftIcon={<FontAwesome color={TEXT_SOFT} name="envelope-o" size={17} />}
        name="Email"
        onChangeText={form.setEmail}
        onSubmitEditing={() => passwordField.current?.focusInput()}
        returnKeyType="done"
        textContentType="username"
        value={form.email}
      />
      <ThemeTextInputNew
        accessibilityLabel="Password"
        autoCapitalize="none"
        autoCorrect={false}
        LeftIcon={<FontAwesome color={TEXT_SOFT} name="lock" size={20} />}
        name="Password"
        onChangeText={form.setPassword}
        ref={passwordField}
        returnKeyType="done"
        secureTextEntry
        textContentType="password"
        value={form.password}
      />
    </>
  );
}

/**
 * The sign-in at a retailer: a form, or the retailer's own page if the account can
 * only be connected there.
 */
export default function ConnectStoreContainer(props: ScreenProps<'ConnectStoreContainer'>) {
  const { navigation, route } = props;
  const { store, storeConnectionId } = route.params;
  const hasOwnPage = !!store.nativeWebviewConnectEnabled && importedRetailerOf(store.name);
  const form = useCredentialForm(props);

  useOnMount(() => {
    if (hasOwnPage) navigation.replace('StoreLoginWebViewContainer', route.params);
  });
  if (hasOwnPage) return <View style={styles.screen} />;

  const purpose = storeConnectionId
    ? `update the connection to ${store.name}`
    : 'sync your account with Larderix';
  return (
    <View style={styles.screen}>
      <StoreLogoHeader backDisabled={form.loading} store={store} />
      <ScrollView contentContainerStyle={styles.form} keyboardShouldPersistTaps="handled">
        <Text accessibilityRole="header" style={styles.title}>
          Enter your {store.name} login to {purpose}
        </Text>
        <CredentialFields form={form} />
        {form.loading ? (
          <View style={styles.loading}>
            <Loading />
          </View>
        ) : (
          <ThemeButton
            isReady={form.isValid}
            onPress={form.onConnect}
            text={storeConnectionId ? 'Update Connection' : 'Link Account'}
            wide
          />
        )}
        <ThemeButtonText
          disabled={form.loading}
          onPress={() => navigation.navigate('HowToConnectStoreContainer', { store })}
          text="Create account or forgot password"
        />
        <View style={styles.secure}>
          <FontAwesome color={TEXT_SOFT} name="shield" size={16} />
          <Text style={styles.secureText}>Secure connection</Text>
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  form: {
    alignSelf: 'center',
    gap: 16,
    maxWidth: 420,
    paddingHorizontal: 25,
    paddingVertical: 20,
    width: '100%',
  },
  title: { ...TEXTS.title, lineHeight: 27, marginBottom: 8, textAlign: 'center' },
  loading: { height: 55 },
  secure: { alignItems: 'center', flexDirection: 'row', gap: 8, justifyContent: 'center' },
  secureText: TEXTS.detail,
});
