/**
 * Writes single SVG elements as strings; circles and ellipses sit at 0 0 unless `more` adds `cx`
 * and `cy`. `more` goes in unescaped and must not repeat an attribute.
 */
export const circle = (radius: number, fill: string, more = '') =>
  `<circle r="${radius}" fill="${fill}" ${more}/>`;

export const ellipse = (rx: number, ry: number, fill: string, more = '') =>
  `<ellipse rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`;

export const path = (d: string, fill: string, more = '') =>
  `<path d="${d}" fill="${fill}" ${more}/>`;

export const line = (d: string, stroke: string, width: number, more = '') =>
  `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;
