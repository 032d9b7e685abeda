import FontAwesome from '@expo/vector-icons/FontAwesome';
import { importedRetailerOf } from 'backend/stores/retailerList';
import { useRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { ThemeTextInputNew } from '../../components/fields/ThemeTextInputNew';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useOnMount } from '../../components/hooks/useOnMount';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { Loading } from '../../components/waiting/Loading';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { StoreLogo, StoreLogoHeader } from '../components/StoreLogoHeader';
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
  const { isWideScreen } = useScreenWidth(false);

  useOnMount(() => {
    if (hasOwnPage) navigation.replace('StoreLoginWebViewContainer', route.params);
  });
  if (hasOwnPage) return <View style={styles.screen} />;

  const purpose = storeConnectionId
    ? `update the connection to ${store.name}`
    : 'sync your account with Larderix';
  return (
    <View style={styles.screen}>
      {isWideScreen ? (
        <SimpleHeader backDisabled={form.loading} />
      ) : (
        <StoreLogoHeader backDisabled={form.loading} store={store} />
      )}
      <ScrollView
        contentContainerStyle={isWideScreen && styles.sideBySide}
        keyboardShouldPersistTaps="handled"
      >
        <View style={[styles.heading, isWideScreen && styles.half]}>
          {isWideScreen && <StoreLogo store={store} style={styles.logo} />}
          <Text accessibilityRole="header" style={styles.title}>
            Enter your {store.name} login to {purpose}
          </Text>
        </View>
        <View style={[styles.form, isWideScreen && styles.half]}>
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
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  sideBySide: { alignSelf: 'center', flexDirection: 'row', maxWidth: 840, width: '100%' },
  half: { flex: 1 },
  heading: { alignItems: 'center', gap: 16, paddingHorizontal: 25, paddingTop: 20 },
  logo: { height: 90, width: 90 },
  form: { gap: 16, paddingHorizontal: 25, paddingVertical: 20 },
  title: { ...TEXTS.title, lineHeight: 27, maxWidth: 300, textAlign: 'center' },
  loading: { height: 55 },
  secure: { alignItems: 'center', flexDirection: 'row', gap: 8, justifyContent: 'center' },
  secureText: TEXTS.detail,
});
