/*
 * Draws leaves, stalks and chopped greens as SVG strings. Single leaves and sprigs start at 0 0
 * and grow to the right before they are turned, so they swing about the stem, whereas the lettuce
 * leaf is centred on zero. Scattered herbs take positions from a spread and vary in size, turn or
 * tone. Veins are drawn after the leaf and in a lighter colour, as they would vanish beneath it.
 */
import {
  at,
  curve,
  type Point,
  type Random,
  ring,
  scatter,
  shade,
  solid,
  spread,
  turned,
} from '../canvas.ts';
import { ellipse, line, path } from './shapes.ts';

export const leaf = (turn: number, length = 60, color = '#4FA83D', width = 0.5) => {
  // This is the height of the curve's control points, not of the leaf. The defaults give 18.6,
  // while the edge itself bulges to only about 14.6.
  const half = length * width * 0.62;
  // The side veins are measured by the same half height, so they shrink along with a narrow leaf
  // and stay inside it.
  return solid(
    'leafy',
    turned(
      turn,
      path(
        `M0 0C${length * 0.15} ${-half} ${length * 0.7} ${-half * 1.1} ${length} 0C${length * 0.7} ${half * 1.1} ${length * 0.15} ${half} 0 0Z`,
        color,
      ) +
        line(
          `M${length * 0.04} 0H${length * 0.9}M${length * 0.25} 0l${length * 0.15} ${-half * 0.55}M${length * 0.25} 0l${length * 0.15} ${half * 0.55}M${length * 0.48} 0l${length * 0.14} ${-half * 0.5}M${length * 0.48} 0l${length * 0.14} ${half * 0.5}`,
          shade(color, 0.32),
          length * 0.022,
          'opacity="0.8"',
        ),
    ),
  );
};

/** A few leaves that spring from one point. */
export const sprig = (turn: number, size = 60, color = '#4FA83D', leaves = 5) =>
  ring(leaves, 0, turn - 80, turn + 80)
    .toSorted((a, b) => Math.abs(b.degrees - turn) - Math.abs(a.degrees - turn))
    .map(({ degrees }, place) =>
      leaf(degrees, size * (0.75 + 0.25 * (place / leaves)), color, 0.62),
    )
    .join('');

/** Parsley or cilantro. */
export const parsley = (turn: number, size = 22, color = '#4C9E35') =>
  solid(
    'leafy',
    turned(
      turn,
      line(`M${-size * 1.2} 0H0`, color, size * 0.13) +
        [-62, 0, 62]
          .map(degrees =>
            turned(
              degrees,
              path(
                `M0 0C${size * 0.2} ${-size * 0.5} ${size * 0.5} ${-size * 0.55} ${size * 0.62} ${-size * 0.34}C${size * 0.8} ${-size * 0.5} ${size * 1.1} ${-size * 0.25} ${size} 0C${size * 1.1} ${size * 0.25} ${size * 0.8} ${size * 0.5} ${size * 0.62} ${size * 0.34}C${size * 0.5} ${size * 0.55} ${size * 0.2} ${size * 0.5} 0 0Z`,
                color,
              ),
            ),
          )
          .join(''),
    ),
  );

/** Rosemary, thyme or dill: a stalk with fine leaves. */
export const twig = (turn: number, length = 130, color = '#5E8C4A', needle = 20, step = 9) => {
  // Rounding down keeps the needles on the stalk: length 130 and step 9 give 14 pairs, the last at
  // x 117. A length below one step gives a bare stalk.
  const needles = Array.from({ length: Math.floor(length / step) }, (_, index) => {
    const x = index * step;
    // Needles shorten evenly toward the tip, down to about half: with the defaults the first is 20
    // long and the last 11.
    const long = needle * (1 - index / (length / step) / 2);
    // The lower needle starts half a step further on, so the two sides alternate.
    return `M${x} 0l${long * 0.7} ${-long}M${x + step / 2} 0l${long * 0.7} ${long}`;
  });
  // The stalk begins at -25, so the twig turns about its first needle and not about the cut end.
  return solid(
    'leafy',
    turned(
      turn,
      line(`M-25 0H${length}`, shade(color, -0.25), 4) +
        line(needles.join(''), color, needle * 0.24),
    ),
  );
};

/**
 * The pieces are joined first and finished as one group, not one by one. Half a turn covers the
 * whole range because an ellipse looks the same after 180 degrees.
 */
export const choppedHerbs = (random: Random, radius: number, count: number, color = '#4C9E35') =>
  solid(
    'leafy',
    spread(random, count, radius, 16)
      .map(([x, y]) =>
        at(
          x,
          y,
          turned(
            random.between(0, 180),
            ellipse(
              random.between(4, 8),
              3,
              random.pick([color, shade(color, 0.2), shade(color, -0.15)]),
            ),
          ),
        ),
      )
      .join(''),
  );

/** Rings of green onions or chives. */
export const greenRings = (random: Random, radius: number, count: number, size = 10, inner = 0) =>
  scatter(spread(random, count, radius, size * 2, inner), () =>
    solid(
      'thin',
      `<ellipse rx="${size}" ry="${size * random.between(0.65, 1)}" fill="#D9EDB0" stroke="${random.pick(['#5DAA3A', '#7CC04F', '#468F2F'])}" stroke-width="${size * 0.5}"/>`,
    ),
  );

export const lettuce = (random: Random, turn: number, length = 150, color = '#9CCF5A') => {
  const edge = (side: number) =>
    Array.from({ length: 7 }, (_, index): Point => {
      const part = index / 6;
      // The 0.1 and 0.94 keep the sine just above zero at both ends, about 0.1 and 0.09, so the
      // two sides never meet in one point. At length 150 the middle bulges about 40 before the
      // random factor.
      return [
        part * length - length / 2,
        side * Math.sin(part * Math.PI * 0.94 + 0.1) * length * 0.27 * random.between(0.82, 1.18),
      ];
    });
  // The second side is reversed so that the outline goes out along one edge and back along the
  // other; in the same direction it would cross itself.
  return solid(
    'small',
    turned(
      turn,
      path(curve([...edge(-1), ...edge(1).reverse()], true), color) +
        line(
          `M${-length * 0.46} 0Q0 ${-length * 0.03} ${length * 0.36} 0M${-length * 0.15} 0l${length * 0.14} ${-length * 0.13}M${-length * 0.15} 0l${length * 0.14} ${length * 0.13}M${length * 0.08} 0l${length * 0.12} ${-length * 0.11}M${length * 0.08} 0l${length * 0.12} ${length * 0.11}`,
          '#F1F8DA',
          length * 0.035,
        ),
    ),
  );
};
