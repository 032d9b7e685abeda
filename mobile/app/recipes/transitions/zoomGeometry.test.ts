import {
  closesByPull,
  closesBySwipe,
  getDrag,
  getLanding,
  getOriginCoordinates,
  getZoomInCoordinates,
} from './zoomGeometry';

const phone = { width: 375, height: 812 };
const card = { pageX: 10, pageY: 200, itemWidth: 172.5, itemHeight: 207 };

test.each([
  ['the list zooms to the card', getZoomInCoordinates(card, phone), [2.1739, 83.25, -2.98]],
  ['a card that was not measured', getZoomInCoordinates({}, phone), [2, 85.75, 214.5]],
  ['the screen grows out of the card', getOriginCoordinates(card, phone), [0.46, -76.25, 13.24]],
  ['its picture flies back', getLanding(card, phone), [0.46, -84.25, 76.3]],
])('%s', (_, { scale, x, y }, [expectedScale, expectedX, expectedY]) => {
  expect(scale).toBeCloseTo(expectedScale, 3);
  expect(x).toBeCloseTo(expectedX, 1);
  expect(y).toBeCloseTo(expectedY, 1);
});

test.each([
  ['from the edge, also when it sinks a little', { moveX: 40, dx: 20, dy: 12 }, true, 'back'],
  ['hardly from the edge', { moveX: 40, dx: 4, dy: 0 }, false, undefined],
  ['down from the top', { moveX: 200, dx: 3, dy: 12 }, true, 'down'],
  ['down in the middle of the text', { moveX: 200, dx: 3, dy: 12 }, false, undefined],
  ['up', { moveX: 200, dx: -30, dy: -12 }, true, undefined],
])('a drag %s', (_, finger, isAtTop, drag) => {
  expect(getDrag(finger, isAtTop, phone)).toBe(drag);
});

test('a drag closes the screen if it is long or fast enough', () => {
  expect([162, 163].map(dy => closesByPull(dy, phone))).toEqual([false, true]);
  expect(closesBySwipe(75, 0, phone)).toBe(true);
  expect(closesBySwipe(30, 1.2, phone)).toBe(true);
  expect(closesBySwipe(30, 0.5, phone)).toBe(false);
});
