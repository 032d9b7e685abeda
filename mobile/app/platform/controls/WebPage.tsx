import { useImperativeHandle, useRef } from 'react';
import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';
import { emptyForgottenStorage } from '../retailerSites/siteStorage';
import type { WebPageComponent, WebPageHandle } from './WebPage.types';

export const WebPage: WebPageComponent = ({
  ref,
  scriptEnabled,
  injectedScript,
  onProgress,
  ...page
}) => {
  const view = useRef<WebView<object>>(null);
  useImperativeHandle(ref, () => view.current as WebPageHandle);
  return (
    <WebView
      {...page}
      ref={view}
      // When memory is short, iOS ends the page's process. Without a reload, the page would stay
      // blank.
      onContentProcessDidTerminate={() => view.current?.reload()}
      allowsInlineMediaPlayback
      cacheEnabled={false}
      cacheMode="LOAD_NO_CACHE"
      injectedJavaScriptBeforeContentLoaded={`${emptyForgottenStorage()}\n${injectedScript ?? ''}`}
      javaScriptEnabled={scriptEnabled}
      onLoadProgress={({ nativeEvent }) => onProgress(nativeEvent.progress)}
      onShouldStartLoadWithRequest={Platform.OS === 'android' ? () => true : undefined}
      originWhitelist={['*']}
      setSupportMultipleWindows={false}
      sharedCookiesEnabled
    />
  );
};
