const SVG = 'http://www.w3.org/2000/svg';

function svgElement(name: string, attributes: object, ...parts: Element[]) {
  const element = document.createElementNS(SVG, name);
  for (const [attribute, value] of Object.entries(attributes))
    element.setAttribute(attribute, value);
  element.append(...parts);
  return element;
}

const ids = new Map<string, string>();

/**
 * Returns a CSS filter that gives all of a picture this colour. The page gets one
 * filter for each colour.
 */
export function tintFilter(color: string) {
  const known = ids.get(color);
  if (known) return `url(#${known})`;
  const id = `tint-${ids.size}`;
  const flood = svgElement('feFlood', { 'flood-color': color });
  const shape = svgElement('feComposite', { in2: 'SourceAlpha', operator: 'in' });
  const style = 'height: 0; position: absolute; width: 0';
  const svg = svgElement(
    'svg',
    { 'aria-hidden': true, style },
    svgElement('filter', { id }, flood, shape),
  );
  document.body.append(svg);
  ids.set(color, id);
  return `url(#${id})`;
}
