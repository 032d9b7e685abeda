import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';
import type { WebPageComponent } from './WebPage.types';

export const WebPage: WebPageComponent = ({
  ref,
  scriptEnabled,
  injectedScript,
  onProgress,
  ...page
}) => (
  <WebView
    {...page}
    ref={ref}
    allowsInlineMediaPlayback
    cacheEnabled={false}
    cacheMode="LOAD_NO_CACHE"
    injectedJavaScriptBeforeContentLoaded={injectedScript}
    javaScriptEnabled={scriptEnabled}
    onLoadProgress={({ nativeEvent }) => onProgress(nativeEvent.progress)}
    onShouldStartLoadWithRequest={Platform.OS === 'android' ? () => true : undefined}
    originWhitelist={['*']}
    setSupportMultipleWindows={false}
    sharedCookiesEnabled
  />
);
