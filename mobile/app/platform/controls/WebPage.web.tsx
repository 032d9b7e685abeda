import { useEffect, useId, useImperativeHandle, useRef, useState } from 'react';
import { Linking, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { WebPageComponent, WebPageProps } from './WebPage.types';

const EMPTY_FRAME = 'about:blank';
const ROOT = `${window.location.origin}/`;

/** The root address is the application itself, which must not open inside itself. */
const isOwnPage = (uri: string) => uri.startsWith(ROOT) && uri !== ROOT;

type PageWindow = Window & { ReactNativeWebView?: { postMessage: (data: string) => void } };

/**
 * The stand-ins for retailers' pages call `prepare` first, as a phone's web view would run a script
 * first.
 */
type Frame = HTMLIFrameElement & { prepare?: (page: PageWindow) => void };

type SentForm = { address: string; fields: FormData };

/** Sends a form as a page would, and shows the answer in the frame with this name. */
function sendForm({ address, fields }: SentForm, target: string) {
  const form = Object.assign(document.createElement('form'), {
    action: address,
    method: 'post',
    target,
  });
  for (const [name, value] of fields) {
    form.append(Object.assign(document.createElement('input'), { type: 'hidden', name, value }));
  }
  document.body.append(form);
  form.submit();
  form.remove();
}

/**
 * Browsers add each page that a frame opens to the history, and keep it there when the frame is
 * gone. Each of them would take one more press of "back", so a page here replaces the one before
 * it. Only the answer to a form can't. It needs a new frame, whose first page adds nothing.
 */
function keepOutOfHistory(
  { navigation, location }: Window,
  sendInNewFrame: (form: SentForm) => void,
) {
  // Older browsers don't tell about it.
  navigation?.addEventListener('navigate', event => {
    if (event.navigationType !== 'push' || !event.cancelable || event.defaultPrevented) return;
    event.preventDefault();
    const { destination, formData: fields } = event;
    if (fields) sendInNewFrame({ address: destination.url, fields });
    else location.replace(destination.url);
  });
}

/**
 * Shows one of the back end's own pages in a frame, with the functions that a phone's web view
 * offers.
 */
function OwnPage({ ref, source, scriptEnabled, injectedScript, ...page }: WebPageProps) {
  const frame = useRef<Frame>(null);
  const name = `page ${useId()}`;
  const [sentForms, setSentForms] = useState<readonly SentForm[]>([]);
  const lastForm = sentForms.at(-1);
  useEffect(() => {
    if (lastForm) sendForm(lastForm, name);
  }, [lastForm, name]);
  const sendInNewFrame = (form: SentForm) => setSentForms(forms => [...forms, form]);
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
    keepOutOfHistory(opened, sendInNewFrame);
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
      const opened = frame.current?.contentWindow;
      // Not all pages have called `prepare`.
      if (opened) keepOutOfHistory(opened, sendInNewFrame);
      return opened?.location.href ?? source.uri;
    } catch {
      // Without a connection, the frame shows the browser's own error page, which can't be read.
      current.current.onError?.();
      return source.uri;
    }
  };

  return (
    <iframe
      key={sentForms.length}
      name={name}
      onLoad={() => {
        const url = openAddress();
        if (url === EMPTY_FRAME) return;
        current.current.onNavigationStateChange({ url, canGoBack: false, canGoForward: false });
        current.current.onLoadEnd({ nativeEvent: { url } });
      }}
      ref={element => {
        frame.current = element && Object.assign(element, { prepare });
      }}
      src={lastForm ? undefined : source.uri}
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

  return isOwnPage(source.uri) ? (
    <OwnPage {...props} key={source.uri} />
  ) : (
    <PageBeside uri={source.uri} />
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
