import {
  getShopListYOffset,
  scrollPlanListToTop,
  scrollShopListToTop,
  setPlanListRef,
  setShopListRef,
  setShopListYOffset,
} from './ListScrollRegistry';

const scrolledTo = (y: number) => ({ nativeEvent: { contentOffset: { x: 0, y } } }) as never;

test('the scroll position of a tab’s list is known for as long as the list is mounted', () => {
  setShopListYOffset(scrolledTo(40));
  expect(getShopListYOffset()).toBe(0);
  setShopListRef({});
  setShopListYOffset(scrolledTo(40));
  expect(getShopListYOffset()).toBe(40);
  setShopListRef(null);
  expect(getShopListYOffset()).toBe(0);
  expect(scrollShopListToTop).not.toThrow();
});

test('both list views and scroll views can be scrolled', () => {
  const listView = { scrollToOffset: jest.fn() };
  const scrollView = { scrollTo: jest.fn() };
  setShopListRef(listView);
  scrollShopListToTop();
  setPlanListRef(scrollView);
  scrollPlanListToTop();
  expect(listView.scrollToOffset).toHaveBeenCalledWith({ offset: 0, animated: true });
  expect(scrollView.scrollTo).toHaveBeenCalledWith({ x: 0, y: 0, animated: true });
});
