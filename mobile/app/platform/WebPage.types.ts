import type { ComponentType, RefCallback } from 'react';

type PageEvent<Details> = { nativeEvent: Details };

/** `url` is the address that the message comes from: any page that is open can post one. */
export type PageMessage = PageEvent<{ data: string; url: string }>;
/** A load that failed tells its kind in `domain`, on iOS only. */
export type PageLoad = PageEvent<{ url: string; domain?: string }>;
type PageNavigation = { url: string; canGoBack: boolean; canGoForward: boolean };

export type WebPageHandle = { reload: () => void; goBack: () => void; goForward: () => void };

export type WebPageProps = {
  ref?: RefCallback<WebPageHandle>;
  source: { uri: string };
  scriptEnabled: boolean;
  /** Runs in each page before its content loads. */
  injectedScript?: string;
  onMessage?: (event: PageMessage) => void;
  onLoadStart?: (event: PageLoad) => void;
  /** Called at the end of every load, also of one that failed. */
  onLoadEnd: (event: PageLoad) => void;
  onError?: () => void;
  /** From 0 to 1. */
  onProgress: (progress: number) => void;
  onNavigationStateChange: (page: PageNavigation) => void;
};

/** Shows a web page and the pages that it leads to, always fresh from the network. */
export type WebPageComponent = ComponentType<WebPageProps>;
