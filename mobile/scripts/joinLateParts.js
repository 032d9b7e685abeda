const { basename, dirname } = require('node:path');
const divide = require('./divide');

const SIZES = { mostBytes: 100_000, sizeOf: ({ output }) => output[0].data.code.length };

/** Whoever isn't signed in may need the other parts. */
const isForUsers = ({ path }) => !/app\/(accounts|components|core|platform|startUp)\//.test(path);

const nameOf = ({ path }) => basename(path).replace(/\..*/, '');

const areNamedIn = names => part => names.includes(nameOf(part));

/** A part with a new name would be loaded late without a word. */
function expectParts(names, parts) {
  const missed = names.filter(name => !parts.some(part => nameOf(part) === name));
  if (missed.length === 0) return;
  throw new Error(`No part that is loaded later has these names of metro.config.js: ${missed}`);
}

const dependencyOn = ({ path }, asyncType) => ({
  absolutePath: path,
  data: { name: path, data: { asyncType, locs: [] } },
});

/** Makes the build load `other` with `module`, by naming it as one of its needs. */
function loadWith(module, other) {
  if (module === other) return;
  module.dependencies.set(`together with ${other.path}`, dependencyOn(other, null));
}

/** Makes the build put all of them into the same file, because each needs the next one. */
function loadTogether(list) {
  for (const [position, module] of list.entries()) loadWith(module, list[position + 1] ?? list[0]);
}

/** Makes the build give `other` a file of its own, because it looks as if that was also loaded alone. */
function separate(module, other) {
  module.dependencies.set(`apart from ${other.path}`, dependencyOn(other, 'async'));
}

/** Tells the build that `modules` don't have to load any of `loaded`, which is there before them. */
function expectLoaded(loaded, modules) {
  const paths = new Set([...loaded].map(({ path }) => path));
  for (const { dependencies } of modules)
    for (const [key, dependency] of dependencies) {
      const { data } = dependency.data;
      if (data.asyncType || !paths.has(dependency.absolutePath)) continue;
      const weak = { ...dependency.data, data: { ...data, asyncType: 'weak' } };
      dependencies.set(key, { ...dependency, data: weak });
    }
}

const isOwn = ({ path }) => !/node_modules/.test(path);

/** Reads which of the application's own modules are parts that are loaded later. */
function read({ dependencies, entryPoints }) {
  const own = [...dependencies.values()].filter(isOwn);
  const needs = (module, isLater) =>
    [...module.dependencies.values()].flatMap(({ absolutePath, data }) =>
      !!data.data.asyncType === isLater ? (dependencies.get(absolutePath) ?? []) : [],
    );
  const allNeededBy = parts => {
    const found = new Set(parts);
    for (const module of found) for (const needed of needs(module, false)) found.add(needed);
    return found;
  };
  return {
    entry: [...entryPoints].flatMap(path => dependencies.get(path) ?? []),
    parts: [...new Set(own.flatMap(module => needs(module, true).filter(isOwn)))],
    allNeededBy,
  };
}

/** Returns the screens of a folder as one group, and every other part as a group of its own. */
const inGroups = (parts, { isToSignIn, isPressedFirst }) =>
  Object.values(
    Object.groupBy(parts, part => {
      if (isToSignIn(part)) return 'sign-in';
      const isScreen = basename(dirname(part.path)) === 'screens' && !isPressedFirst(part);
      return isScreen ? dirname(part.path) : part.path;
    }),
  );

/** Returns the modules that are in several of the sets. */
function inSeveral(sets) {
  const uses = new Map();
  for (const module of sets.flatMap(set => [...set])) uses.set(module, (uses.get(module) ?? 0) + 1);
  return new Set([...uses.keys()].filter(module => uses.get(module) > 1));
}

/**
 * The browser's build makes a file of each part that is loaded later, and one more for every group
 * of parts that share something: with a part for each screen there would be hundreds. This joins
 * the screens of a folder into one file, and what several parts share into a few, in the order in
 * which they are needed. Whoever signs in waits only for the first of them, with what
 * `partsToSignIn` share with others. Each of `partsPressedFirst`, which people press as soon as they
 * see the first screen, waits only for its own and the earlier ones. Only what is loaded together
 * changes: nothing runs earlier.
 * Returns the paths of what the start of a session loads after the entry file.
 */
module.exports = (
  graph,
  { partsOfTheStart, partsOfEachSession, partsToSignIn, partsPressedFirst },
) => {
  const { entry, parts, allNeededBy } = read(graph);
  expectParts(
    [...partsOfTheStart, ...partsOfEachSession, ...partsToSignIn, ...partsPressedFirst],
    parts,
  );
  const isToSignIn = areNamedIn(partsToSignIn);
  const isPressedFirst = areNamedIn(partsPressedFirst);
  const application = parts.filter(areNamedIn(partsOfTheStart));
  const session = parts.filter(areNamedIn(partsOfEachSession));
  const atOnce = allNeededBy(entry);
  const start = allNeededBy([...entry, ...application, ...session]);
  const late = inGroups(
    parts.filter(part => !start.has(part)),
    { isToSignIn, isPressedFirst },
  );
  for (const group of late) loadTogether(group);

  let shared = inSeveral(late.map(group => allNeededBy(group))).difference(start);
  let users = late;
  const isEachPressed = partsPressedFirst.map(name => areNamedIn([name]));
  for (const isNext of [isToSignIn, ...isEachPressed, () => true]) {
    const needed = allNeededBy(parts.filter(isNext));
    const joined = [...shared.intersection(needed)];
    loadTogether(joined);
    if (joined.length > 0) for (const [part] of users) loadWith(part, joined[0]);
    shared = shared.difference(needed);
    users = users.filter(([part]) => !isNext(part));
  }

  const loadInSeveralFiles = modules => {
    const loaders = parts.filter(part => modules.has(part));
    expectLoaded(modules, modules);
    const [first, ...others] = divide([...modules.difference(new Set(loaders))], SIZES);
    loadTogether([...loaders, ...first]);
    for (const group of others) {
      loadTogether(group);
      loadWith(loaders[0], group[0]);
      separate(entry[0], group[0]);
    }
  };
  const ofApplication = allNeededBy([...entry, ...application]).difference(atOnce);
  // The application is there before all other parts, so they don't list its files.
  expectLoaded(ofApplication, allNeededBy(parts).difference(atOnce));
  const ofSession = allNeededBy(session).difference(atOnce);
  loadInSeveralFiles(ofApplication);
  loadInSeveralFiles(ofSession.difference(allNeededBy(parts.filter(isToSignIn))));
  // If it were known that a part needs only some of what each session loads, that would be made of
  // twenty files.
  for (const [part] of late) if (isForUsers(part)) loadWith(part, session[0]);
  return new Set([...start.difference(atOnce)].map(({ path }) => path));
};
