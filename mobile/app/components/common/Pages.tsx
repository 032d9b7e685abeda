import type { ReactElement, Ref } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { loadLater } from './loadLater';

export type PagesHandle = { next: () => void };

export type PagesProps<Item> = {
  items: Item[];
  renderPage: (page: { item: Item; index: number }) => ReactElement;
  width?: number;
  /** The page shown first. */
  start?: number;
  /** The first page follows the last. */
  loop?: boolean;
  /** A row of dots over the pages, one for each. */
  dots?: { bottom: number; color: string; currentColor: string };
  onChange?: (index: number) => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<PagesHandle>;
};

const FirstPage = ({ items, renderPage, start = 0, width, style }: PagesProps<unknown>) => (
  <View style={[style, { width }]}>
    {start in items && renderPage({ item: items[start], index: start })}
  </View>
);

/** Pages that are swiped sideways. Until they can move, the first one stands still. */
export const Pages = loadLater<PagesProps<unknown>>(() => import('./SwipedPages'), FirstPage) as <
  Item,
>(
  props: PagesProps<Item>,
) => ReactElement;
