import { PixelRatio } from 'react-native';

const STYLE = {
  width: 300,
  height: 45,
  fontSize: 15,
  borderRadius: 50,
  marginVertical: 10,
  lineHeight: 17,
  maxWidth: '100%',
} as const;

function load(width: number, height: number, isIphoneX = false) {
  jest.resetModules();
  jest.doMock('../../platform/screen/screen', () => ({
    screen: { scalingWindow: { width, height } },
  }));
  jest.doMock('../../platform/settings/deviceFacts', () => ({ isIphoneX }));
  jest
    .spyOn(PixelRatio, 'roundToNearestPixel')
    .mockImplementation(size => Math.round(size * 3) / 3);
  return jest.requireActual<typeof import('./responsive')>('./responsive');
}

test.each([
  ['wide enough', 375, 640, false],
  ['high enough', 360, 800, false],
  ['notched', 360, 640, true],
])('a %s screen keeps the designed sizes', (_, width, height, isIphoneX) => {
  const { ResponsiveStyleSheet } = load(width, height, isIphoneX);
  expect(ResponsiveStyleSheet.create({ box: STYLE }).box).toEqual(STYLE);
});

test('sizes are reduced on a smaller screen than the reference screen', () => {
  const { ResponsiveStyleSheet } = load(360, 640);
  const { box, full } = ResponsiveStyleSheet.create({
    box: STYLE,
    full: { width: 360, left: -360, height: 640, marginLeft: 360 },
  });
  expect(box).toEqual({
    ...STYLE,
    width: 288,
    height: expect.closeTo(43.178, 3),
    fontSize: expect.closeTo(14.333, 3),
    borderRadius: 48,
  });
  expect(full).toEqual({ width: 360, left: -360, height: 640, marginLeft: 345.6 });
});

test('some sizes change with every screen', () => {
  const { px, pxh, pxr } = load(411, 800);
  expect(px(18)).toBeCloseTo(19.728);
  expect(pxh(667)).toBe(800);
  expect(pxr(10)).toBe(12);
});
