export const toggle =
  (chosen: readonly string[], add: (value: string) => void, remove: (value: string) => void) =>
  (value: string) =>
    chosen.includes(value) ? remove(value) : add(value);
