const BETWEEN_LINES = ' • ';

export const hasSeveralLines = (text: string) =>
  text.includes('\n') || text.includes(BETWEEN_LINES);

/** Writes "milk • eggs" for two lines. */
export const joinLines = (text: string) =>
  text.includes('\n')
    ? text
        .trim()
        .split(/\s*\n\s*/)
        .join(BETWEEN_LINES)
    : text;
