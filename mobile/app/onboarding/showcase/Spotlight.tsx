import { StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import type { ShowcaseItem } from '../../core/onboarding/showcase';
import { createMovement, Moving } from '../../platform/controls/movement';

const CORNER = 10;

const closeIn = createMovement({
  durationMs: 300,
  timing: 'ease-in-out',
  frames: {
    from: { opacity: 0, transform: [{ scale: 1.6 }] },
    to: { opacity: 1, transform: [{ scale: 1 }] },
  },
});

type Frame = Pick<ShowcaseItem, 'itemX' | 'itemY' | 'itemW' | 'itemH' | 'rectangle'>;

/** For an ellipse, the frame contains the centre and the radii. */
function outlineOf({ itemX, itemY, itemW, itemH, rectangle }: Frame) {
  const corner = rectangle ? Math.min(CORNER, itemW / 2, itemH / 2) : 0;
  const arc = (x: number, y: number) => `a${corner} ${corner} 0 0 1 ${x} ${y}`;
  if (!rectangle) {
    return `M${itemX - itemW} ${itemY}a${itemW} ${itemH} 0 1 0 ${2 * itemW} 0a${itemW} ${itemH} 0 1 0 ${-2 * itemW} 0z`;
  }
  const [across, down] = [itemW - 2 * corner, itemH - 2 * corner];
  return `M${itemX + corner} ${itemY}h${across}${arc(corner, corner)}v${down}${arc(-corner, corner)}h${-across}${arc(-corner, -corner)}v${-down}${arc(corner, -corner)}z`;
}

type Props = {
  /** The part that stays bright. */
  frame: Frame;
  /** The place and size of the layer that contains the drawing, in the window. */
  layer: { x: number; w: number; h: number };
  color: string;
};

/** Dims everything except one element of the screen. */
export function Spotlight({ frame, layer, color }: Props) {
  const { itemX, itemY, itemW, itemH, rectangle } = frame;
  const centre = rectangle ? [itemX + itemW / 2, itemY + itemH / 2] : [itemX, itemY];
  // A wide browser window shows the application in its middle, and the whole window is dimmed.
  const windowWidth = layer.w + 2 * layer.x;
  return (
    <Moving.View
      style={[StyleSheet.absoluteFill, { transformOrigin: [centre[0], centre[1], 0] }, closeIn]}
    >
      <Svg height="100%" style={[styles.drawing]} width="100%">
        <Path
          d={`M${-layer.x} 0h${windowWidth}v${layer.h}h${-windowWidth}z${outlineOf(frame)}`}
          fill={color}
          fillRule="evenodd"
        />
      </Svg>
    </Moving.View>
  );
}

const styles = StyleSheet.create({ drawing: { overflow: 'visible' } });
