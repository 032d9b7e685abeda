import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { WebView } from 'react-native-webview';
import { forgottenStorage } from '../retailerSites/siteStorage';
import type { WebPageComponent, WebPageHandle } from './WebPage.types';

/**
 * Shops also link to their own applications. The web view would show an error instead of the page.
 */
const IS_PAGE = /^(https?|about|data|blob):/i;

/**
 * When memory is short, Android ends a page's process, for example while the user looks for a code
 * in their mail. Its view can't be used any more, so a new one opens the same page.
 */
function useRevival(start: string) {
  const address = useRef(start);
  const [revived, setRevived] = useState({ times: 0, start, uri: start });
  return {
    key: revived.times,
    uri: revived.start === start ? revived.uri : start,
    setAddress: (url: string) => {
      address.current = url;
    },
    revive: (hasCrashed: boolean) => {
      // A page that has crashed would only crash again.
      const uri = hasCrashed ? 'about:blank' : address.current;
      setRevived(({ times }) => ({ times: times + 1, start, uri }));
    },
  };
}

const Page: WebPageComponent = ({
  ref,
  source,
  scriptEnabled,
  injectedScript,
  onMessage,
  onNavigationStateChange,
  onProgress,
  ...page
}) => {
  const view = useRef<WebView<object>>(null);
  useImperativeHandle(ref, () => view.current as WebPageHandle);
  const { key, uri, setAddress, revive } = useRevival(source.uri);
  return (
    <WebView
      {...page}
      allowsInlineMediaPlayback
      cacheEnabled={false}
      cacheMode="LOAD_NO_CACHE"
      injectedJavaScriptBeforeContentLoaded={`${forgottenStorage.emptyInPage()}\n${injectedScript ?? ''}`}
      javaScriptEnabled={scriptEnabled}
      key={key}
      // iOS also ends the page's process, but keeps the view.
      onContentProcessDidTerminate={() => view.current?.reload()}
      onLoadProgress={({ nativeEvent }) => onProgress(nativeEvent.progress)}
      onMessage={
        onMessage &&
        (({ nativeEvent: { data, url } }) =>
          onMessage({ nativeEvent: { data, origin: new URL(url).origin } }))
      }
      onNavigationStateChange={state => {
        setAddress(state.url);
        onNavigationStateChange(state);
      }}
      onRenderProcessGone={({ nativeEvent }) => revive(nativeEvent.didCrash)}
      onShouldStartLoadWithRequest={({ url }) => IS_PAGE.test(url)}
      originWhitelist={['*']}
      ref={view}
      // The package's own error page would cover the one of the web view.
      renderError={() => <></>}
      setSupportMultipleWindows={false}
      sharedCookiesEnabled
      source={{ uri }}
    />
  );
};

/** If the site's storage belongs to a former session, it is emptied before the page opens. */
export const WebPage: WebPageComponent = page => {
  const [address] = useState(page.source.uri);
  const [emptyPage, setEmptyPage] = useState<{ html: string; baseUrl: string } | 'unneeded'>();
  useEffect(() => {
    forgottenStorage
      .pageThatEmpties(address)
      .then(emptyPage => setEmptyPage(emptyPage ?? 'unneeded'));
  }, [address]);
  if (!emptyPage) return null;
  if (emptyPage === 'unneeded') return <Page {...page} />;
  return <WebView onLoadEnd={() => setEmptyPage('unneeded')} source={emptyPage} />;
};
