type Texts = Map<string, string>;

/** Deep enough for the id in `{ node: { product: { id } } }`. */
const DEEPEST = 2;

const isId = (name: string) => /(^i|I)d$/.test(name);

/**
 * Returns the texts in a screen's parameters by their place. They tell what the screen is about.
 * Beside an id no other text counts, because a record may have changed.
 */
function textsOf(params: object, place = '', depth = 0, texts: Texts = new Map()): Texts {
  const hasId = Object.keys(params).some(isId);
  for (const [name, part] of Object.entries(params)) {
    if (typeof part === 'string' && (isId(name) || !hasId)) texts.set(`${place}.${name}`, part);
    else if (part && typeof part === 'object' && depth < DEEPEST) {
      textsOf(part, `${place}.${name}`, depth + 1, texts);
    }
  }
  return texts;
}

/**
 * Compares the parameters of two screens with the same name. Without any text, they are about
 * whatever is open, such as the next step of a form.
 */
export function isSameThing(one: object = {}, other: object = {}) {
  const texts = textsOf(one);
  const others = textsOf(other);
  const shared = [...texts.keys()].filter(place => others.has(place));
  if (shared.length === 0) return texts.size === 0 || others.size === 0;
  return shared.every(place => texts.get(place) === others.get(place));
}
