import { Platform, View } from 'react-native';
import { WebView } from 'react-native-webview';
import type { PageCache } from './pageCache.types';

type Page = { clearCache?: (withFiles: boolean) => void };

let openPage: Page | null = null;

const holdPage = (page: Page | null) => {
  openPage = page;
};

export const pageCache: PageCache = {
  exists: Platform.OS === 'android',
  clear: () => openPage?.clearCache?.(false),
  Holder: ({ uri }) => (
    <View style={{ height: 0, width: 0 }}>
      <WebView ref={holdPage} source={{ uri }} />
    </View>
  ),
};
