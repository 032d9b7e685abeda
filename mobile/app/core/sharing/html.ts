type Part = Markup | readonly Markup[] | string | number | false | null | undefined;

/** HTML that can be inserted into a page without escaping. */
export class Markup {
  constructor(readonly text: string) {}
}

const ESCAPES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

function toHtml(part: Part): string {
  if (part instanceof Markup) return part.text;
  if (Array.isArray(part)) return part.map(toHtml).join('');
  if (part === false || part == null) return '';
  return String(part).replace(/[&<>"']/g, character => ESCAPES[character]);
}

/** A template tag that escapes every inserted text. */
export const html = (template: TemplateStringsArray, ...parts: Part[]) =>
  new Markup(String.raw({ raw: template }, ...parts.map(toHtml)));
