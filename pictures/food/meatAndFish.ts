/*
 * Draws meat, fish and shellfish as SVG strings around 0 0. Pieces are built from the back to the
 * front: bone before meat, shell before lining, and browning or shine at the end. Parts of one
 * piece that get different finishes are turned separately by the same angle, and they stay aligned
 * because they share one origin. The irregular pieces need a random source, while the others give
 * the same markup for the same arguments.
 */
import { at, blob, curve, type Point, type Random, ring, shade, solid, turned } from '../canvas.ts';
import { dust } from './sauces.ts';
import { circle, line, path } from './shapes.ts';

/** A chunk, fried brown. */
export const chunk = (random: Random, size = 40, color = '#B86A36', squeeze = 0.82) =>
  solid(
    'round',
    turned(
      random.between(0, 180),
      path(blob(random, size, size * squeeze, 0.14, 8), color) +
        at(
          -size * 0.1,
          0,
          path(
            blob(random, size * 0.6, size * 0.4, 0.3, 7),
            shade(color, -0.22),
            'opacity="0.5" filter="url(#soft)"',
          ),
        ),
    ),
  );

/**
 * The filters are nested, so the crumb texture is made first and the outer one works on the
 * roughened result. Swapping them would change the look.
 */
export const meatball = (random: Random, size = 44, color = '#9A5A33') =>
  `<g filter="url(#round)"><g filter="url(#crumb)">${path(blob(random, size, size, 0.05), color)}</g></g>`;

/** A slice of steak: brown outside, pink within. */
export const steakSlice = (turn: number, length = 130, width = 40) =>
  solid(
    'small',
    turned(
      turn,
      `<rect x="${-length / 2}" y="${-width / 2}" width="${length}" height="${width}" rx="${width * 0.42}" fill="#43200F"/>
       <rect x="${-length / 2 + 7}" y="${-width / 2 + 7}" width="${length - 14}" height="${width - 12}" rx="${width * 0.34}" fill="#8A3529"/>
       <rect x="${-length / 2 + 15}" y="${-width / 2 + 12}" width="${length - 30}" height="${width - 23}" rx="${width * 0.24}" fill="#B84A42"/>`,
    ),
  );

/** A drumstick, roasted. */
export const drumstick = (turn: number, size = 100) =>
  solid(
    'small',
    turned(
      turn,
      line(`M0 0H${size * 1.5}`, '#F6E9D4', size * 0.17) +
        at(size * 1.5, -size * 0.08, circle(size * 0.13, '#F6E9D4')) +
        at(size * 1.5, size * 0.08, circle(size * 0.13, '#F6E9D4')),
    ),
  ) +
  solid(
    'big',
    turned(
      turn,
      path(
        `M${-size * 0.7} 0C${-size * 0.7} ${-size * 0.75} ${size * 0.3} ${-size * 0.7} ${size * 1.05} ${-size * 0.13}V${size * 0.13}C${size * 0.3} ${size * 0.7} ${-size * 0.7} ${size * 0.75} ${-size * 0.7} 0Z`,
        '#C9772C',
      ),
    ),
  );

/** A whole roast chicken, breast up. */
export const roastChicken = (random: Random, size = 190) =>
  at(-size * 0.62, size * 0.62, drumstick(112, size * 0.46)) +
  at(size * 0.62, size * 0.62, drumstick(68, size * 0.46)) +
  at(
    -size * 0.86,
    -size * 0.2,
    solid('round', turned(62, path(blob(random, size * 0.4, size * 0.2, 0.05), '#B9661F'))),
  ) +
  at(
    size * 0.86,
    -size * 0.2,
    solid('round', turned(-62, path(blob(random, size * 0.4, size * 0.2, 0.05), '#B9661F'))),
  ) +
  solid(
    'big',
    path(
      `M0 ${-size * 0.98}C${size * 0.62} ${-size * 0.98} ${size * 0.95} ${-size * 0.3} ${size * 0.82} ${size * 0.3}C${size * 0.7} ${size * 0.86} ${size * 0.3} ${size * 0.95} 0 ${size * 0.95}S${-size * 0.7} ${size * 0.86} ${-size * 0.82} ${size * 0.3}C${-size * 0.95} ${-size * 0.3} ${-size * 0.62} ${-size * 0.98} 0 ${-size * 0.98}Z`,
      '#D98A35',
    ),
  ) +
  `<g filter="url(#hazy)">${path(`M0 ${-size * 0.75}Q${-size * 0.05} 0 0 ${size * 0.75}`, 'none', `stroke="#8F4510" stroke-width="16" opacity="0.6"`)}
   <ellipse cx="${-size * 0.36}" cy="${-size * 0.25}" rx="${size * 0.24}" ry="${size * 0.42}" fill="#F6BE6B" opacity="0.75"/>
   <ellipse cx="${size * 0.38}" cy="${-size * 0.2}" rx="${size * 0.2}" ry="${size * 0.38}" fill="#EBA550" opacity="0.6"/></g>` +
  dust(random, size * 0.75, 110, '#5A2A0C', 4);

/**
 * Six specks circle a seventh in the middle, at half the size, well inside the paler disc. The
 * darker rim is the 0.14 of the radius that this disc leaves free, 3.92 at the default 28.
 */
export const chorizo = (size = 28) =>
  solid(
    'small',
    circle(size, '#B32A18') +
      circle(size * 0.86, '#CF4526') +
      ring(6, size * 0.5)
        .map(({ x, y }) => at(x, y, circle(size * 0.11, '#F3B08A')))
        .join('') +
      circle(size * 0.12, '#F3B08A'),
  );

/**
 * The body is a thick open arc around 0 0, so turning it spins the shrimp about the middle of its
 * curl and not about its head or tail.
 */
export const shrimp = (turn: number, size = 40, color = '#F58A62') => {
  // The end angle passes 360 on purpose of the sweep: from 150 to 400 the arc covers 250 degrees,
  // whereas 40 as the end would run back the other way. It finishes at 40 degrees, about 0.77 and
  // 0.64 of the size from the centre, and the tail is placed at 0.76 and 0.64 to meet it. Change
  // one and the other has to follow.
  const body = ring(7, size, 150, 400).map(({ x, y }): Point => [x, y]);
  // The body is 0.62 of the size thick, so it covers radii from 0.69 to 1.31. The bands run from
  // 0.72 to 1.28 and so stay just within its edges. The tail is joined last and hides the end of
  // the body.
  return solid(
    'small',
    turned(
      turn,
      line(curve(body), color, size * 0.62) +
        line(curve(body), shade(color, 0.45), size * 0.16) +
        ring(6, size, 170, 360)
          .map(({ degrees }) =>
            turned(degrees, line(`M${size * 0.72} 0H${size * 1.28}`, shade(color, -0.16), 3)),
          )
          .join('') +
        at(
          size * 0.76,
          size * 0.64,
          turned(
            115,
            path(
              `M0 0L${size * 0.62} ${-size * 0.36}L${size * 0.45} 0L${size * 0.62} ${size * 0.36}Z`,
              '#E5573A',
              'stroke="#E5573A" stroke-width="4" stroke-linejoin="round"',
            ),
          ),
        ),
    ),
  );
};

/** A fillet of fish with its flakes. */
export const fillet = (
  turn: number,
  length = 250,
  width = 104,
  color = '#F4845C',
  glaze?: string,
) => {
  // The outline is kept in a variable because the glaze fills exactly the same shape. In it, T
  // mirrors the previous control point, which rounds the lower right corner to match the upper
  // one.
  const shape = `M${-length / 2} ${-width * 0.32}Q${-length * 0.5} ${-width / 2} ${-length * 0.3} ${-width / 2}H${length * 0.3}Q${length / 2} ${-width * 0.45} ${length / 2} 0T${length * 0.3} ${width / 2}H${-length * 0.3}Q${-length * 0.5} ${width / 2} ${-length / 2} ${width * 0.3}Z`;
  // A flake line spans 0.92 of the width, a little short of both edges, and bows sideways by half
  // of its 0.09 control offset: 11.25 at length 250.
  const flakes = [-0.36, -0.22, -0.08, 0.06, 0.2, 0.34].map(
    part => `M${length * part} ${-width * 0.46}q${length * 0.09} ${width * 0.46} 0 ${width * 0.92}`,
  );
  // The glaze goes over the flakes at 0.55 opacity, so they still show through. Without a glaze,
  // or with an empty string, nothing is added.
  return solid(
    'round',
    turned(
      turn,
      path(shape, color) +
        line(flakes.join(''), shade(color, 0.45), 5, 'opacity="0.8"') +
        (glaze ? path(shape, glaze, 'opacity="0.55"') : ''),
    ),
  );
};

/**
 * Shell, lining and meat are nested shapes, each shorter than the one before: at size 62 they run
 * from -62 to 62, -49.6 to 52.7 and -31 to 38.4. The lining is left outside the solid groups, so
 * it stays flat between two finished layers.
 */
export const mussel = (turn: number, size = 62) =>
  solid(
    'round',
    turned(
      turn,
      path(
        `M${-size} 0C${-size * 0.5} ${-size * 0.75} ${size * 0.85} ${-size * 0.75} ${size} 0C${size * 0.85} ${size * 0.5} ${-size * 0.5} ${size * 0.6} ${-size} 0Z`,
        '#2B3147',
      ),
    ),
  ) +
  turned(
    turn,
    path(
      `M${-size * 0.8} ${size * 0.02}C${-size * 0.4} ${-size * 0.55} ${size * 0.72} ${-size * 0.55} ${size * 0.85} 0C${size * 0.7} ${size * 0.36} ${-size * 0.4} ${size * 0.42} ${-size * 0.8} ${size * 0.02}Z`,
      '#B9C0D6',
    ),
  ) +
  solid(
    'wet',
    turned(
      turn,
      path(
        `M${-size * 0.5} 0C${-size * 0.2} ${-size * 0.36} ${size * 0.5} ${-size * 0.36} ${size * 0.62} 0C${size * 0.5} ${size * 0.26} ${-size * 0.2} ${size * 0.3} ${-size * 0.5} 0Z`,
        '#F08C2E',
      ),
    ),
  );
