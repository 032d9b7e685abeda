import { useEffect } from 'react';
import { Linking, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { WebPageComponent, WebPageProps } from './WebPage.types';

const ROOT = `${window.location.origin}/`;

/** At the root lies the application itself, which would open inside itself. */
const isOwnPage = (uri: string) => uri.startsWith(ROOT) && uri !== ROOT;

type PageProps = Pick<WebPageProps, 'onLoadEnd'> & { uri: string };

const OwnPage = ({ uri, onLoadEnd }: PageProps) => (
  <iframe
    onLoad={() => onLoadEnd({ nativeEvent: { url: uri } })}
    src={uri}
    style={{ border: 0, flex: 1 }}
    title="Page"
  />
);

function PageBeside({ uri }: Pick<PageProps, 'uri'>) {
  useEffect(() => {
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
}

// Most sites refuse to be shown inside another page, so the browser opens them beside this one.
export const WebPage: WebPageComponent = ({
  source: { uri },
  onLoadEnd,
  onNavigationStateChange,
}) => {
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once for each address
  useEffect(() => {
    onNavigationStateChange({ url: uri, canGoBack: false, canGoForward: false });
  }, [uri]);

  return isOwnPage(uri) ? <OwnPage onLoadEnd={onLoadEnd} uri={uri} /> : <PageBeside uri={uri} />;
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
