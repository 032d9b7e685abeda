import { StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { ThemeButton, ThemeButtonOutlineSecondary } from '../../components/buttons/ThemeButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { NavigationService } from '../../core/navigation/navigationService';
import type { HeldStore } from '../../core/navigation/routeParams';
import { useSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';

type Props = {
  store: HeldStore;
  /** Shown when the user continues without connecting the store. */
  toastMessage: string;
};

/**
 * Offers to connect a store after one of its receipts was scanned, so that its orders are imported
 * automatically.
 */
export function ConnectYourStoreModal({ store, toastMessage }: Props) {
  const { closeSheet } = useSheet();
  const connect = () => {
    NavigationService.navigate('ConnectStoreContainer', { store });
    closeSheet();
  };
  const goOn = () => {
    closeSheet();
    ToastService.showToast(toastMessage);
  };
  return (
    <SafeAreaView style={styles.page}>
      <CustomImage
        accessibilityLabel={store.name ?? undefined}
        resizeMode="contain"
        source={{ uri: store.imageLink }}
        style={styles.logo}
      />
      <View style={styles.texts}>
        <Text accessibilityRole="header" style={styles.title}>
          Connect your store to import automatically
        </Text>
        <Text style={styles.text}>
          {`Connect your ${store.name} account to import purchases automatically to your pantry after you make them.`}
        </Text>
      </View>
      <View style={styles.buttons}>
        <ThemeButton onPress={connect} text="Connect store account" wide />
        <ThemeButtonOutlineSecondary onPress={goOn} text="Continue without connecting" wide />
      </View>
    </SafeAreaView>
  );
}
ConnectYourStoreModal.displayName = 'ConnectYourStoreModal';

const styles = StyleSheet.create({
  page: { backgroundColor: 'white', flex: 1, justifyContent: 'space-between', padding: 24 },
  logo: { alignSelf: 'center', height: 80, marginTop: 40, width: 200 },
  texts: { gap: 16 },
  title: { ...TEXTS.page, textAlign: 'center' },
  text: { ...TEXTS.text, lineHeight: 24, textAlign: 'center' },
  buttons: { gap: 12 },
});
