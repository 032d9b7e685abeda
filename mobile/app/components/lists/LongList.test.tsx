import { render } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { pass } from '../testing';
import { LongList } from './LongList';

const PAGE = 30;
const renderItem = ({ item }: { item: number }) => <Text>{item}</Text>;

function Pages({ onRead }: { onRead: (pages: number) => void }) {
  const [pages, setPages] = useState(1);
  const readMore = () => {
    onRead(pages + 1);
    setPages(pages + 1);
  };
  return (
    <LongList
      data={Array.from({ length: pages * PAGE }, (_, row) => row)}
      readMore={readMore}
      renderItem={renderItem}
    />
  );
}

test('a list that isn’t scrolled only loads a few pages in advance', async () => {
  jest.useFakeTimers();
  const onRead = jest.fn();
  const { unmount } = await render(<Pages onRead={onRead} />);
  for (let rests = 0; rests < 20; rests += 1) await pass(200);
  expect(onRead.mock.calls).toEqual([[2], [3], [4]]);
  await unmount();
  jest.useRealTimers();
});
