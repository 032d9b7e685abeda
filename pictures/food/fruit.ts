/*
 * Draws fruit, nuts and whole spices as SVG strings around 0 0. Most pieces stack simple paths
 * from the outside in, skin before flesh and body before grain, then rotate the stack as one so
 * that the parts stay aligned. Nothing here is random: equal arguments give equal markup, and
 * variety has to come from the turns, sizes and colours that callers pass.
 */
import { at, curve, type Point, ring, shade, solid, turned } from '../canvas.ts';
import { circle, ellipse, line, path } from './shapes.ts';

/**
 * The skin's ends lie two sizes apart and its arc has a radius of one size, so it is exactly half
 * a circle, bulging downward at turn 0. At size 46 the skin reaches about 33 below zero and the
 * flesh about 20, which leaves the rind thickest at the bottom.
 */
export const wedge = (size: number, turn: number, skin: string, flesh: string) =>
  solid(
    'small',
    turned(
      turn,
      path(
        `M${-size} ${-size * 0.28}A${size} ${size} 0 0 0 ${size} ${-size * 0.28}Q0 ${size * 0.05} ${-size} ${-size * 0.28}Z`,
        skin,
      ) +
        path(
          `M${-size * 0.88} ${-size * 0.22}A${size * 0.9} ${size * 0.82} 0 0 0 ${size * 0.88} ${-size * 0.22}Q0 ${size * 0.05} ${-size * 0.88} ${-size * 0.22}Z`,
          flesh,
        ),
    ),
  );

/** A wheel of lemon, lime or orange. */
export const citrusSlice = (size = 44, peel = '#F9C51B', flesh = '#FCE46B', turn = 0) =>
  solid(
    'thin',
    circle(size, peel) +
      circle(size * 0.88, '#FFFBE6') +
      turned(
        turn,
        ring(8, 0)
          .map(({ degrees }) =>
            turned(
              degrees,
              path(
                `M${size * 0.1} 0L${size * 0.7} ${-size * 0.25}Q${size * 0.86} 0 ${size * 0.7} ${size * 0.25}Z`,
                flesh,
                'stroke-linejoin="round"',
              ),
            ),
          )
          .join(''),
      ),
  );

/**
 * Peel first, then flesh, the order in which the slice and the wedge take them. The const
 * assertion keeps it a pair of fixed length, so it can be spread into those parameters.
 */
export const LIME = ['#5FA52B', '#C6E57A'] as const;

/**
 * Here the turn comes second, before the colours, whereas the round slice takes it last.
 */
export const citrusWedge = (size = 46, turn = 0, peel = '#F9C51B', flesh = '#FCE46B') =>
  wedge(size, turn, peel, flesh);

/**
 * The crown is a closed curve whose ten points alternate between 0.42 and 0.2 of the size, 7.98
 * and 3.8 by default, which gives five lobes. The number of points must stay even, or two equal
 * radii would meet where the curve closes.
 */
export const berry = (size = 19, color = '#4A5FB0') =>
  solid('round', circle(size, color)) +
  at(
    size * 0.12,
    -size * 0.08,
    `<path d="${curve(
      ring(10, 1).map(
        ({ x, y }, place): Point => [
          x * size * (place % 2 ? 0.2 : 0.42),
          y * size * (place % 2 ? 0.2 : 0.42),
        ],
      ),
      true,
    )}" fill="${shade(color, -0.45)}"/>`,
  );

/**
 * Sixteen beads go from the outer ring inward, so the middle one lies on top. At size 24 the rings
 * have radii 17.28 and 9.12 and a bead 8.16, so neighbours overlap and the berry reaches 25.44.
 */
export const raspberry = (size = 24, color = '#D92F55') =>
  [...ring(9, size * 0.72), ...ring(6, size * 0.38), { x: 0, y: 0 }]
    .map(({ x, y }) => at(x, y, solid('small', circle(size * 0.34, color))))
    .join('');

/**
 * At turn 0 the tip points down, a full size below zero; the pale heart follows the same outline
 * and ends at 0.62.
 */
export const strawberrySlice = (turn: number, size = 40) =>
  solid(
    'small',
    turned(
      turn,
      path(
        `M0 ${size}C${-size * 0.6} ${size * 0.7} ${-size} ${-size * 0.1} ${-size * 0.7} ${-size * 0.65}Q0 ${-size * 1.05} ${size * 0.7} ${-size * 0.65}C${size} ${-size * 0.1} ${size * 0.6} ${size * 0.7} 0 ${size}Z`,
        '#E32C3C',
      ) +
        path(
          `M0 ${size * 0.62}C${-size * 0.35} ${size * 0.4} ${-size * 0.55} 0 ${-size * 0.36} ${-size * 0.4}Q0 ${-size * 0.62} ${size * 0.36} ${-size * 0.4}C${size * 0.55} 0 ${size * 0.35} ${size * 0.4} 0 ${size * 0.62}Z`,
          '#FBB7AE',
        ),
    ),
  );

/**
 * The red stroke adds 3 around the skin at any size. The flesh dips slightly past the skin's own
 * lower edge, so it is this stroke that keeps a thin red line there.
 */
export const appleSlice = (turn: number, size: number) =>
  solid(
    'small',
    turned(
      turn,
      path(
        `M${-size * 0.6} ${size * 0.2}Q0 ${-size * 0.72} ${size * 0.6} ${size * 0.2}Q0 ${size * 0.02} ${-size * 0.6} ${size * 0.2}Z`,
        '#C9322B',
        'stroke="#C9322B" stroke-width="6" stroke-linejoin="round"',
      ) +
        path(
          `M${-size * 0.56} ${size * 0.2}Q0 ${-size * 0.56} ${size * 0.56} ${size * 0.2}Q0 ${size * 0.04} ${-size * 0.56} ${size * 0.2}Z`,
          '#FAD98A',
        ),
    ),
  );

/**
 * The width is a share of the size that sets the curve's control points, stronger at the left, so
 * that end is plumper. The grain lines stand 0.22 of the size off the axis whatever the width, so
 * a width below about 0.26 would leave them outside the nut.
 */
export const nut = (turn: number, size = 22, color = '#B9793D', width = 0.58) =>
  solid(
    'small',
    turned(
      turn,
      path(
        `M${-size} 0C${-size * 0.6} ${-size * width * 1.25} ${size * 0.5} ${-size * width} ${size} 0C${size * 0.5} ${size * width} ${-size * 0.6} ${size * width * 1.25} ${-size} 0Z`,
        color,
      ) +
        line(
          `M${-size * 0.7} 0H${size * 0.6}M${-size * 0.5} ${-size * 0.22}L${size * 0.3} ${-size * 0.2}M${-size * 0.5} ${size * 0.22}L${size * 0.3} ${size * 0.2}`,
          shade(color, -0.3),
          size * 0.06,
          'opacity="0.7"',
        ),
    ),
  );

/** Half a pecan or walnut. */
export const nutHalf = (turn: number, size = 26, color = '#A8672F') =>
  solid(
    'small',
    turned(
      turn,
      ellipse(size, size * 0.62, color) +
        line(`M${-size * 0.85} 0H${size * 0.85}`, shade(color, -0.45), size * 0.13) +
        line(
          [-0.5, -0.15, 0.2, 0.52]
            .map(
              part =>
                `M${size * part} ${-size * 0.12}l${size * 0.1} ${-size * 0.3}M${size * part} ${size * 0.12}l${size * 0.1} ${size * 0.3}`,
            )
            .join(''),
          shade(color, -0.3),
          size * 0.08,
        ),
    ),
  );

export const coffeeBean = (turn: number, size = 30) =>
  solid(
    'wet',
    turned(
      turn,
      ellipse(size, size * 0.68, '#4A2616') +
        line(`M${-size * 0.8} 0Q0 ${size * 0.3} ${size * 0.8} 0`, '#1E0D06', size * 0.13),
    ),
  );

/**
 * The two rolls span -15 to 2 and 0 to 17, and the overlap of 2 prevents a gap. Thickness stays 32
 * at any length.
 */
export const cinnamonStick = (turn: number, length: number) =>
  solid(
    'small',
    turned(
      turn,
      `<rect x="${-length / 2}" y="-15" width="${length}" height="17" rx="8" fill="#A35F2C"/><rect x="${-length / 2}" y="0" width="${length}" height="17" rx="8" fill="#8E4E20"/>`,
    ),
  );

/**
 * A petal is centred half a size out and is half a size long to either side, so it runs from the
 * middle to the full size.
 */
export const starAnise = (size: number) =>
  ring(8, size * 0.5)
    .map(({ x, y, degrees }) =>
      at(
        x,
        y,
        solid(
          'small',
          turned(
            degrees,
            ellipse(size * 0.5, size * 0.19, '#7A3D1C') +
              ellipse(size * 0.2, size * 0.09, '#D08A4A'),
          ),
        ),
      ),
    )
    .join('');
