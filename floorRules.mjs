/**
 * The rules that let a folder only import from those before it in the list. Tests may import from everywhere. Folders
 * `beside` the others are bound by nothing, and `to` says more about the refused imports.
 */
export const standOn = (place, floors, { exempt = '', beside = [], to = {} } = {}) => [
  {
    name: `Name each folder of ${place} in floors.mjs`,
    severity: 'error',
    from: {},
    to: {
      path: `^${place}[^/]+/`,
      pathNot: `^${place}(${[...floors, ...beside, 'testing'].join('|')})/`,
    },
  },
  ...floors.slice(0, -1).map((floor, index) => ({
    name: `${place}${floor} only imports what stands above it in floors.mjs`,
    severity: 'error',
    from: { path: `^${place}${floor}/`, pathNot: `[.]test[.]|/testing${exempt}` },
    to: { path: `^${place}(${floors.slice(index + 1).join('|')})/`, ...to },
  })),
];

/** Within `core`, types may name each other. */
export const NOT_FOR_TYPES = { dependencyTypesNot: ['type-only'] };
