import type { ReactElement, Ref } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { lazyComponent } from '../waiting/lazyComponent';

export type PagesHandle = { next: () => void };

export type PagesProps<Item> = {
  items: Item[];
  renderPage: (page: { item: Item; index: number }) => ReactElement;
  width?: number;
  /** The index of the first page to show. */
  start?: number;
  /** Continues with the first page after the last. */
  loop?: boolean;
  /** Shows a row of dots above the pages, one for each page. */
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

/**
 * Pages that the user swipes horizontally. Only the first page is shown until their code has
 * loaded.
 */
export const Pages = lazyComponent<PagesProps<unknown>>(() => import('./SwipedPages'), {
  Waiting: FirstPage,
}) as <Item>(props: PagesProps<Item>) => ReactElement;
