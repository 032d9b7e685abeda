import Svg, { Path, Text as SvgText } from 'react-native-svg';
import { pointOnRing, ringSlicePath } from '../../components/pictures/ringSlice';

type Slice = { total: number; color: string };

const OUTER = 0.9;
const INNER = 0.5;
const LETTER = { width: 8.5, height: 14 };

/**
 * Returns whether an amount fits into its slice. A slice at the side is as high as it is long, and
 * one at the top as wide.
 */
function hasRoom(text: string, middle: number, share: number, radius: number) {
  const angle = 2 * Math.PI * middle;
  const needed =
    Math.abs(Math.cos(angle)) * text.length * LETTER.width +
    Math.abs(Math.sin(angle)) * LETTER.height;
  return 2 * Math.PI * radius * share >= needed;
}
const OUTLINE = { fill: '#2B3A55', stroke: '#2B3A55', strokeWidth: 2 };

/**
 * A ring chart with the amount in each slice. White lines separate the slices, so that they can be
 * told apart without colours.
 */
export function Ring({ slices, size }: { slices: Slice[]; size: number }) {
  const whole = slices.reduce((sum, { total }) => sum + total, 0);
  const center = size / 2;
  const radii = { outerRadius: center * OUTER, innerRadius: center * INNER };
  const starts = slices.map(
    (_, index) => slices.slice(0, index).reduce((sum, { total }) => sum + total, 0) / whole,
  );
  const drawn = slices.map((slice, index) => {
    const from = starts[index];
    const share = slice.total / whole;
    const middle = from + share / 2;
    const radius = center * ((OUTER + INNER) / 2);
    const [x, y] = pointOnRing(middle, radius, center);
    const amount = `$${Math.round(slice.total)}`;
    return {
      ...slice,
      x,
      y,
      // The legend tells the amounts of all slices.
      amount: hasRoom(amount, middle, share, radius) ? amount : undefined,
      path: ringSlicePath({ from, to: from + share, center, ...radii }),
    };
  });
  return (
    <Svg height={size} width={size}>
      {drawn.map(({ color, path }) => (
        <Path d={path} fill={color} key={path} stroke="white" strokeWidth={2} />
      ))}
      {drawn
        .filter(({ amount }) => amount)
        .flatMap(({ amount, x, y, path }) =>
          // The outline is drawn first, because it would otherwise cover parts of the letters.
          [OUTLINE, { fill: 'white' }].map(look => (
            <SvgText
              fontFamily="Lato-Black"
              fontSize={14}
              key={`${path} ${look.fill}`}
              textAnchor="middle"
              x={x}
              y={y + 5}
              {...look}
            >
              {amount}{' '}
            </SvgText>
          )),
        )}
    </Svg>
  );
}
