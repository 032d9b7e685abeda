import { useEffect, useImperativeHandle, useRef } from 'react';
import { Linking, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { WebPageComponent, WebPageProps } from './WebPage.types';

const ROOT = `${window.location.origin}/`;

/** The root address is the application itself, which must not open inside itself. */
const isOwnPage = (uri: string) => uri.startsWith(ROOT) && uri !== ROOT;

type PageWindow = Window & { ReactNativeWebView?: { postMessage: (data: string) => void } };

/**
 * The stand-ins for retailers' pages call `prepare` first, as a phone's web view would run a script
 * first.
 */
type Frame = HTMLIFrameElement & { prepare?: (page: PageWindow) => void };

/**
 * Shows one of the back end's own pages in a frame, with the functions that a phone's web view
 * offers.
 */
function OwnPage({ ref, source, scriptEnabled, injectedScript, ...page }: WebPageProps) {
  const frame = useRef<Frame>(null);
  const current = useRef(page);
  current.current = page;

  useImperativeHandle(ref, () => {
    const pages = () => frame.current?.contentWindow;
    return {
      reload: () => pages()?.location.reload(),
      goBack: () => pages()?.history.back(),
      goForward: () => pages()?.history.forward(),
    };
  });

  const prepare = (opened: PageWindow) => {
    const { href: url, origin } = opened.location;
    opened.ReactNativeWebView = {
      postMessage: data => current.current.onMessage?.({ nativeEvent: { data, origin } }),
    };
    if (scriptEnabled && injectedScript) {
      const script = opened.document.createElement('script');
      script.textContent = injectedScript;
      opened.document.head.append(script);
    }
    current.current.onLoadStart?.({ nativeEvent: { url } });
  };

  const openAddress = () => {
    try {
      return frame.current?.contentWindow?.location.href ?? source.uri;
    } catch {
      // Without a connection, the frame shows the browser's own error page, which can't be read.
      current.current.onError?.();
      return source.uri;
    }
  };

  return (
    <iframe
      onLoad={() => {
        const url = openAddress();
        current.current.onNavigationStateChange({ url, canGoBack: false, canGoForward: false });
        current.current.onLoadEnd({ nativeEvent: { url } });
      }}
      ref={element => {
        frame.current = element && Object.assign(element, { prepare });
      }}
      src={source.uri}
      style={{ border: 0, flex: 1 }}
      title="Page"
    />
  );
}

function PageBeside({ uri }: { uri: string }) {
  useEffect(() => {
    // Without a recent click, the browser would block the new tab as a pop-up.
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

// Most sites can't be shown inside another page, so they open in a new tab.
export const WebPage: WebPageComponent = props => {
  const { onNavigationStateChange, source } = props;
  // biome-ignore lint/correctness/useExhaustiveDependencies: called once for each address
  useEffect(() => {
    onNavigationStateChange({ url: source.uri, canGoBack: false, canGoForward: false });
  }, [source.uri]);

  return isOwnPage(source.uri) ? <OwnPage {...props} /> : <PageBeside uri={source.uri} />;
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
