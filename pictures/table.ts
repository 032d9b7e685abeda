/*
 * Builds tables and vessels as SVG text. Tables fill the whole square from its corner and end with
 * the light of the window, whereas vessels are drawn around the origin and left for the caller to
 * place. Vessels stack faces from the largest to the smallest, each with a gradient of its own
 * from `lit`, whose ids come from a counter shared by the module. The page must define the window
 * gradient, exported here as `LIGHTS`, and the filters that the shapes name, such as `cast` and
 * `soft`.
 */
import { at, type Random, ring, SIZE, shade, solid, turned } from './canvas.ts';

const MIDDLE = SIZE / 2;

/** The light of a window, which falls on every table. */
export const LIGHTS = `
  <radialGradient id="window" cx="0.28" cy="0.2" r="0.95">
    <stop offset="0" stop-color="#fff" stop-opacity="0.5"/><stop offset="0.45" stop-color="#fff" stop-opacity="0"/>
    <stop offset="1" stop-color="#4a1d08" stop-opacity="0.3"/>
  </radialGradient>`;

/**
 * `fill` may be a colour or a reference to a gradient, and `more` is put into the tag as it
 * stands, so it has to be complete attributes.
 */
const everything = (fill: string, more = '') =>
  `<rect width="${SIZE}" height="${SIZE}" fill="${fill}" ${more}/>`;

/** A painted table in the light of a window. */
export const painted = (color: string) => everything(color) + everything('url(#window)');

/** Planks of wood. */
export function wooden(random: Random, color: string) {
  // Six planks of 180 reach from -10 to 1070, and each is 900 wide, so they cover a `SIZE` of up
  // to 900.
  const planks = [0, 1, 2, 3, 4, 5].map(plank => {
    // A line with y 100 and bend 10 starts at 100, is pulled towards 110 and then 90, and ends at
    // 105. The ranges keep it on its plank: even y 172 with bend 14 ends at 179.
    const grain = Array.from({ length: 9 }, () => {
      const y = random.between(8, 172);
      const bend = random.between(-14, 14);
      return `<path d="M0 ${y}C250 ${y + bend} 600 ${y - bend} 900 ${y + bend / 2}" stroke="${shade(color, -0.18)}" stroke-width="${random.between(1, 3.5)}" opacity="${random.between(0.25, 0.6)}" fill="none"/>`;
    });
    // Drawn after the grain, so moving this line would change the table that a given seed
    // produces. The grain is shaded from the plain colour, not from this tone, and so looks alike
    // on all planks.
    const tone = shade(color, random.between(-0.07, 0.07));
    // The dark strip along the top edge is the gap between planks. The first one falls at -10,
    // outside the picture, and the next at 170.
    return at(
      0,
      plank * 180 - 10,
      `<rect width="900" height="180" fill="${tone}"/>${grain.join('')}<rect width="900" height="3" fill="${shade(color, -0.45)}" opacity="0.6"/>`,
    );
  });
  // The light is laid once over the joined planks, so that it runs across the whole table instead
  // of starting anew on each plank.
  return planks.join('') + everything('url(#window)');
}

/** A cloth with stripes both ways, or one way only. */
export function checked(color: string, stripe: string, width = 60, bothWays = true) {
  // Stripes and gaps are equally wide. Sixteen stripes end at 31 * width - 300, which is 1560 for
  // a width of 60, so narrower stripes cover less. Starting at -300 leaves spare cloth for the
  // corners when the group turns.
  const stripes = (turn: number) =>
    `<g transform="rotate(${turn} ${MIDDLE} ${MIDDLE})">${Array.from(
      { length: 16 },
      (_, index) =>
        `<rect x="${index * width * 2 - 300}" y="-300" width="${width}" height="1500" fill="${stripe}" opacity="0.5"/>`,
    ).join('')}</g>`;
  // The two turns differ by 90 degrees, so the stripes cross squarely. Where they do, two layers
  // of opacity 0.5 cover 0.75 of the cloth, which gives the darker squares of a weave.
  return (
    everything(color) + stripes(18) + (bothWays ? stripes(108) : '') + everything('url(#window)')
  );
}

/** A table in front of a wall, for what looks best from the side. */
export const counter = (wall: string, table: string, edge: number) =>
  everything(wall) +
  `<circle cx="300" cy="230" r="330" fill="#fff" opacity="0.22" filter="url(#misty)"/>
   <rect y="${edge}" width="${SIZE}" height="${SIZE - edge}" fill="${table}"/>
   <rect y="${edge}" width="${SIZE}" height="14" fill="${shade(table, 0.3)}"/>
   <ellipse cx="480" cy="${edge + 150}" rx="390" ry="34" fill="#3d1606" opacity="0.5" filter="url(#hazy)"/>` +
  everything('url(#window)', 'opacity="0.7"');

/** A folded napkin under the dish. */
export const napkin = (x: number, y: number, turn: number, color: string, stripe: string) =>
  at(
    x,
    y,
    `<g filter="url(#cast)">${turned(
      turn,
      `<rect x="-170" y="-230" width="340" height="460" rx="10" fill="${color}"/>
       <path d="M-130-230v460M-112-230v460M130-230v460M112-230v460" stroke="${stripe}" stroke-width="7"/>
       <path d="M-170 40h340" stroke="#000" opacity="0.07" stroke-width="5"/>`,
    )}</g>`,
  );

/**
 * Both shadows are shifted down and to the right, away from the window at the upper left. They
 * have to be drawn before the vessel, which then covers all but their edges.
 */
const standing = (radius: number) =>
  `<circle cx="16" cy="30" r="${radius}" fill="#3d1606" opacity="0.42" filter="url(#misty)"/>
   <circle cx="6" cy="10" r="${radius}" fill="#3d1606" opacity="0.5" filter="url(#soft)"/>`;

/**
 * The coordinates are fractions of the box around the filled shape, so the same slant from upper
 * left to lower right suits any size.
 */
const gradient = (id: string, from: string, to: string) =>
  `<linearGradient id="${id}" x1="0.15" y1="0.1" x2="0.85" y2="0.9"><stop offset="0" stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`;

/**
 * Never reset, because many drawings can share one page, and a repeated id would let one face pick
 * up the gradient of another.
 */
let gradients = 0;
/** Light on a face that looks up to it, or, from dark to light, one that turns away. */
function lit(from: string, to: string, draw: (fill: string) => string) {
  // The definition is returned next to the shape that uses it, so the result can be nested
  // anywhere without being registered elsewhere.
  const id = `lit${gradients++}`;
  return `<defs>${gradient(id, from, to)}</defs>${draw(`url(#${id})`)}`;
}

/**
 * A light `from` makes the face look raised, a dark one hollow. Each smaller disc leaves a ring of
 * the one below: a plate of radius 300 shows a rim 5 wide, and its hollow starts at 231.
 */
const disc = (radius: number, from: string, to: string) =>
  lit(from, to, fill => `<circle r="${radius}" fill="${fill}"/>`);

/** A flat plate; food lies within three quarters of its radius. */
export const plate = (radius: number, color = '#FBF6EE', line?: string) =>
  standing(radius) +
  disc(radius, shade(color, 0.75), shade(color, -0.13)) +
  disc(radius - 5, shade(color, 0.3), shade(color, -0.03)) +
  (line ? `<circle r="${radius - 17}" fill="none" stroke="${line}" stroke-width="7"/>` : '') +
  disc(radius * 0.77, shade(color, -0.16), shade(color, 0.55)) +
  disc(radius * 0.755, shade(color, -0.03), shade(color, 0.12));

/** A bowl from above; `filling` is what it holds, drawn within 0.86 of its radius. */
export const bowl = (radius: number, color: string, filling: string) =>
  standing(radius) +
  disc(radius, shade(color, 0.55), shade(color, -0.3)) +
  disc(radius * 0.965, shade(color, 0.15), shade(color, -0.05)) +
  disc(radius * 0.93, shade(color, -0.45), shade(color, 0.2)) +
  filling +
  `<circle r="${radius * 0.895}" fill="none" stroke="#2a0d02" stroke-width="${radius * 0.07}" opacity="0.28" filter="url(#soft)" transform="translate(-4 -5)"/>` +
  `<path d="M${-radius * 0.83} ${-radius * 0.48}A${radius * 0.96} ${radius * 0.96} 0 0 1 ${-radius * 0.2} ${-radius * 0.94}" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round" opacity="0.75" filter="url(#soft)"/>`;

/** Soup, sauce or porridge: the surface that fills a bowl. */
export const surface = (radius: number, color: string) =>
  disc(radius, shade(color, -0.14), shade(color, 0.1)) +
  `<ellipse cx="${-radius * 0.35}" cy="${-radius * 0.45}" rx="${radius * 0.42}" ry="${radius * 0.22}" fill="#fff" opacity="0.2" filter="url(#misty)" transform="rotate(-38)"/>`;

/** A cast-iron or enamelled pan. */
export function pan(radius: number, color: string, filling: string, handle = 40) {
  // The handle starts inside the rim so that no gap shows: with a radius of 300 it runs from 270
  // to 570, and the discs drawn later hide the first 30.
  const grip = turned(
    handle,
    `<rect x="${radius * 0.9}" y="-25" width="300" height="50" rx="24" fill="${color}"/>`,
  );
  // The dark ring comes after the filling and covers 0.855 to 0.915 of the radius, so its shade
  // falls on the edge of the food and makes it look sunken. The filling is not clipped and should
  // stay within the floor at 0.89.
  return (
    standing(radius) +
    solid('round', grip) +
    disc(radius, shade(color, 0.4), shade(color, -0.35)) +
    disc(radius * 0.96, shade(color, -0.1), shade(color, 0.05)) +
    disc(radius * 0.92, shade(color, -0.5), shade(color, 0.25)) +
    disc(radius * 0.89, shade(color, -0.2), shade(color, 0)) +
    filling +
    `<circle r="${radius * 0.885}" fill="none" stroke="#140602" stroke-width="${radius * 0.06}" opacity="0.35" filter="url(#soft)" transform="translate(-4 -5)"/>`
  );
}

/** A pot with two ears. */
export const pot = (radius: number, color: string, filling: string) =>
  ring(2, radius + 14, 20, 200)
    .map(({ x, y, degrees }) =>
      at(
        x,
        y,
        solid(
          'round',
          turned(
            degrees,
            `<rect x="-30" y="-62" width="60" height="124" rx="28" fill="${color}"/>`,
          ),
        ),
      ),
    )
    .join('') + bowl(radius, color, filling);

/** A chopping board. */
export const board = (width: number, height: number, color: string, turn = 0) =>
  `<g filter="url(#cast)">${turned(
    turn,
    lit(shade(color, 0.2), shade(color, -0.12), fill => {
      const lines = [0.18, 0.36, 0.53, 0.7, 0.86].map(
        part =>
          `<path d="M${-width / 2 + 20} ${(part - 0.5) * height}q${width / 3} ${18 - part * 30} ${width - 40} 0" fill="none" stroke="${shade(color, -0.25)}" stroke-width="2.5" opacity="0.4"/>`,
      );
      return `<rect x="${-width / 2}" y="${-height / 2}" width="${width}" height="${height}" rx="44" fill="${fill}"/>${lines.join('')}`;
    }),
  )}</g>`;

/** A deep dish for the oven with straight sides. */
export const dish = (width: number, height: number, color: string, filling: string, turn = 0) => {
  // The inset is taken from every side, hence twice from width and height: 600 by 400 with an
  // inset of 20 gives 560 by 360, starting at -280 and -180.
  const box = (inset: number, fill: string, corner: number) =>
    `<rect x="${-width / 2 + inset}" y="${-height / 2 + inset}" width="${width - 2 * inset}" height="${height - 2 * inset}" rx="${corner}" fill="${fill}"/>`;
  // The outer box runs from light to dark and the inner one from dark to light, which makes walls
  // around a hollow. The filling turns with the dish and is not clipped, so it should keep 20 away
  // from each side.
  return turned(
    turn,
    `<g filter="url(#cast)">${lit(shade(color, 0.5), shade(color, -0.25), fill => box(0, fill, 56))}</g>
     ${lit(shade(color, -0.4), shade(color, 0.15), fill => box(20, fill, 44))}
     ${filling}`,
  );
};

/** A baking sheet under paper. */
export const sheet = (width: number, height: number, turn = 0) =>
  turned(
    turn,
    `<g filter="url(#cast)">${lit('#D9DCE0', '#8F959E', fill => `<rect x="${-width / 2}" y="${-height / 2}" width="${width}" height="${height}" rx="34" fill="${fill}"/>`)}</g>
     ${lit('#8A9099', '#C9CDD3', fill => `<rect x="${-width / 2 + 16}" y="${-height / 2 + 16}" width="${width - 32}" height="${height - 32}" rx="24" fill="${fill}"/>`)}
     <rect x="${-width / 2 + 30}" y="${-height / 2 + 24}" width="${width - 60}" height="${height - 48}" rx="6" fill="#F7EBD8"/>
     <path d="M${-width / 2 + 30} ${-height * 0.2}l${width - 60} 26M${-width * 0.16} ${-height / 2 + 24}l-24 ${height - 48}" stroke="#CDB894" stroke-width="2.5" opacity="0.5"/>`,
  );
