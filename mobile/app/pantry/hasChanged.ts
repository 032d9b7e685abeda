type Properties = Record<string, unknown>;

const readPath = (record: unknown, path: string) =>
  path.split('.').reduce((value, key) => (value as Properties | undefined)?.[key], record);

/** Whether two records differ at any of the paths ("purchase.node.status"). */
export const hasChanged = (one: object, other: object, paths: readonly string[]) =>
  paths.some(path => readPath(one, path) !== readPath(other, path));
