import { useCallback, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LINE_GRAY } from '../../core/theme/colors';
import { throttle } from '../../core/utils/throttle';
import { extractRootDomain } from '../../core/utils/webAddress';
import { WebPage } from '../../platform/controls/WebPage';
import type { PageLoad, PageMessage, WebPageHandle } from '../../platform/controls/WebPage.types';
import type { ModalOption } from '../sheets/OptionsModal';
import { WebViewHeader } from './WebViewHeader';

const MAX_RELOADS = 3;
const PROGRESS_INTERVAL_MS = 50;

type Props = {
  source: { uri: string };
  /** Called with the page's methods, and with null when the page is removed. */
  getRef?: (page: WebPageHandle | null) => void;
  /** Any web page can send messages, so check `nativeEvent.origin` before trusting one. */
  onMessage?: (event: PageMessage) => void;
  scriptEnabled?: boolean;
  injectedScript?: string;
  onLoadStart?: (event: PageLoad) => void;
  onLoadEnd?: (event: PageLoad) => void;
  /** Called when a page can't be loaded. */
  onError?: () => void;
  onNavigationStateChange?: (url: string) => void;
  additionalOptions?: ModalOption[];
  hideOptions?: boolean;
};

/** Shows a web page as a screen, with a header like that of a browser. */
export function WebView({
  source,
  getRef,
  onMessage,
  scriptEnabled = true,
  injectedScript,
  onLoadStart,
  onLoadEnd,
  onError,
  onNavigationStateChange,
  additionalOptions,
  hideOptions = false,
}: Props) {
  const page = useRef<WebPageHandle>(null);
  const [reloads, setReloads] = useState(0);
  const [progress, setProgress] = useState(0);
  const [location, setLocation] = useState({ url: '', canGoBack: false, canGoForward: false });
  const onProgress = useMemo(() => throttle(setProgress, PROGRESS_INTERVAL_MS), []);

  const takePage = useCallback(
    (handle: WebPageHandle | null) => {
      page.current = handle;
      getRef?.(handle);
    },
    [getRef],
  );

  return (
    <View style={styles.screen}>
      <WebViewHeader
        {...location}
        additionalOptions={additionalOptions}
        goBackPage={() => page.current?.goBack()}
        goForwardPage={() => page.current?.goForward()}
        hideOptions={hideOptions || !location.url}
        rootDomain={extractRootDomain(location.url)}
      />
      <View style={styles.strip}>
        {progress > 0.005 && progress < 0.8 && (
          <View style={[styles.progress, { width: `${progress * 100}%` }]} testID="load-progress" />
        )}
      </View>
      <WebPage
        injectedScript={injectedScript}
        key={reloads}
        onError={onError}
        onLoadEnd={event => {
          onLoadEnd?.(event);
          // A new key mounts the page again, which loads `source` again.
          if (event.nativeEvent.domain === 'NSURLErrorDomain') {
            setReloads(count => Math.min(count + 1, MAX_RELOADS));
          }
        }}
        onLoadStart={onLoadStart}
        onMessage={onMessage}
        onNavigationStateChange={({ url, canGoBack, canGoForward }) => {
          setLocation({ url, canGoBack, canGoForward });
          onNavigationStateChange?.(url);
        }}
        onProgress={onProgress}
        ref={takePage}
        scriptEnabled={scriptEnabled}
        source={source}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  strip: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1, height: 5 },
  progress: {
    backgroundColor: '#0EDFA6',
    borderBottomRightRadius: 4,
    borderTopRightRadius: 4,
    height: 4,
  },
});
