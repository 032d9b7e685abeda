import {
  type ImageStyle,
  PixelRatio,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { screen } from '../../platform/screen/screen';
import { REFERENCE_SCREEN } from '../../platform/screen/screenLimits';
import { isIphoneX } from '../../platform/settings/deviceFacts';

const { width: windowWidth, height: windowHeight } = screen.scalingWindow;

/** Converts a width on the reference screen to this screen. */
export const px = (size: number) => (size * windowWidth) / REFERENCE_SCREEN.width;
/** Converts a height on the reference screen to this screen. */
export const pxh = (size: number) => (size * windowHeight) / REFERENCE_SCREEN.height;
/**
 * Converts a radius, border or font size on the reference screen to this screen, in whole physical
 * pixels.
 */
export const pxr = (size: number) => PixelRatio.roundToNearestPixel(pxh(size));

const SCALING: Record<string, ((size: number) => number) | undefined> = {
  height: pxh,
  top: pxh,
  bottom: pxh,
  maxHeight: pxh,
  marginTop: pxh,
  marginBottom: pxh,
  paddingTop: pxh,
  paddingBottom: pxh,
  width: px,
  left: px,
  right: px,
  marginLeft: px,
  marginRight: px,
  marginHorizontal: px,
  paddingLeft: px,
  paddingRight: px,
  borderRadius: pxr,
  borderWidth: pxr,
  fontSize: pxr,
};

const FULL_SCREEN_SIZES: Record<string, number | undefined> = {
  width: windowWidth,
  left: windowWidth,
  right: windowWidth,
  height: windowHeight,
  top: windowHeight,
  bottom: windowHeight,
};

const isSmallScreen =
  !isIphoneX && windowWidth < REFERENCE_SCREEN.width && windowHeight < REFERENCE_SCREEN.height;

function scaleValue(key: string, value: unknown) {
  const scale = SCALING[key];
  if (!scale || typeof value !== 'number') return value;
  return Math.abs(value) === FULL_SCREEN_SIZES[key] ? value : scale(value);
}

const scaleStyle = (style: object) =>
  Object.fromEntries(Object.entries(style).map(([key, value]) => [key, scaleValue(key, value)]));

type Styles<Names> = { [Name in keyof Names]: ViewStyle | TextStyle | ImageStyle };

/** A `StyleSheet` whose sizes shrink on screens that are smaller than the reference screen. */
export const ResponsiveStyleSheet = {
  create<Names extends Styles<Names>>(styles: Names & Styles<unknown>): Names {
    if (!isSmallScreen) return StyleSheet.create(styles) as Names;
    const scaled = Object.entries(styles as Record<string, object>).map(([name, style]) => [
      name,
      scaleStyle(style),
    ]);
    return StyleSheet.create(Object.fromEntries(scaled)) as Names;
  },
};
