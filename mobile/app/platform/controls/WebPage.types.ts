import type { ComponentType, RefCallback } from 'react';

type PageEvent<Details> = { nativeEvent: Details };

/**
 * `origin` is that of the page that sent the message, for example "https://shop.example". Check it,
 * because any open page can send one. Android doesn't tell the rest of the address.
 */
export type PageMessage = PageEvent<{ data: string; origin: string }>;
/** On iOS, `domain` contains the kind of error when loading has failed. */
export type PageLoad = PageEvent<{ url: string; domain?: string }>;
type PageNavigation = { url: string; canGoBack: boolean; canGoForward: boolean };

export type WebPageHandle = { reload: () => void; goBack: () => void; goForward: () => void };

export type WebPageProps = {
  ref?: RefCallback<WebPageHandle>;
  source: { uri: string };
  scriptEnabled: boolean;
  /** Runs in each page before its own content loads. */
  injectedScript?: string;
  onMessage?: (event: PageMessage) => void;
  onLoadStart?: (event: PageLoad) => void;
  /** Called after each load, even if it has failed. */
  onLoadEnd: (event: PageLoad) => void;
  onError?: () => void;
  /** From 0 to 1. */
  onProgress: (progress: number) => void;
  onNavigationStateChange: (page: PageNavigation) => void;
};

/** Shows a web page and the pages that it links to. They are always loaded from the network. */
export type WebPageComponent = ComponentType<WebPageProps>;
