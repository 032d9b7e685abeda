import { act } from '@testing-library/react-native';
import type { RefObject } from 'react';
import type { CarouselProps, CarouselRef } from 'react-native-reanimated-carousel';
import { pass, renderWithStore } from '../testing';
import { LoadingSwiper, type Slide } from './LoadingSwiper';

const mockNext = jest.fn();
let mockSwipeTo: (index: number) => void;

type Swiper = CarouselProps<unknown> & { ref: RefObject<Pick<CarouselRef, 'next'>> };

jest.mock('react-native-reanimated-carousel', () => ({
  Carousel: ({ ref, onSnapToItem }: Swiper) => {
    ref.current = { next: mockNext };
    mockSwipeTo = index => onSnapToItem?.(index);
    return null;
  },
  Pagination: () => null,
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the next slide comes five seconds after the last change, even if the user made it', async () => {
  const onIndexChanged = jest.fn();
  const items: Slide[] = [
    { icon: '🧾', text: 'Reading' },
    { icon: '🥑', text: 'Matching' },
  ];
  await renderWithStore(<LoadingSwiper items={items} onIndexChanged={onIndexChanged} />);
  expect(onIndexChanged.mock.calls).toEqual([[0]]);

  await pass(4000);
  await act(async () => mockSwipeTo(1));
  await pass(4900);
  expect(mockNext).not.toHaveBeenCalled();
  await pass(200);
  expect(mockNext).toHaveBeenCalledTimes(1);
  expect(onIndexChanged.mock.calls).toEqual([[0], [1]]);
});
