/**
 * The rules that let a folder only import from those before it in the list. Tests may import
 * from everywhere. Folders `beside` the others are bound by nothing, and `to` says more about
 * the refused imports.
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

/** Whoever reads one file of a circle has to read them all. It is mostly a type that closes it. */
export const NO_CIRCLES = {
  name: 'These files import each other in a circle: move what closes it, such as a type, to a file that imports none of them',
  severity: 'error',
  from: {},
  to: { circular: true },
};

/** Within `core`, types may name each other. */
export const NOT_FOR_TYPES = { dependencyTypesNot: ['type-only'] };

/**
 * What lies in a folder called `inside` is only for the folder around it: `foods` and `core/data`
 * have a few files for the others.
 */
export const INSIDE = {
  name: 'import a file beside the folder `inside`, none of those in it',
  severity: 'error',
  from: { path: '^(?:mobile/app/core|mobile/app|backend)/([^/]+)', pathNot: '[.]test[.]|/testing' },
  to: { path: '/inside/', pathNot: '/$1/inside/' },
};
