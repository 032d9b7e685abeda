import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { extractRootDomain } from '../../core/utils/webAddress';
import { WebPage } from '../../platform/controls/WebPage';
import { type HiddenWebview, HiddenWebviews, setWebviewManagerRef } from '../hiddenWebviews';

const ignore = () => {};

const InvisibleWebview = ({
  url,
  injectedJavaScript,
  onLoadEnd,
  onMessage,
  onError,
}: HiddenWebview) => (
  <WebPage
    injectedScript={injectedJavaScript}
    onError={onError}
    onLoadEnd={onLoadEnd ?? ignore}
    onMessage={({ nativeEvent }) => {
      // The page may have navigated to another site, whose messages must be ignored. Retailers use
      // other subdomains for signing in.
      if (extractRootDomain(nativeEvent.origin) === extractRootDomain(url))
        onMessage?.(nativeEvent.data);
    }}
    onNavigationStateChange={ignore}
    onProgress={ignore}
    scriptEnabled
    source={{ uri: url }}
  />
);

/** Renders the hidden pages of retailers. It is mounted once for the whole application. */
export function InvisibleWebviewManager() {
  const [shown, setShown] = useState<HiddenWebview[]>([]);
  useEffect(() => setWebviewManagerRef(new HiddenWebviews(setShown)), []);
  if (shown.length === 0) return null;
  return (
    <View style={styles.unseen}>
      {shown.map(({ key, ...page }) => (
        <InvisibleWebview {...page} key={key} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  unseen: { height: 0, overflow: 'hidden', position: 'absolute', width: 0 },
});
