import type { ReactElement } from 'react';
import { View } from 'react-native';
import { lazyComponent } from '../waiting/lazyComponent';
import type { PagesProps } from './SwipedPages';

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
