type Properties = Record<string, unknown>;

const readPath = (record: unknown, path: string) =>
  path.split('.').reduce((value, key) => (value as Properties | undefined)?.[key], record);

/** Whether two records differ at any of the paths ("purchase.node.status"). */
export const hasChanged = (one: object, other: object, paths: readonly string[]) =>
  paths.some(path => readPath(one, path) !== readPath(other, path));

const countElements = (value: unknown) => Object.keys(value ?? {}).length;

type Comparison<Props extends object> = {
  next: Props;
  current: Props;
  /** These props count as changed only when their number of elements changes. */
  propsForSizeCheck?: readonly (keyof Props)[];
};

/**
 * Whether a component must render again. Functions are ignored, because they are new at every
 * render.
 */
export function shallowCompareNoFunc<Props extends object>({
  next,
  current,
  propsForSizeCheck = [],
}: Comparison<Props>) {
  return (Object.keys(next) as (keyof Props)[]).some(name => {
    if (typeof next[name] === 'function') return false;
    return propsForSizeCheck.includes(name)
      ? countElements(next[name]) !== countElements(current[name])
      : next[name] !== current[name];
  });
}
