/*
 * Builds packages as SVG strings from stacked layers, each painted over the ones before: the body
 * comes first, and a label goes on before the emblem that sits on it. Callers choose the colours,
 * while the paper of the labels is shared. `emblem` only writes a reference made of `emoji:` and
 * hexadecimal code points, joined by hyphens when there are several. The filters named here must
 * be defined in the page that holds the drawing.
 */
import { shade, solid } from '../canvas.ts';

// What shops sell in bottles, jars and cans looks alike: a picture on the label tells one from the
// other. All are drawn around 0 0 and fill a square from -420 to 420.

const PAPER = '#FFFAEF';

/** One of the ready drawings. */
export const emblem = (codePoint: string, size: number, x = 0, y = 0) =>
  `<image href="emoji:${codePoint}" x="${x - size / 2}" y="${y - size / 2}" width="${size}" height="${size}"/>`;

/**
 * Rows for `feColorMatrix`, giving red, green, blue and alpha. Only the green of the drawing feeds
 * the new colours, so light and shade survive; the last row keeps the transparency. With `red`, a
 * green of 0.6 becomes 0.84 red, 0.13 green and 0.13 blue. The numbers count on the sRGB setting
 * of the filter below.
 */
const PEPPER_COLORS = {
  red: '0 0.9 0 0 0.3  0 0.55 0 0 -0.2  0 0.35 0 0 -0.08  0 0 0 1 0',
  orange: '0 0.6 0 0 0.6  0 0.8 0 0 -0.05  0 0.1 0 0 0.02  0 0 0 1 0',
  yellow: '0 0.7 0 0 0.55  0 0.8 0 0 0.15  0 0.1 0 0 0.02  0 0 0 1 0',
};

/** The ready drawing of a green pepper in another colour. Its stem, a fifth of it, stays green. */
export function pepper(color: keyof typeof PEPPER_COLORS, size: number, y = 0) {
  // A nested `svg` shows just one strip of the drawing. Its view box is as large as the element,
  // so nothing is scaled, and only `y` moves the strip.
  const part = (top: number, height: number, drawing: string) =>
    `<svg x="${-size / 2}" y="${y + top}" width="${size}" height="${height}" viewBox="${-size / 2} ${top} ${size} ${height}">${drawing}</svg>`;
  const top = -size / 2;
  // Both strips use this value, so they meet without a gap. At size 262 and `y` 116, the stem
  // covers about -15 to 41 and the recoloured rest 41 to 247.
  const stem = size * 0.215;
  return (
    `<filter id="${color}" color-interpolation-filters="sRGB"><feColorMatrix values="${PEPPER_COLORS[color]}"/></filter>` +
    part(top, stem, emblem('1fad1', size)) +
    part(top + stem, size - stem, `<g filter="url(#${color})">${emblem('1fad1', size)}</g>`)
  );
}

/**
 * Goes between body and label in each container that uses it, so that a label covers the gloss.
 */
const shine = (x: number, from: number, to: number, width = 34) =>
  `<path d="M${x} ${from}V${to}" stroke="#fff" stroke-width="${width}" stroke-linecap="round" opacity="0.5" filter="url(#soft)"/>`;

/**
 * Without a picture there is no label either, which leaves the front free for a caller's own
 * drawing. The lid comes last and overlaps the body by 20, from -270 to -250.
 */
export const jar = (content: string, lid: string, picture?: string) =>
  solid('big', `<rect x="-255" y="-270" width="510" height="670" rx="95" fill="${content}"/>`) +
  shine(-200, -190, 320) +
  (picture
    ? `<rect x="-255" y="-90" width="510" height="350" fill="${PAPER}"/>${emblem(picture, 310, 0, 86)}`
    : '') +
  solid('round', `<rect x="-240" y="-400" width="480" height="150" rx="36" fill="${lid}"/>`);

/** With an empty label. */
export const plainJar =
  jar('#E9DDC8', '#9AA3AB') +
  `<rect x="-255" y="-60" width="510" height="290" fill="${PAPER}"/>
   <path d="M-120 50H120M-80 120H80" stroke="#D3CBBB" stroke-width="22" stroke-linecap="round"/>`;

/** Slim, with a black lid to sprinkle from. */
export const spiceJar = (content: string, picture?: string) =>
  solid('big', `<rect x="-205" y="-215" width="410" height="615" rx="60" fill="${content}"/>`) +
  shine(-158, -150, 330, 28) +
  (picture
    ? `<rect x="-205" y="-30" width="410" height="290" fill="${PAPER}"/>${emblem(picture, 262, 0, 116)}`
    : '') +
  solid('round', '<rect x="-190" y="-400" width="380" height="205" rx="40" fill="#2F3338"/>');

/**
 * The emblem sits in the middle of the label, which runs from 30 to 320. Callers that leave out
 * `picture` put their own label near the same height, so moving this one means moving theirs too.
 */
export const bottle = (content: string, cap: string, picture?: string) =>
  solid(
    'big',
    `<path d="M-68 -330H68V-200C68 -130 190 -120 190 -10V340Q190 408 122 408H-122Q-190 408 -190 340V-10C-190 -120 -68 -130 -68 -200Z" fill="${content}"/>`,
  ) +
  shine(-146, 10, 330, 28) +
  (picture
    ? `<rect x="-190" y="30" width="380" height="290" fill="${PAPER}"/>${emblem(picture, 262, 0, 176)}`
    : '') +
  solid('round', `<rect x="-80" y="-415" width="160" height="120" rx="24" fill="${cap}"/>`);

/** To squeeze. */
export const squeezeBottle = (color: string, cap: string, picture?: string) =>
  solid(
    'big',
    `<path d="M-150 -200Q-205 -180 -205 -90V330Q-205 408 -130 408H130Q205 408 205 330V-90Q205 -180 150 -200Z" fill="${color}"/>`,
  ) +
  shine(-150, -90, 320, 30) +
  (picture ? `<circle cy="110" r="160" fill="${PAPER}"/>${emblem(picture, 230, 0, 110)}` : '') +
  solid(
    'round',
    `<path d="M-60 -410H60L130 -190H-130Z" fill="${cap}" stroke="${cap}" stroke-width="24" stroke-linejoin="round"/>`,
  );

/**
 * The lid covers the curved top of the body, and the rim at the foot follows its lower curve. The
 * paper disc ends at 235, clear of the rim that starts at 318.
 */
export const can = (label: string, picture: string) =>
  solid('big', `<path d="M-270 -330Q0 -410 270 -330V330Q0 410 -270 330Z" fill="${label}"/>`) +
  `<circle cy="30" r="205" fill="${PAPER}"/>${emblem(picture, 300, 0, 30)}` +
  solid(
    'small',
    '<ellipse cy="-328" rx="272" ry="62" fill="#C9CED4"/><ellipse cy="-328" rx="232" ry="46" fill="#E6E9EC"/>',
  ) +
  solid('small', '<path d="M-270 318Q0 398 270 318V346Q0 426 -270 346Z" fill="#B9BFC6"/>');

/**
 * Spout and fold lines take their shade from `color`, so one argument sets the whole carton. The
 * line at -190 marks where the sloping top meets the sides.
 */
export const carton = (color: string, picture: string) =>
  solid(
    'big',
    `<path d="M-230 -190L-150 -330H150L230 -190V405H-230Z" fill="${color}" stroke="${color}" stroke-width="16" stroke-linejoin="round"/>`,
  ) +
  solid(
    'small',
    `<rect x="-158" y="-412" width="316" height="92" rx="12" fill="${shade(color, -0.12)}"/>`,
  ) +
  `<path d="M-230 -190H230" stroke="${shade(color, -0.22)}" stroke-width="9" opacity="0.7"/>
   <rect x="-190" y="-130" width="380" height="440" rx="40" fill="${PAPER}"/>${emblem(picture, 340, 0, 90)}`;

/** Of cardboard, as mixes are sold. */
export const box = (color: string, picture: string) =>
  solid('big', `<rect x="-290" y="-390" width="580" height="790" rx="22" fill="${color}"/>`) +
  `<path d="M-290 -300H290" stroke="${shade(color, -0.2)}" stroke-width="9" opacity="0.7"/>
   <circle cy="60" r="225" fill="${PAPER}"/>${emblem(picture, 320, 0, 60)}`;

/** Of paper, folded at the top. */
export const bag = (color: string, picture: string) =>
  solid(
    'big',
    `<path d="M-265 -270Q-290 60 -275 405H275Q290 60 265 -270Z" fill="${color}" stroke="${color}" stroke-width="18" stroke-linejoin="round"/>`,
  ) +
  solid(
    'small',
    `<rect x="-262" y="-400" width="524" height="150" rx="18" fill="${shade(color, -0.1)}"/>`,
  ) +
  `<circle cy="80" r="205" fill="${PAPER}"/>${emblem(picture, 300, 0, 80)}`;

/**
 * The emblem lies straight on the tub, without paper behind it. The lid is wider than the body and
 * hides its upper edge.
 */
export const tub = (color: string, lid: string, picture?: string) =>
  solid(
    'big',
    `<path d="M-330 -160L-270 350Q-260 400 -200 400H200Q260 400 270 350L330 -160Z" fill="${color}"/>`,
  ) +
  (picture ? emblem(picture, 340, 0, 120) : '') +
  solid('round', `<rect x="-375" y="-260" width="750" height="130" rx="46" fill="${lid}"/>`);
