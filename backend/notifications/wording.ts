const LONGEST_NAME = 60;
const MOST_NAMED = 4;

const shortened = (name: string) =>
  name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME).trimEnd()}…` : name;

/** Returns "strawberries, milk, eggs, rice and 3 more". */
export function formatList(names: readonly string[]) {
  const first = names.slice(0, MOST_NAMED).map(shortened).join(', ');
  return names.length > MOST_NAMED ? `${first} and ${names.length - MOST_NAMED} more` : first;
}

export const pluralize = (count: number, one: string, many = `${one}s`) =>
  `${count} ${count === 1 ? one : many}`;
