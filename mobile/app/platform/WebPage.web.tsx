import { useEffect } from 'react';
import { Linking, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { WebPageComponent } from './WebPage.types';

// Most sites refuse to be shown inside another page, so the browser opens them beside this one.
export const WebPage: WebPageComponent = ({ source: { uri }, onNavigationStateChange }) => {
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once for each address
  useEffect(() => {
    onNavigationStateChange({ url: uri, canGoBack: false, canGoForward: false });
    // Without a press just before, the browser would take the tab for an advertisement.
    if (navigator.userActivation?.isActive) Linking.openURL(uri);
  }, [uri]);

  return (
    <View style={styles.panel}>
      <Text style={styles.text}>This page opens in a tab of its own.</Text>
      <TouchableOpacity
        accessibilityRole="link"
        onPress={() => Linking.openURL(uri)}
        style={styles.button}
      >
        <Text style={styles.buttonText}>Open page</Text>
      </TouchableOpacity>
    </View>
  );
};

const styles = StyleSheet.create({
  panel: { alignItems: 'center', flex: 1, gap: 20, justifyContent: 'center', padding: 30 },
  text: { color: '#666', fontFamily: 'Lato', fontSize: 15, textAlign: 'center' },
  button: {
    alignItems: 'center',
    backgroundColor: '#11CD86',
    borderRadius: 50,
    height: 45,
    justifyContent: 'center',
    width: 200,
  },
  buttonText: { color: 'white', fontFamily: 'Lato-Bold', fontSize: 15 },
});
